// Monster cards: the player draws with every ticket, merges what he can, and wears his best.
#include "cards/card_upgrade.h"
#include "cards/monster_card_system.h"
#include "data/save/cards/monster_card_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "engine/ui/cell_list.h"
#include "player/player.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
const std::string cardsTab = "BarBottom/bottomTabImages[1]";
const std::string summonPage = "DialogMonsterCard/selectGroup/_tabs[0]",
                  inventoryPage = "DialogMonsterCard/selectGroup/_tabs[1]";

PlayerDataController& CardOwner() { return *PlayerDataController::Instance(); }

bool AreCardsOpen() { return CardOwner().Option().monsterCardOpened; }

void PutRewardAway(Player& player) {
    player.Await("no cards are shown", [] { return DialogManager::IsOpened(DialogType::DialogReward); });
    AllLessons().exits.at(DialogType::DialogReward)(player);
}

// --- Drawing

bool CanPayCards(const MonsterCardPack& pack, int summonType) {
    return CardOwner().CurrencyIsEnough(pack.currencyType, pack.cost * MonsterCardSystem::GetSummonCount(summonType));
}

bool HasTickets(const Player&) {
    return AreCardsOpen() &&
           std::ranges::any_of(MonsterCardSystem::Options().Packs, [](auto& pack) { return CanPayCards(pack, 0); });
}

void DrawCards(Player& player) {
    player.GoTo(DialogType::DialogMonsterCard);
    player.Tap(summonPage);

    for (const MonsterCardPack& pack : MonsterCardSystem::Options().Packs) {
        if (!CanPayCards(pack, 0)) continue;

        size_t largest = CanPayCards(pack, 2) ? 2 : CanPayCards(pack, 1) ? 1 : 0;
        player.Tap("monsterCardSummonTabs/_tabs", pack.id - 1);
        player.Tap("monsterCardSummonUI/monsterCardSummonButtons", largest);
        PutRewardAway(player);
    }

    if (CardOwner().GetMonsterCardMileage() < MonsterCardSystem::GetMileageTarget()) return;
    player.Tap("UICardMilage/buttonReward");
    PutRewardAway(player);
}

// --- Merging

bool CanMergeCards(const Player&) {
    constexpr int enough = CardUpgrade::MaterialCount + 1;
    std::map<std::string, int> alike;
    return AreCardsOpen() && std::ranges::any_of(CardOwner().GetMonsterCards(), [&](auto& card) {
               return !card->IsMaxValue() && ++alike[card->DicId()] == enough;
           });
}

void MergeCards(Player& player) {
    player.GoTo(DialogType::DialogMonsterCard);
    player.Tap(inventoryPage);
    player.Tap("DialogMonsterCard/autoUpgradeButton");
    PutRewardAway(player);
}

// --- Wearing

struct CardMove {
    int place = 0;  // in the grid
    int slotIndex = 0;
};

int StepsOf(const std::shared_ptr<MonsterCard>& card) {
    return card ? card->grade * MonsterCard::MAX_STAR + card->star : 0;
}

// A card takes the place of its own kind, or else that of the weakest.
std::optional<CardMove> BetterCard() {
    auto& save = CardOwner();
    auto wornIn = [&](int slotIndex) {
        return save.GetMonsterCardDataSet().uidDic.Find(
            save.GetCurrentMonsterCardPreset()->equippedCardUIDs[slotIndex]);
    };
    std::vector<int> open;
    for (const MonsterCardSlotInfo& slot : MonsterCardSystem::Options().SlotInfos)
        if (save.GetBestStage() >= uint64_t(slot.unlockStage)) open.push_back(slot.slotId);
    if (open.empty()) return std::nullopt;
    int weakest = std::ranges::min(open, {}, [&](int slotIndex) { return StepsOf(wornIn(slotIndex)); });

    MonsterCards cards = CardFilter{}.Sort(save.GetMonsterCards(), save.GetCurrentMonsterCardPresetId());
    for (int place = 0; place < std::ssize(cards); ++place) {
        int slotIndex = weakest;
        for (int other : open)
            if (wornIn(other) && wornIn(other)->monsterType == cards[place]->monsterType) slotIndex = other;
        if (StepsOf(cards[place]) > StepsOf(wornIn(slotIndex))) return CardMove{place, slotIndex};
    }
    return std::nullopt;
}

bool HasBetterCard(const Player&) { return AreCardsOpen() && BetterCard(); }

void WearCards(Player& player) {
    player.GoTo(DialogType::DialogMonsterCard);
    player.Tap(inventoryPage);

    for (size_t moves = 0; moves < CardOwner().GetMonsterCardSlots().size(); ++moves) {
        auto move = BetterCard();
        if (!move) return;

        auto& grid = player.Find<CellList>("DialogMonsterCard/_recyclableScrollRect");
        grid.Reveal(move->place);
        player.PlayFor(.3);
        player.ClickCell(grid, move->place);
        player.Tap("detailDialog/equipButton");
        player.Tap("DialogMonsterCard/monsterCardSlotUIs", move->slotIndex - 1);
    }
}

template <int slot> bool HasCardSlot(const Chronicle&) {
    return std::cmp_greater_equal(CardOwner().GetBestStage(),
                                  MonsterCardSystem::Options().SlotInfos.at(slot - 1).unlockStage);
}

const Taught cardLesson({
    .ways = {{DialogType::DialogMonsterCard, {cardsTab}},
             {DialogType::DialogMonsterCardCollections,
              {cardsTab, inventoryPage, "DialogMonsterCard/buttonCollections"}},
             {DialogType::DialogMonsterCardUpgrade,
              {cardsTab, inventoryPage, "_recyclableScrollRect/CardInGrid", "detailDialog/upgradeButton"}}},
    .habits = {{"draws cards", Urge::Grow, 120, HasTickets, DrawCards},
               {"merges cards", Urge::Grow, 120, CanMergeCards, MergeCards},
               {"wears better cards", Urge::Grow, 120, HasBetterCard, WearCards}},
    .milestones = {{"cards_open", [](const Chronicle&) { return AreCardsOpen(); }},
                   {"card_slot_2", HasCardSlot<2>},
                   {"card_slot_3", HasCardSlot<3>},
                   {"card_slot_4", HasCardSlot<4>},
                   {"card_slot_5", HasCardSlot<5>},
                   {"card_slot_6", HasCardSlot<6>}},
});
}
}
