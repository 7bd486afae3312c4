/*
 * Draws equipment for gems, or for free when the tutorial's first draw is due. A single roll
 * decides a piece's grade by comparing it with cumulative limits, and the displayed chances come
 * from the same limits, so odds and draws cannot drift apart. EqBuy checks the room and takes the
 * gems, then RewardEq makes the pieces, pays them into the save and shows them. Whether the first
 * draw is due is read from the dialogue history, which RewardEq writes.
 */
#include "equipment_draws.h"

#include "backend/game_configuration.h"
#include "core/chance.h"
#include "core/texts.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "missions/tutorial_controller.h"
#include "rewards/reward_payments.h"
#include "rewards/screens/dialog_reward.h"
#include "screens/dialog_shop.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane::Utils {
namespace {
constexpr int AllRolls = 1000;

// The highest roll that gives this grade or a better one.
int RollLimit(int grade) {
    // With the line below it fixes both ends of the scale: nothing lies above the best grade, and
    // every roll gives at least grade 1.
    if (grade > BestDrawnGrade) return 0;
    if (grade <= 1) return AllRolls;

    int limit = SpecDataController::GetOptionValue(fmt::format("SHOP_EQ_PER_GRADE_{}", grade));
    // Never below the limit of the next better grade, so no chance turns negative. With options 10
    // for grade 5 and 60 for grade 4, grade 4 has 50 per mille; an option of 5 for grade 4 would
    // be raised to 10 and leave it none.
    return std::clamp(limit, RollLimit(grade + 1), AllRolls);
}

RewardDatas DrawPieces(int count) {
    RewardDatas pieces;
    for (int i = 0; i < count; ++i) {
        int series = GameLoop::Get().random.Range(1, GameConfiguration::EQUIPMNET_SERIES + 1);
        pieces.push_back(
            {.itemType = eItemType::Eq, .itemIdx = series, .cnt = -1, .grade = GetDrawnGrade(RollPerMille())});
    }
    return pieces;
}

void LeadToGems() {
    GameUIController::ShowAlert("local_17");
    // An open reward would lie over the shop, so it is closed before the scroll to the gems.
    if (DialogReward::Get().IsOpened()) DialogReward::Get().Close();
    if (auto* shop = DialogShop::Instance()) shop->ScrollMove(DialogShop::Shelf::Gems);
}

void DrawAndOfferMore(const ShopSpecData& row) {
    auto* shop = DialogShop::Instance();
    bool offersMore = shop && !DialogReward::Get().IsOpened();  // else the buttons would come under another reward
    if (offersMore) DialogReward::Get().showButtonCurrencys = true;

    RewardEq(row);
    if (offersMore) shop->UpdateRewardDialogButtons();
}
}

int GetDrawnGrade(int roll) {
    // Goes down from the best grade until the roll fits: with limits 10 and 60, a roll of 35
    // misses grade 5 and stops at 4.
    int grade = BestDrawnGrade;
    while (grade > 1 && roll > RollLimit(grade)) --grade;
    return grade;
}

// The limits are cumulative, so the difference is the grade's own share. Over grades 1 to 5 the
// shares add up to 1000.
int GetDrawChance(int grade) { return RollLimit(grade) - RollLimit(grade + 1); }

bool EqBuy(const ShopSpecData& row) {
    // Before the checks of room and gems, since the first draw must not fail on either.
    if (IsFirstDrawDue()) {
        RewardEq(row);
        return true;
    }

    auto player = PlayerDataController::Instance();
    // Checked before the payment, so that no gems are taken for pieces that have no room.
    if (!player->GetEquipmentInventory().IsCapacityEnough(row.reward)) {
        GameUIController::ShowAlert("alert_7");
        return false;
    }

    bool isDrawn = false;
    // Writes to a local by reference, and the result is returned right after UseCurrency. So
    // UseCurrency has to call this before it returns.
    auto draw = [&](bool isPaid) {
        isDrawn = isPaid;
        isPaid ? DrawAndOfferMore(row) : LeadToGems();
    };
    player->UseCurrency(CurrencyType::GEM, uint64_t(row.GetPriceValue()), draw, "buy_" + row.key, "Eq_Buy",
                        "Eq_Shop_Buy");
    return isDrawn;
}

void RewardEq(const ShopSpecData& row) {
    // Asked once and kept, because the history entry written below changes the answer.
    bool isFirst = IsFirstDrawDue();
    RewardDatas pieces = isFirst ? GetFirstDraw() : DrawPieces(row.reward);
    for (RewardData& piece : pieces) RewardPayments(piece, row.key, "Shop");

    if (isFirst) {
        // This entry ends the free draw; without it the next one would be free as well. The first
        // draw adds no milage.
        PlayerDataController::Instance()->AddDialogueHistory(Dialogue::FirstDraw);
    } else {
        PlayerDataController::Instance()->AddEquipmentMilage(row.reward);
    }

    GameUIController::ShowReward(eRewardDialogType::Dungeon, ToLocalizedString("local_162"), "", std::move(pieces));
}

bool IsFirstDrawDue() {
    auto player = PlayerDataController::Instance();
    return TutorialController::Instance() && player->Option().shopOpened &&
           !player->CheckDialogueHistory(Dialogue::FirstDraw);
}

RewardDatas GetFirstDraw() {
    constexpr int targets = 5;
    RewardDatas pieces;
    for (int target = 1; target <= targets; ++target) {
        int id = SpecDataController::GetOptionValue(fmt::format("FIRST_EQ_DRAW_TARGET_ID_{}", target));
        // An id that the table lacks is skipped, so the draw can hold fewer than five pieces.
        if (auto* piece = SpecDataController::Instance()->GetEquipmentSpecData(id))
            pieces.push_back({.itemType = eItemType::Eq, .itemIdx = piece->group, .cnt = -1, .grade = piece->grade});
    }
    return pieces;
}
}
