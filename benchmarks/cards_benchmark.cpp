// Six hundred cards: their screens open and scroll, and they are merged at once.
#include "browsing.h"
#include "cards/card_filter.h"
#include "cards/card_upgrade.h"
#include "data/save/player_data_controller.h"
#include "merging.h"
#include "ui/select_team.h"

namespace Orvane {
namespace {
// Five of each of the first two grades of every kind.
void CollectCards() {
    constexpr int cards = 600, kinds = 60, grades = 2;
    auto player = PlayerDataController::Instance();
    for (auto card : MonsterCards(player->GetMonsterCards())) player->RemoveMonsterCard(card);
    for (int i = 0; i < cards; ++i)
        player->AddMonsterCard(MonsterCard::Create(1 + i % kinds, 1 + i / kinds % grades, 1));
}

void BrowseCards(benchmark::State& state, DialogType type) {
    constexpr int secondTab = 2;
    StartedGame game(window);
    CollectCards();

    Node& dialog = DialogManager::Instance()->GetDialog(type)->GetNode();
    Browse(state, OpenAgain(state, type, [&] {
               if (type == DialogType::DialogMonsterCard) dialog.FindBelow<SelectTeam>()->Select(secondTab);
           }));
}

BENCHMARK_CAPTURE(BrowseCards, inventory, DialogType::DialogMonsterCard)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseCards, catalogue, DialogType::DialogMonsterCardCollections)->Apply(ForBrowsing);

void MergeAllCards(benchmark::State& state) {
    constexpr int presetId = 1;
    MergeAll(state, CollectCards, [&] {
        MonsterCards cards = CardFilter{}.Sort(PlayerDataController::Instance()->GetMonsterCards(), presetId);
        state.counters["merges"] = double(CardUpgrade::AutoUpgrade(cards, presetId).size());
    });
}

BENCHMARK(MergeAllCards)->Apply(ForMerging);
}
}
