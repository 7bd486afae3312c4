// The biweekly event: the player takes its gifts, climbs its pass, and draws on its board.
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/events/biweekly_pass_points.h"
#include "engine/ui/cell_list.h"
#include "events/biweekly/event_board_rules.h"
#include "events/biweekly/event_daily_rules.h"
#include "events/biweekly/event_pass_rules.h"
#include "events/biweekly/event_shop_rules.h"
#include "events/biweekly/screens/dialog_event.h"
#include "player/player.h"

namespace Orvane {
namespace {
using enum eBiweeklyEventUIState;
constexpr const char* EventKey = "_goBiweeklyEventBtn";

const BiweeklyEventDataSet& RunningEvent() { return BiweeklyEventDataSet::OfPlayer(); }

void GoToEventTab(Player& player, eBiweeklyEventUIState tab) {
    player.GoTo(DialogType::DialogEvent);
    if (Player::IsShown("_resetDialogRoot")) player.Tap("_buttonReset_Common");
    player.Tap("DialogEvent/tabGroup/_tabs", size_t(tab));
}

void AwaitEventReward() {
    Player::Await("the event gives nothing", [] { return Player::IsShown("DialogReward"); });
}

bool HasEventGift(const Player&) { return Player::CanTap(EventKey) && EventDailyRules::HasGift(); }

// The latest one first, which is today's.
void TakeEventGift(Player& player) {
    GoToEventTab(player, DailyReward);
    int day = RunningEvent().TodaysStep();
    while (EventDailyRules::StateOf(day) == EventDailyRules::DayState::Claimed) --day;

    player.Tap("DialogEvent/_cellArray", size_t(day - 1));
    AwaitEventReward();
}

std::optional<int> WaitingEventStep() {
    for (int step = 1; step <= RunningEvent()._eventPass->_step; ++step)
        if (EventPassRules::GetState(step, EventPassRules::Side::Free) == ClaimState::Claimable) return step;
    return {};
}

bool HasEventSteps(const Player&) { return Player::CanTap(EventKey) && WaitingEventStep(); }

void ClaimEventSteps(Player& player) {
    constexpr int mostClaims = 6;
    for (int claims = 0; claims < mostClaims && WaitingEventStep(); ++claims) {
        int place = *WaitingEventStep() - 1;
        GoToEventTab(player, EventPass);
        auto& list = player.Find<CellList>("DialogEvent/_stepCells");
        player.RollTo(list, float(place) * list.cellSize.y);

        auto cells = player.FindAll("_stepCells/_freeCell");
        player.Tap("_stepCells/_freeCell", std::ranges::find(cells, list.CellOf(place), &Node::Parent) - cells.begin());
        AwaitEventReward();
        player.LeaveDialogs();
    }
}

bool IsEventChestFull(const Player&) {
    return Player::CanTap(EventKey) && EventPassRules::GetChestState() == EventPassRules::ChestState::Claimable;
}

void OpenEventChest(Player& player) {
    GoToEventTab(player, EventPass);
    player.Tap("DialogEvent/_buttonGetReward");
    AwaitEventReward();
}

bool HasEventShopGift(const Player&) { return Player::CanTap(EventKey) && EventShopRules::HasGift(); }

void TakeEventShopGift(Player& player) {
    GoToEventTab(player, Shop);
    player.Tap("DialogEvent/_buttonAd");
    AwaitEventReward();
}

bool CanDrawOnBoard(const Player&) { return Player::CanTap(EventKey) && !EventBoardRules::CheckNeedCurrency(); }

void DrawOnBoard(Player& player) {
    GoToEventTab(player, Minigame);
    if (Player::IsShown("_resetDialogRoot")) player.Tap("_buttonReset_Common");

    player.Tap("DialogEvent/_pickButton");
    if (!RunningEvent().isPlaying) throw std::runtime_error("the board does not draw");
    Player::Await("the draw does not end", [] { return !RunningEvent().isPlaying; });  // points come without a dialog
}

bool HasDrawnOnBoard(const Chronicle&) { return RunningEvent()._accCurrencySpend > 0; }

bool HasClimbedEventPass(const Chronicle&) { return RunningEvent()._eventPass->IsChestOpened(); }

const Taught biweeklyEvent({
    .ways = {{DialogType::DialogEvent, {EventKey}}},
    .habits = {{"takes the event's gift", Urge::Claim, 60, HasEventGift, TakeEventGift},
               {"climbs the event's pass", Urge::Claim, 120, HasEventSteps, ClaimEventSteps},
               {"opens the event's chest", Urge::Claim, 120, IsEventChestFull, OpenEventChest},
               {"takes the gift of the event's shop", Urge::Claim, 120, HasEventShopGift, TakeEventShopGift},
               {"draws on the event's board", Urge::Claim, 45, CanDrawOnBoard, DrawOnBoard}},
    .milestones = {{"biweekly_event_open", [](const Chronicle&) { return Utils::IsBiweeklyEventStageConditionOpen(); }},
                   {"first_board_draw", HasDrawnOnBoard},
                   {"event_pass_climbed", HasClimbedEventPass}},
});
}
}
