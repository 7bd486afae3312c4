/*
 * Frames the pages of the season event and closes itself once there is no event to show. Opening
 * checks the event first, then fills the counters and the selected page; from then on every frame
 * checks again. A chosen tab activates the page of its type, which refreshes itself, and hides the
 * others.
 */
#include "dialog_season_spring.h"

#include "core/texts.h"
#include "core/timer.h"
#include "data/save/events/season_events.h"
#include "data/save/player_data_controller.h"
#include "effects/effect_controller.h"
#include "engine/ui/motions.h"
#include "events/season_event_system.h"
#include "ui/dialog_manager.h"
#include "view_event_exchange.h"
#include "view_event_game.h"

namespace Orvane {
COMPONENT(DialogSeasonSpring)

namespace {
SeasonEvents& FairRecord() { return PlayerDataController::Instance()->GetSeasonEventData(); }

// An end that lies years ahead is none to the player.
std::string LeftTimeText(int64_t seconds) {
    // chrono's year is 31,556,952 seconds: exactly that much left still counts down, and one
    // second more reads as always open.
    if (std::chrono::seconds(seconds) > std::chrono::years(1)) return ToLocalizedString("season_event_always_open");
    return ToLocalizedString("season_event_left_time") + Utils::GetLeftTimeString(seconds);
}
}

void DialogSeasonSpring::OnCreated() {
    // Selected before the listener is added, and silently, so no page is switched on until
    // OnOpened does it.
    tabGroup->SelectSilently(int(eEventMenuType::GAME));
    Hear(tabGroup->onSelect, [this](int) { OnSelectTeamChanged(); });

    btnLock->OnClick([this] {
        for (const auto& view : listEventView)
            if (view->IsActive()) view->OnClickDimmed();
    });
}

void DialogSeasonSpring::OnOpened() {
    SeasonEventSystem::CheckSeasonEvent();
    if (CloseWithoutEvent()) return;

    textSeasonDate->Show([] { return Timer::GetRemained(FairRecord().spring->endDate); }, LeftTimeText);
    ShowHideLock(false);
    OnSelectTeamChanged();
    RefreshUI();
    SeasonEventSystem::CheckNoti();
}

// Closing in mid-throw ends the throw here, so that its reward is still shown.
void DialogSeasonSpring::OnClosed() { GetEventView<ViewEventGame>().FinishThrow(); }

bool DialogSeasonSpring::CloseWithoutEvent() {
    if (!IsOpened() || FairRecord().Cur()) return false;

    SeasonEventSystem::CheckSeasonEvent();
    DialogManager::Instance()->Close(*this);
    // True tells OnOpened that the dialog is closed, so it stops before it reads the event's end
    // date.
    return true;
}

void DialogSeasonSpring::OnSelectTeamChanged() {
    using enum eEventMenuType;
    if (!FairRecord().Cur()) return;

    eEventMenuType tab = SelectedTab();
    // Every page is told, so that the old one goes as the new one comes. QUEST, for example, keeps
    // the dice counter and hides the coins.
    for (const auto& view : listEventView) view->SetActive(view->Type() == tab);
    goUserDice->SetActive(tab == GAME || tab == QUEST);
    goUserEventCoin->SetActive(tab == GAME || tab == EXCHANGE);
}

void DialogSeasonSpring::GotoExchangeTab(int weaponID, int typeID) {
    if (IsOpened()) GetEventView<ViewEventExchange>().GotoTab(weaponID, typeID);
}

void DialogSeasonSpring::RefreshUI() {
    RefreshDiceUI();
    textUserEventCoin->Set(Utils::GetThousandCommaText(FairRecord().GetCoin()));
}

void DialogSeasonSpring::RefreshDiceUI() { textUserDice->Set(Utils::GetThousandCommaText(FairRecord().GetDice())); }

void DialogSeasonSpring::DoubleDiceFlyComplete() {
    constexpr float swollen = 1.5f, seconds = .2f;

    // A second die may arrive while the icon still swells; without this, two sequences would pull
    // at one scale.
    Tweens::Get().KillAllOf(*trDiceIcon);
    Sequence().Append(ScaleTo(*trDiceIcon, swollen, seconds)).Append(ScaleTo(*trDiceIcon, 1, seconds)).Real();
    EffectController::CreateFx("Ui_DiceGoal", trDiceIcon.Get());
    RefreshDiceUI();
}
}
