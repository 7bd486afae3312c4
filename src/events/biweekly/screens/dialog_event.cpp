/*
 * Runs the hub around four tab views, of which one is active at a time. Opening it picks the
 * remembered tab, writes currency and time, and starts a routine that ticks once a second. From
 * then on the event's OnNeedUpdateUI redraws the shown view, while the tick renews the clocks and
 * red dots and closes the hub at the end of the event. The event's isPlaying flag, set by the
 * board's draw, locks the tabs and keeps the hub open.
 */
#include "dialog_event.h"

#include "core/count_text.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "dialog_event_game_billboard_reset.h"
#include "dialog_event_pass_buy.h"
#include "events/biweekly/event_board_rules.h"
#include "events/biweekly/event_daily_rules.h"
#include "events/biweekly/event_pass_rules.h"
#include "events/biweekly/event_shop_rules.h"
#include "ui/dialog_manager.h"

namespace Orvane {
COMPONENT(DialogEvent)

void DialogEvent::CheckNotification() {
    auto main = MainController::Instance();
    // The board's dot is lit while the player can pay for a draw.
    main->SetNotification(NotificationPath::BiweeklyBoard, !EventBoardRules::CheckNeedCurrency());
    main->SetNotification(NotificationPath::BiweeklyDaily, EventDailyRules::HasGift());
    main->SetNotification(NotificationPath::BiweeklyPass, EventPassRules::HasReward());
    main->SetNotification(NotificationPath::BiweeklyShop, EventShopRules::HasGift());
}

DialogEventGameBillboardReset& DialogEvent::ResetPanel() const {
    return *_resetDialogRoot->Find<DialogEventGameBillboardReset>();
}

DialogEventPassBuy& DialogEvent::PassPanel() const { return *_dialogPassBuy->Find<DialogEventPassBuy>(); }

// --- Opening and closing

void DialogEvent::OnCreated() {
    tabGroup->isLocked = [](int) { return BiweeklyEventDataSet::OfPlayer().isPlaying; };
    Hear(tabGroup->onSelect, [this](int) { OnSelectTeamChanged(); });
}

void DialogEvent::OnOpened() {
    auto& event = BiweeklyEventDataSet::OfPlayer();
    if (!event.CheckNowOpenedEvent() || !IsOpened()) return DialogManager::Instance()->Close(*this);

    _resetDialogRoot->SetActive(false);
    _dialogPassBuy->SetActive(false);
    // Set before ShowCurrency, so that the number stands still on opening and does not count up
    // from an older value.
    _shownCurrency = event._obscuredCurrency;
    ForceMoveTab(_uiState);
    ShowCurrency();
    ShowLeftTime();

    HearWhileEnabled(event.OnNeedUpdateUI, [this] { RefreshUI(); });
    enabled.Start([this] { return UpdateLeftTime(); });
}

bool DialogEvent::MayClose() const { return !BiweeklyEventDataSet::OfPlayer().isPlaying; }

// --- The tabs

void DialogEvent::OnSelectTeamChanged() {
    // Tabs are numbered from 1 and the enum from 0, so tab 4 becomes 3, which is Shop.
    // ForceMoveTab adds the 1 back.
    _uiState = eBiweeklyEventUIState(tabGroup->Selected() - 1);
    for (const auto& view : _eventViewList) view->GetNode().SetActive(view.Get() == &ShownView());

    ShownView().Initialize();
    CheckNotification();
}

void DialogEvent::ChangeTabWhenCurrencyNeed() {
    using enum eBiweeklyEventUIState;
    // Leads to what can be had at once: first today's gift, then a pass reward, and the shop when
    // there is neither.
    if (EventDailyRules::HasGift()) return ForceMoveTab(DailyReward);
    ForceMoveTab(EventPassRules::HasReward() ? EventPass : Shop);
}

void DialogEvent::RefreshUI() {
    ShowCurrency();
    ShownView().RefreshUI();
    CheckNotification();
}

// --- The head

void DialogEvent::ShowCurrency() {
    constexpr float countSeconds = .3f;
    auto write = Utils::GetThousandCommaText<int>;
    int now = BiweeklyEventDataSet::OfPlayer()._obscuredCurrency;
    // The new amount is remembered at once, even though the text is still counting. Going from 100
    // to 80, the text starts at 100 and runs down to 80. A change in the middle of this kills the
    // old count and starts from 80.
    int before = std::exchange(_shownCurrency, now);

    _counting.Kill();
    _textEventCurrency->Set(write(before));
    if (now != before) _counting = DOTextInt(*_textEventCurrency, before, now, countSeconds, write).Real();
}

void DialogEvent::ShowLeftTime() {
    _textLeftTime->Set(DialogEventViewBase::LeftTimeText(BiweeklyEventDataSet::OfPlayer().GetLeftTimeToEnd()));
}

// The event's end is noticed here too, since the game's own loop stands still with the battle.
Routine DialogEvent::UpdateLeftTime() {
    while (true) {
        co_await RealSeconds(1);
        auto& event = BiweeklyEventDataSet::OfPlayer();
        // Tested before the views are updated, so that none of them is asked to show a time below
        // zero.
        if (event.GetLeftTimeToEnd().count() <= 0) break;

        ShowLeftTime();
        ShownView().UpdateLeftTime();
        CheckNotification();
    }
    DialogManager::Instance()->Close(*this);
}
}
