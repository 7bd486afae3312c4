/*
 * Plays the board game of the event. A press checks the board and the currency, then
 * EventBoardRules::Draw pays and settles the prize before the light starts, so the roll is nothing
 * but a show. During the show isPlaying blocks further draws, resets and redrawing of the cells,
 * and _listQueueRewardToShow holds the prize that is still to be presented. It is presented either
 * at the end of RollBillboard or, if the tab is disabled first, by OnDisabled.
 */
#include "dialog_event_game_billboard.h"

#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_event.h"
#include "dialog_event_game_billboard_reset.h"
#include "effects/orv_sound.h"
#include "engine/base/log.h"
#include "events/biweekly/event_board_rules.h"
#include "events/biweekly/event_pass_rules.h"
#include "events/event_reward_base.h"
#include "events/theme_localizer.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogEventGameBillboard)

namespace {
struct Flash {
    float fadeIn, wait, fadeOut;  // the last is for the cell that was lit before
};

// Each flash waits at least as long as the one before, from .04 to .6 seconds, which makes the
// light slow down. The twelve waits add up to 2.35 seconds, and the prize's own .7 brings the roll
// to about three.
constexpr Flash flashes[] = {{.02f, .04f, .02f}, {.02f, .04f, .02f}, {.02f, .05f, .02f}, {.02f, .07f, .02f},
                             {.02f, .09f, .02f}, {.02f, .11f, .02f}, {.02f, .14f, .03f}, {.02f, .19f, .04f},
                             {.03f, .26f, .05f}, {.05f, .34f, .05f}, {.05f, .42f, .05f}, {.05f, .6f, .05f}};
constexpr Flash prizeFlash{.05f, .7f, .05f};

const BiweeklyEventGameBillboardData& ShownBoard() { return *BiweeklyEventDataSet::OfPlayer()._gameBillBoard; }

bool& IsDrawPlaying() { return BiweeklyEventDataSet::OfPlayer().isPlaying; }
}

void DialogEventGameBillboard::OnCreated() {
    _pickButton->OnClick([this] { OnPickButtonClicked(); });
    _resetDialogButton->OnClick([this] { OnResetDialogButtonClicked(); });
    _infoButton->OnClick([this] { OpenInfoDialog(); });
}

// Whatever takes the hub away in the middle of a draw, its prize is still shown, once that is done.
void DialogEventGameBillboard::OnDisabled() {
    // Taking the prize out here means it can't be shown twice. After a roll that ran to its end
    // the member is empty already, and nothing more happens.
    auto prize = std::exchange(_listQueueRewardToShow, {});
    if (!prize || !PlayerDataController::Instance()) return;

    // The roll may not get to lift the flag itself, and left set it would keep the hub from
    // closing and the board from being drawn on.
    IsDrawPlaying() = false;
    After(0, [prize] { EventRewardBase::ShowRewardFromList(*prize); }).Real();
}

// --- What it shows

void DialogEventGameBillboard::Initialize() {
    int eventId = BiweeklyEventDataSet::OfPlayer()._eventId;
    if (SpecDataController::Instance()->GetBiweeklyEventMinigameSpecsByEventId(eventId).empty())
        return LogError("Spec Data length is 0 in biweekly event board game. please check!");

    RefreshUI();
    if (ShownBoard().CheckNeedReset()) Hub().ResetPanel().Open();
}

void DialogEventGameBillboard::RefreshUI() {
    InitializeButtons();
    // The drawn cell already counts as rewarded while the light runs. Redrawing now would set its
    // check mark too early and put out the light.
    if (!IsDrawPlaying()) InitializeBoardCell();
}

void DialogEventGameBillboard::InitializeBoardCell() {
    for (int idx = 0; idx < std::ssize(_boardCellList); ++idx) {
        auto* cell = ShownBoard().GetCell(idx);
        // Without a grand prize no board is laid out, so each cell gets nullopt and hides.
        _boardCellList[idx]->Initialize(ShownBoard().HasGrand() ? EventBoardRules::PrizeAt(idx) : std::nullopt,
                                        cell && cell->_isRewarded);
    }
}

