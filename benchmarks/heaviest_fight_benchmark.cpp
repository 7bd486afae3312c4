// The heaviest fight that a veteran can cause: two weapons with their twins and all runes, every costume,
// three mates of the top grade and thirty enemies, at the top game speed. Auto battle plays it.
#include "abilities/ability_bonuses.h"
#include "battle/orv_entity.h"
#include "cards/monster_card_system.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/cards/monster_card_data_set.h"
#include "data/save/cards/synergy.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/mates/mate.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "drawn_frames.h"
#include "enemies/monsters.h"
#include "limit.h"
#include "stage/game_controller.h"
#include "started_game.h"
#include "stats/clover_stat_system.h"
#include "stats/role_stat_system.h"
#include "support/past_the_opening.h"
#include "support/veteran.h"

namespace Orvane {
namespace {

class HeaviestFight : public StartedGame {
public:
    // With the weapon of that class and the one of the next.
    explicit HeaviestFight(int first, std::optional<Screen::Options> screen = {}) : StartedGame(screen) {
        BecomeVeteran();
        TakeWeapons(first);
        TakeCards(first);
        TakeMates();
        TakeAllElse();

        MainController::Instance()->GetRoleStatSystem().monsterCardSystem->UpdateValue();
        MainController::Instance()->GetRoleStatSystem().OnUpdateCostumeStats();
        ORVGame::Instance()->MateRefreshIngame();
        ORVGame::Instance()->EnterStage(eStageType::Wave, ORVGame::Entry::Forced);
        PastTheOpening past;
        while (!ORVGame::IsPlaying()) Frame();
        ORVGame::Hero()->RefreshWeaponEq();
        GameController::Instance()->_auto = true;

        _casting =
            OrvaneGameEventManager::Instance()->RegisterEventHandler(RoleActionEvent::Ability, [this] { ++_casts; });
        for (int i = 0; i < WarmUpFrames; ++i) {
            Sustain();
            Frame();
            if (screen && i % 30 == 0) application.Draw();
        }
        _isWarm = true;
    }

    // Thirty stand around the hero, and nobody falls: no stage ends, and no blow finds the field empty.
    void Sustain() {
        constexpr int64_t Endless = int64_t(1) << 60;
        DeclineOffers();

        RoleEntity& hero = *ORVGame::Hero();
        hero._hp = hero.GetMaxHp();

        int alive = 0;
        for (const auto& enemy : ORVEntity::Instance()->_enemyTeamList) {
            if (!enemy || enemy->IsDeath()) continue;
            enemy->_stats.attack_damage = 1;
            enemy->_hp = enemy->_stats.hp = Endless;
            ++alive;
        }
        if (alive >= Enemies || !_isWarm) return;

        Vec2 place = hero.GetPosition() + GameLoop::Get().random.InCircle(6);
        Utils::CreateMonster(fmt::format("EntityEnemy{}", alive % 10 + 1), Endless, 1, place);
    }

    // So that a fight which has gone quiet cannot pass for a fast one.
    void Report(benchmark::State& state) const {
        int twins = 0;
        for (int ability = 0; ability < AbilityCount; ++ability)
            twins += IsTwinActive(eAbilityType(AbilityCount + ability));
        state.counters["twins"] = twins;
        state.counters["casts"] = _casts;
        state.counters["enemies"] = double(ORVEntity::Instance()->_enemyTeamList.size());
        state.counters["speed"] = Utils::GetTimeScaleGameSpeed();
        if (_casts == 0) state.SkipWithError("the hero has cast nothing");
    }

private:
    static constexpr int Enemies = 30, WarmUpFrames = 600, AbilityCount = 16, Classes = 4;

    static int Second(int first) { return first % Classes + 1; }

    void TakeWeapons(int first) {
        auto& inventory = _player.GetEquipmentInventory();
        for (const EquipmentSpecData& row : _tables.GetEquipmentSpecDatas()) {
            auto piece = std::make_shared<EquipmentItem>(row.group, row.grade, row.star);
            int weaponClass = int(piece->weaponClass);
            if (row.star != 0 || !piece->IsMaxGrade() || (weaponClass != first && weaponClass != Second(first)))
                continue;

            inventory.Add(piece);
            inventory.TryEquipItem(piece, weaponClass == first ? 0 : 1);
        }
    }

