#include "title_data_set.h"

#include <algorithm>
#include <charconv>

#include "core/decimals.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
struct ClassWord {
    const char* word;
    eWeaponClass weaponClass;
};

constexpr ClassWord classWords[] = {{"sword", eWeaponClass::Greatsword},
                                    {"bow", eWeaponClass::Bow},
                                    {"dagger", eWeaponClass::Dagger},
                                    {"staff", eWeaponClass::Staff}};
constexpr std::string_view perLevel = "attack_damage_per_by_";  // a share of 1; the others are percentages

float ValueOf(const TitleSpecData& row) {
    float value = 0;
    std::from_chars(row.stat_value_1.data(), row.stat_value_1.data() + row.stat_value_1.size(), value);
    return value;
}

float LevelOf(eWeaponClass weaponClass) {
    return static_cast<float>(PlayerDataController::Instance()->GetWeaponProficiency(weaponClass)->level);
}

// The keys that no stat has, each in its forms for all classes of weapons.
void AddConditional(TitleBonuses& bonuses, std::string_view key, float value) {
    for (auto& [word, weaponClass] : classWords) {
        if (key == fmt::format("{}{}_level", perLevel, word))
            bonuses.stat.attack_damage_per += LevelOf(weaponClass) * value;
        if (key == fmt::format("attack_damage_per_on_equip_{}", word))
            bonuses.attackDamagePerOnEquip[weaponClass] += value;
        if (key == fmt::format("critical_damage_per_on_equip_{}", word))
            bonuses.criticalDamagePerOnEquip[weaponClass] += value;
        if (key == fmt::format("attack_damage_per_all_ability_cooltime_{}", word))
            bonuses.attackDamagePerOnCoolTime[weaponClass] += value;
        for (auto& [other, otherClass] : classWords)
            if (other != word && key == fmt::format("{}_ability_damage_by_{}_level", word, other))
                bonuses.abilityDamage[weaponClass] += LevelOf(otherClass) * value;
    }
    for (int twin = 17; twin <= 32; ++twin)
        if (key == fmt::format("critical_damage_per_ability_{}", twin)) bonuses.abilityCriticalDamagePer[twin] = value;
}
}

const TitleSpecData* TitleData::SpecData() const { return SpecDataController::Instance()->GetTitleSpecData(_id); }

std::string TitleData::Name() const {
    auto* row = SpecData();
    return row ? ToLocalizedString(row->key) : "";
}

std::string TitleData::StatDescription() const {
    auto* row = SpecData();
    if (!row || row->stat_key_1.empty()) return "";
    float value = ValueOf(*row);
    std::string text = Utils::GetUIStat(row->stat_key_1, value);
    if (text.empty() || text == "0")
        text = Utils::LocalDecimals(fmt::format("{:.7g}", row->stat_key_1.starts_with(perLevel) ? value * 100 : value));
    return ToLocalizedString("stat_" + row->stat_key_1, text);
}

void TitleData::AddTo(TitleBonuses& bonuses) const {
    auto* row = SpecData();
    if (!row) return;
    bonuses.stat.AddValueByKey(row->stat_key_1, ValueOf(*row));
    AddConditional(bonuses, row->stat_key_1, ValueOf(*row));
}

std::shared_ptr<TitleData> TitleDataSet::Find(int id) const {
    auto found = std::ranges::find(_titleDatas, id, &TitleData::_id);
    return found == _titleDatas.end() ? nullptr : *found;
}

void TitleDataSet::AddTitle(int id) {
    _titleDatas.push_back(std::make_shared<TitleData>(TitleData{id}));
    OnEventUpdateTitleDatas.Raise();
    PlayerDataController::Instance()->AppendSave();
}

std::shared_ptr<TitleData> TitleDataSet::GetEquippedTitleData() const {
    return _equippedItemId ? Find(_equippedItemId) : nullptr;
}

bool TitleDataSet::Wear(int id, int ownedId) {
    if (!IsExistId(ownedId)) {
        LogError("target title data is not in player data");
        return false;
    }
    _equippedItemId = id;
    OnEventUpdateTitleDatas.Raise();
    return true;
}

TitleBonuses TitleDataSet::GetBonuses() const {
    TitleBonuses bonuses;
    for (auto& title : _titleDatas) title->AddTo(bonuses);
    return bonuses;
}
}
