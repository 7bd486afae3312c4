// The real game in its real scene: a mass fight, a king's fight in a window, and dialogs that open.
#include "battle/orv_entity.h"
#include "browsing.h"
#include "core/main_controller.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/stage_rows.h"
#include "dungeons/dungeon_master.h"
#include "engine/ui/graphics.h"
#include "equipment/screens/dialog_detail_equipment.h"
#include "limit.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "started_game.h"
#include "support/every_dialog.h"
#include "support/master_run.h"
#include "support/melee.h"
#include "support/veteran.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {

void MassFight(benchmark::State& state) {
    StartedGame game;
    Melee melee(int(state.range(0)));
    for (int i = 0; i < 600; ++i) melee.Frame();

    Times frames;
    for (auto _ : state) frames.Take([&] { melee.Frame(); });
    Limit(state, "us_for_60_units", frames.Median() * 1e6 * 60 / double(state.range(0)), 250);
}

BENCHMARK(MassFight)->Arg(30)->Arg(60)->Arg(120)->Iterations(3000)->Unit(benchmark::kMicrosecond);

void DrawAKingsFight(benchmark::State& state) {
    StartedGame game(window);
    BecomeVeteran();
    PlayerData& save = PlayerDataController::Instance()->GetPlayerData();
    save._stageObscured = save._bestStageObscured = uint64_t(ORVGame::CurrentSegment().wave);
    ORVGame::Instance()->EnterStage(eStageType::Wave, ORVGame::Entry::Forced);
    GameController::Instance()->_auto = true;

    // Neither side may fall, or the change of stage would be measured.
    auto keepAlive = [] {
        ORVGame::Hero()->_protected = true;
        for (const auto& enemy : ORVEntity::Instance()->_enemyTeamList)
            if (enemy && enemy->_unitType == eUnitType::Boss) enemy->_hp = enemy->_stats.hp = INT64_MAX / 1024;
    };
    for (int i = 0; i < 9 * 60; ++i) {
        game.Frame();
        keepAlive();
        game.DeclineOffers();
        if (i % 30 == 0) game.application.Draw();
    }

    DrawnFrames frames;
    for (auto _ : state) {
        game.DeclineOffers();
        frames.Take();
        if (!ORVGame::IsPlaying()) return state.SkipWithError("the fight ended");
    }
    frames.Report(state);
    Limit(state, "calls", frames.MostCalls(), 39);
}

BENCHMARK(DrawAKingsFight)->Iterations(900)->Unit(benchmark::kMillisecond);

// The top floor, with a hero who neither falls nor kills: the second half of the time, when most has been summoned.
void FightAMaster(benchmark::State& state) {
    bool isDrawn = state.range(1);
    StartedGame game(isDrawn ? std::optional(window) : std::nullopt);
    EnterMaster(eWeaponClass(state.range(0)), MainController::Instance()->session._masterDungeonLevelAmount);
    ORVGame::Hero()->_protected = true;
    for (int i = 0; i < 28 * 60; ++i) {
        game.Frame();
        if (isDrawn && i % 60 == 0) game.application.Draw();
    }

    Times frames;
    DrawnFrames drawn;
    for (auto _ : state) isDrawn ? drawn.Take() : frames.Take(game.Frame);
    if (!DungeonMaster::BossEntity()) state.SkipWithError("the run was over too early");
    if (DialogManager::IsAnyOpened()) state.SkipWithError("a dialog covers the fight");

    state.counters["enemies"] = double(ORVEntity::Instance()->_enemyTeamList.size());
    if (isDrawn)
        drawn.Report(state);
    else
        Limit(state, "us", frames.Median() * 1e6, 300);
}

BENCHMARK(FightAMaster)
    ->ArgNames({"class", "drawn"})
    ->ArgsProduct({{1, 2, 3, 4}, {0, 1}})
    ->Iterations(30 * 60)
    ->Unit(benchmark::kMicrosecond);

// The hero dialog and the grid of his weapons, with a bag that is full of them.
void BrowseAFullBag(benchmark::State& state, DialogType type) {
    constexpr int weaponSeries = 12, grades = 5;
    StartedGame game(window);
    BecomeVeteran();
    auto& bag = PlayerDataController::Instance()->GetEquipmentInventory();
    for (int piece = 0; std::ssize(bag.itemList) < EquipmentInventory::Capacity; ++piece)
        bag.Add(std::make_shared<EquipmentItem>(piece % weaponSeries + 1, piece % grades + 1, /*star=*/0));

    auto* grid = dynamic_cast<DialogDetailEquipment*>(DialogManager::Instance()->GetDialog(type));
    Browse(state, OpenAgain(state, type, [&] {
               if (grid) grid->Detail().SetEqClass(eWeaponClass::None);
           }));
}

BENCHMARK_CAPTURE(BrowseAFullBag, hero, DialogType::DialogRole)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseAFullBag, grid, DialogType::DialogDetailEquipment)->Apply(ForBrowsing);

// The dialogs of whole collections and shops may take a frame to open again.
double MsToOpenAgain(DialogType type) {
    constexpr double aFrame = 16;
    using enum DialogType;
    constexpr std::array large{DialogRole,        DialogDetailEquipment,        DialogMate, DialogMateCollections,
                               DialogMonsterCard, DialogMonsterCardCollections, DialogShop, DialogVip,
                               DialogSeasonPass,  DialogSeasonSpring,           DialogEvent};
    return std::ranges::count(large, type) ? aFrame : 4;
}

// Making, filling and laying out. A dialog opens for the first time once in a game, so each iteration starts one.
void OpenEveryDialog(benchmark::State& state) {
    constexpr int repeats = 4;
    std::map<DialogType, ThreadTimes> first, again;
    for (auto _ : state) {
        StartedGame game(window);
        BecomeVeteran();
        game.Frame();

        auto dialogs = DialogManager::Instance();
        for (DialogType type : EveryDialog()) {
            for (int i = 0; i <= repeats; ++i) {
                dialogs->CloseAll();
                (i == 0 ? first : again)[type].Take([&] {
                    dialogs->Open(type);
                    game.Frame();
                });
            }
        }
    }

    // Only those are named that use much of their time.
    auto check = [&](DialogType type, const char* when, ThreadTimes& times, double most) {
        double ms = times.Median() * 1000;
        if (ms > most / 3) Limit(state, fmt::format("{}_{}_ms", NameOf(type), when), ms, most);
    };
    for (auto& [type, times] : first) check(type, "first", times, 30);
    for (auto& [type, times] : again) check(type, "again", times, MsToOpenAgain(type));
}

BENCHMARK(OpenEveryDialog)->Iterations(3)->Unit(benchmark::kMillisecond);
}
}