    // Those that count for both weapons first.
    void TakeCards(int first) {
        auto worth = [&](const MonsterCardSpecData& row) {
            return std::ranges::count_if(std::array{row.synergy_1, row.synergy_2, row.synergy_3}, [&](auto& key) {
                return Synergy::GetSynergyId(key) == first || Synergy::GetSynergyId(key) == Second(first);
            });
        };
        std::vector<MonsterCardSpecData> rows;
        std::ranges::copy_if(_tables.GetMonsterCardSpecDatas(), std::back_inserter(rows),
                             [](auto& row) { return row.grade == TopCardGrade && row.star == 1; });
        std::ranges::stable_sort(rows, std::greater(), worth);

        for (auto& slot : _player.GetMonsterCardSlots()) {
            slot.purchased = true;
            const MonsterCardSpecData& row = rows.at(size_t(slot.slotIndex - 1));
            auto card = std::make_shared<MonsterCard>(0, row.monster_type, row.grade, 1);
            _player.AddMonsterCard(card);
            _player.TryEquipMonsterCard(card, slot.slotIndex, _player.GetSelectedMonsterCardPresetId());
        }
    }

    // Those that strike most often, and most enemies at once.
    void TakeMates() {
        using enum eMateElemType;
        constexpr std::pair<int, eMateElemType> Busiest[]{{1, WINDY}, {8, ACID}, {13, VOIDNESS}};
        int slot = 0;
        for (auto [id, element] : Busiest) {
            auto mate = Mate::Create(id, Mate::MAX_GRADE, int(element));
            _player.AddMate(mate);
            _player.GetCurrentMatePreset()->equippedMateUIDs.at(slot++) = mate->uid;
        }
    }

    void TakeAllElse() {
        constexpr int Runes = 128, Costumes = 60, TopSpeedLevel = 5, AnHour = 3600;
        PlayerData& save = _player.GetPlayerData();
        for (int id = 1; id <= Runes; ++id) save.abilityDataSet.GetRune(id)->enabled = true;
        for (int id = 1; id <= Costumes; ++id) save.skinDataSet.AddSkin(id);

        save.clover.cloverEndTimeSecondsList.fill(AnHour);
        SpecDataController::Instance()->LoadGameSpeedList(TopSpeedLevel);
        save.gameSpeedIdx = int(_tables.GameSpeedList().size());
    }

    static constexpr int TopCardGrade = 5;
    PlayerDataController& _player = *PlayerDataController::Instance();
    const GameTables& _tables = *SpecDataController::Instance();
    Subscription _casting;
    int _casts = 0;
    bool _isWarm = false;  // until then the stage raises its own enemies
};

void PlayTheHeaviestFight(benchmark::State& state) {
    HeaviestFight fight(int(state.range(0)));
    double seconds = 0;
    ThreadTimes frames;
    for (auto _ : state) {
        fight.Sustain();
        frames.Take(fight.Frame);
        seconds += frames.Last();
    }
    fight.Report(state);

    // The mean, since abilities come in bursts.
    Limit(state, "us_a_frame", seconds * 1e6 / double(state.iterations()), 500);
}

BENCHMARK(PlayTheHeaviestFight)->DenseRange(1, 4)->Iterations(1200)->Unit(benchmark::kMicrosecond);

void DrawTheHeaviestFight(benchmark::State& state) {
    HeaviestFight fight(int(state.range(0)), window);
    DrawnFrames frames;
    for (auto _ : state) {
        fight.Sustain();
        frames.Take();
    }
    frames.Report(state);
    fight.Report(state);
}

BENCHMARK(DrawTheHeaviestFight)->DenseRange(1, 4)->Iterations(900)->Unit(benchmark::kMillisecond);
}
}