void DialogEventGameBillboard::InitializeButtons() {
    bool isTooDear = EventBoardRules::CheckNeedCurrency();
    _textNeedCurrency->Set(std::to_string(EventBoardRules::DrawCost()));
    _textNeedCurrency->SetColor(GameResourceController::GetPriceColor(!isTooDear));
    // The same three conditions are tested again in OnPickButtonClicked, which tells the player
    // the reason. Keep the two in step.
    _pickButton->SetGrey(isTooDear || IsDrawPlaying() || ShownBoard().CheckNeedReset());
}

void DialogEventGameBillboard::OpenInfoDialog() {
    _infoText->Set(ToLocalizedString(ThemeLocalizer::GetThemeKey("dialog_board_info_description"),
                                     EventBoardRules::DrawCost(), EventPassRules::ChestNeed()));
    ToggleBubble(*_infoDialogRoot);
}

void DialogEventGameBillboard::OnResetDialogButtonClicked() {
    if (IsDrawPlaying()) return GameUIController::ShowAlert("biweekly_billboard_alert_rolling");
    Hub().ResetPanel().Open();
}

// --- The draw

void DialogEventGameBillboard::OnPickButtonClicked() {
    if (IsDrawPlaying()) return GameUIController::ShowAlert("biweekly_billboard_alert_rolling");

    // The reset comes before the price: on a board that needs one, more currency would not help.
    if (ShownBoard().CheckNeedReset()) {
        GameUIController::ShowAlert("biweekly_billboard_alert_need_reset");
        return Hub().ResetPanel().Open();
    }

    if (EventBoardRules::CheckNeedCurrency()) {
        GameUIController::ShowAlert(ThemeLocalizer::GetThemeKey("billboard_alert_need_currency"));
        return Hub().ChangeTabWhenCurrencyNeed();
    }
    ExecuteBillboardGame();
}

void DialogEventGameBillboard::ExecuteBillboardGame() {
    IsDrawPlaying() = true;  // before the payment, which would give the prize away
    auto drawn = EventBoardRules::Draw();
    // Falls back to false when nothing was drawn, so a failed draw doesn't leave the hub locked.
    IsDrawPlaying() = drawn.has_value();
    InitializeButtons();
    if (!drawn) return;

    // Stored before the routine starts, so that OnDisabled finds the prize however early the roll
    // is cut off.
    _listQueueRewardToShow = drawn->paid;
    enabled.Start([this, idx = drawn->idx] { return RollBillboard(idx); });
}

Routine DialogEventGameBillboard::RollBillboard(int prizeIdx) {
    // Empty until the first flash, when there is no earlier cell to fade out.
    std::optional<int> lit;
    auto moveLight = [&](int to, const Flash& flash) {
        if (lit) _boardCellList.at(*lit)->UnSellectCell(flash.fadeOut);
        _boardCellList.at(to)->SellectCell(flash.fadeIn);
        lit = to;
    };

    // About the last cell there is nothing to wonder.
    if (!ShownBoard().IsFull())
        for (const Flash& flash : flashes) {
            ORVSound::PlaySound("yinxiao_juan");
            // Both the lit cell and the prize's cell are handed over to the choice. If it yields
            // no cell, the light goes to the prize.
            moveLight(EventBoardRules::GetRandomIdx(lit, prizeIdx).value_or(prizeIdx), flash);
            co_await RealSeconds(flash.wait);
        }

    moveLight(prizeIdx, prizeFlash);
    _boardCellList.at(prizeIdx)->PlayRewardFx();
    co_await RealSeconds(prizeFlash.wait);

    // The flag has to fall before Initialize: RefreshUI leaves the cells alone while it is set,
    // and the reset panel refuses to open.
    IsDrawPlaying() = false;
    Initialize();
    EventRewardBase::ShowRewardFromList(*std::exchange(_listQueueRewardToShow, {}));
}
}
