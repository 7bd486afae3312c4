// The real game in its real scene: a mass fight, ordinary stages, a king's fight in a window, and dialogs that open.
#include <malloc.h>

#include "battle/orv_entity.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "dungeons/dungeon_master.h"
#include "engine/ui/graphics.h"
#include "equipment/screens/dialog_detail_equipment.h"
#include "limit.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "started_game.h"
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
    Limit(state, "us_for_60_units", frames.Median() * 1e6 * 60 / double(state.range(0)), 150);
}

BENCHMARK(MassFight)->Arg(30)->Arg(60)->Arg(120)->Iterations(3000)->Unit(benchmark::kMicrosecond);

void ThreeHoursOfStages(benchmark::State& state) {
    StartedGame game;
    Times hours;
    size_t afterTwo = 0;
    for (auto _ : state) {
        afterTwo = mallinfo2().uordblks;
        hours.Take([] { GameLoop::Get().Advance(3600); });
    }
    Limit(state, "s_for_400_s", hours.Median() / 9, 1);
    Limit(state, "percent_more_memory", (double(mallinfo2().uordblks) / double(afterTwo) - 1) * 100, 2);
}

BENCHMARK(ThreeHoursOfStages)->Iterations(3)->Unit(benchmark::kSecond);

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
        if (i % 30 == 0) game.application.Draw();
    }

    Times frames;
    int calls = 0;
    for (auto _ : state) {
        frames.Take([&] {
            game.Frame();
            game.Draw();
        });
        state.SetIterationTime(frames.Last());
        calls = std::max(calls, Graphics::Get().GetPainter().Calls());
        if (!ORVGame::IsPlaying()) return state.SkipWithError("the fight ended");
    }
    if (const char* file = std::getenv("PICTURE")) game.application.Draw().Save(file);
    Limit(state, "calls", calls, 39);
    Limit(state, "p99_ms", frames.Percentile(99) * 1000, 16);
}

BENCHMARK(DrawAKingsFight)->Iterations(900)->UseManualTime()->Unit(benchmark::kMillisecond);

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
    for (auto _ : state) {
        frames.Take([&] {
            game.Frame();
            if (isDrawn) game.Draw();
        });
        state.SetIterationTime(frames.Last());
    }
    if (!DungeonMaster::BossEntity()) state.SkipWithError("the run was over too early");

    state.counters["enemies"] = double(ORVEntity::Instance()->_enemyTeamList.size());
    if (isDrawn)
        Limit(state, "p99_ms", frames.Percentile(99) * 1000, 16);
    else
        Limit(state, "us", frames.Median() * 1e6, 300);
}

BENCHMARK(FightAMaster)
    ->ArgNames({"class", "drawn"})
    ->ArgsProduct({{1, 2, 3, 4}, {0, 1}})
    ->Iterations(30 * 60)
    ->UseManualTime()
    ->Unit(benchmark::kMicrosecond);

// The hero dialog and the grid of his weapons, with a bag that is full of them.
void BrowseAFullBag(benchmark::State& state) {
    constexpr int weaponSeries = 12, grades = 5;
    StartedGame game(window);
    BecomeVeteran();
    auto& bag = PlayerDataController::Instance()->GetEquipmentInventory();
    for (int piece = 0; std::ssize(bag.itemList) < EquipmentInventory::Capacity; ++piece)
        bag.Add(std::make_shared<EquipmentItem>(piece % weaponSeries + 1, piece % grades + 1, /*star=*/0));

    auto dialogs = DialogManager::Instance();
    auto& dialog = *dialogs->GetDialog<DialogDetailEquipment>(DialogType::DialogDetailEquipment);
    Times hero, grid, scrolling;
    for (int i = 0; i < 9; ++i) {
        dialogs->CloseAll();
        hero.Take([&] {
            dialogs->Open(DialogType::DialogRole);
            game.Frame();
        });
        grid.Take([&] {
            dialog.Open();
            dialog.Detail().SetEqClass(eWeaponClass::None);
            game.Frame();
        });
    }
    for (int i = 0; i < 60; ++i) game.Frame();
    game.application.Draw();

    auto& list = *dialog.GetNode().FindBelow<CellList>();
    for (auto _ : state)
        scrolling.Take([&] {
            list.ScrollTo(list.Offset() + 50);
            game.Frame();
            game.Draw();
        });
    Limit(state, "hero_ms", hero.Median() * 1000, 16);
    Limit(state, "grid_ms", grid.Median() * 1000, 16);
    Limit(state, "scroll_p99_ms", scrolling.Percentile(99) * 1000, 16);
}

BENCHMARK(BrowseAFullBag)->Iterations(400)->Unit(benchmark::kMillisecond);

// Making, filling and laying out, of the slowest dialog.
void OpenEveryDialog(benchmark::State& state) {
    StartedGame game(window);
    BecomeVeteran();
    auto dialogs = DialogManager::Instance();
    double first = 0;
    double again = 0;
    for (auto _ : state) {
        for (int number = 0; !NameOf(DialogType(number)).empty(); ++number) {
            Times openings;
            for (int i = 0; i < 5; ++i) {
                dialogs->CloseAll();
                openings.Take([&] {
                    dialogs->Open(DialogType(number));
                    game.Frame();
                });
                if (i == 0) first = std::max(first, openings.Last());
            }
            again = std::max(again, openings.Median());
        }
    }
    Limit(state, "first_ms", first * 1000, 30);
    Limit(state, "again_ms", again * 1000, 4);
}

BENCHMARK(OpenEveryDialog)->Iterations(1)->Unit(benchmark::kMillisecond);
}
}
