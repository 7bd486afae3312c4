#include "casting_hero.h"

#include "data/save/abilities/ability_data_set.h"
#include "data/save/cards/monster_card.h"
#include "data/save/growth/skin_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
constexpr int Cards = 4;

template <class Row> Row& Editable(const Row& row) { return const_cast<Row&>(row); }
}

CastingHero::CastingHero() {
    ChangeTables([](GameSpec& spec) {
        for (auto& row : spec.spec_ability) {
            row.damage = row.id > 16 ? 200 : 100;
            row.up_damage = 0;
            if (row.id == 18 || row.id == 20 || row.id == 23) row.value_1 = 300;
        }

        spec.spec_monster_card.clear();
        for (int id = 1; id <= Cards; ++id) {
            spec.spec_monster_card.push_back(
                {.id = id, .monster_type = id, .grade = 1, .star = 1, .synergy_1 = "sword", .synergy_2 = "sword"});
        }
        spec.spec_skin = {{.id = 1}, {.id = 2}};
    });

    hero = &Spawn("Caster", {}, {.hp = 1000});
    hero->_stats.attack_damage = 1000;
    abilities = hero->Find<AbilityEntity>();
}

Entity& CastingHero::Enemy(Vec2 place, const std::string& prefab) {
    Entity& enemy = Spawn(prefab, place, {.hp = 1000000});
    hero->_target = enemy;
    return enemy;
}

void CastingHero::Cast(eAbilityType type, Vec2 stick) {
    abilities->OnAbility(eInputType::Up, {._abilityType = type, .Direction = stick, ._range = 4, ._maxSize = 8});
}

void CastingHero::UseRune(int id, float value, float secondValue) {
    auto& row = Editable(*tables->GetRuneSpecdata(id));
    row.value_1 = value;
    row.value_2 = secondValue;
    player->GetAbilityDataSet().GetRune(id)->enabled = true;
}

void CastingHero::OwnSkinAbility(int number, float value) {
    auto& owned = player->GetSkinDataSet()._skinDataList;
    owned.push_back(int(owned.size()) + 1);

    auto& row = Editable(*tables->GetSkinSpecData(owned.back()));
    row.stat_key_1 = fmt::format("ability_{}", number);
    row.stat_value_1 = value;
    main->GetRoleStatSystem().OnUpdateCostumeStats();
}

void CastingHero::UseCards(const std::string& weapon) {
    for (int id = 1; id <= Cards; ++id) {
        auto& row = Editable(*tables->GetMonsterCardSpecData(id));
        row.synergy_1 = row.synergy_2 = weapon;

        auto card = std::make_shared<MonsterCard>(MonsterCard{0, id, 1, 1});
        player->AddMonsterCard(card);
        player->TryEquipMonsterCard(card, /*slot=*/id, /*presetId=*/1);
    }
}
}
