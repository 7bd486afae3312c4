// Four hundred mates: their screens open and scroll, and they are merged at once.
#include "browsing.h"
#include "data/save/player_data_controller.h"
#include "mates/collection/mate_merging.h"
#include "mates/collection/screens/dialog_mate.h"
#include "merging.h"

namespace Orvane {
namespace {
// Replaces the mates in the save with the same 400 for two measurements: browsing the mate
// dialogs, and one automatic merge. Browsing collects them once, after the game has started.
// Merging hands this function to MergeAll, which calls it before each press and outside the
// measured time, so that every press finds the full number.
void CollectMates() {
    constexpr int mates = 400, kinds = 15;
    auto player = PlayerDataController::Instance();
    for (auto mate : MateMerging::Mates(player->GetAllMates())) player->RemoveMate(mate);
    // Mate 37 is created with 1 + 37 % 15 = 8 and 1 + 2 % MAX_GRADE, as 37 / 15 is 2.
    for (int i = 0; i < mates; ++i) player->AddMate(Mate::Create(1 + i % kinds, 1 + i / kinds % Mate::MAX_GRADE));
}

void BrowseMates(benchmark::State& state, DialogType type) {
    StartedGame game(window);
    CollectMates();

    // Null if the dialog is of another class; then no page is turned.
    auto* mates = dynamic_cast<DialogMate*>(DialogManager::Instance()->GetDialog(type));
    Browse(state, OpenAgain(state, type, [&] {
               if (mates) mates->OnClickChangeView(DialogMate::Page::Mates);
           }));
}

BENCHMARK_CAPTURE(BrowseMates, inventory, DialogType::DialogMate)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseMates, collection, DialogType::DialogMateCollections)->Apply(ForBrowsing);

void MergeAllMates(benchmark::State& state) {
    constexpr int presetId = 1;
    MergeAll(state, CollectMates, [&] {
        state.counters["risen"] = double(MateMerging::AutoUpgrade(MateMerging::AllAreas, presetId).size());
    });
}

BENCHMARK(MergeAllMates)->Apply(ForMerging);
}
}
