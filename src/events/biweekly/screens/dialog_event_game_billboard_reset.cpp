/*
 * Lets the player choose a kind of grand prize and lays out a new board around it. Open preselects
 * a kind, each choice draws a concrete prize into _curGrand, and the reset button hands that prize
 * to EventBoardRules. A full board is reset at once, any other after an advertisement.
 */
#include "dialog_event_game_billboard_reset.h"

#include "analytics/ad_manager.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "effects/orv_sound.h"
#include "engine/base/log.h"

namespace Orvane {
COMPONENT(DialogEventGameBillboardReset)

void DialogEventGameBillboardReset::OnCreated() {
    for (size_t i = 0; i < _changeButtonList.size(); ++i)
        _changeButtonList[i]->OnClick([this, i] { ChangeItemButtonClick(eBiweeklyEventGrandRewardType(i)); });

    // Both buttons share one handler, which looks at the board itself to tell whether an
    // advertisement is due.
    for (const auto& button : {_buttonReset_Ad, _buttonReset_Common}) button->OnClick([this] { ResetButtonClick(); });
    _close->OnClick([this] {
        CloseButtonClick();
        ORVSound::PlaySound(UiSound::Close);
    });
}

void DialogEventGameBillboardReset::Open() {
    using enum eBiweeklyEventGrandRewardType;
    const auto& event = BiweeklyEventDataSet::OfPlayer();
    // A new board in the middle of a draw would take away the cells that the light is running
    // over.
    if (event.isPlaying) return;

    GetNode().SetActive(true);
    ORVSound::PlaySound(UiSound::Open);

    bool isFullBoard = event._gameBillBoard->IsFull();
    _buttonReset_Common->GetNode().SetActive(isFullBoard);
    _buttonReset_Ad->GetNode().SetActive(!isFullBoard);
    _warning->SetActive(!isFullBoard);
    // Goes through the same path as a press, so that _curGrand is drawn for this opening and not
    // left over from the last one.
    ChangeItemButtonClick(event._curEventThemeType == eBiweeklyThemeType::Firefly ? SS_PET_DESERT : SS_SWORD);
}

// Each press draws anew, also one on the same kind.
void DialogEventGameBillboardReset::ChangeItemButtonClick(eBiweeklyEventGrandRewardType choice) {
    for (size_t i = 0; i < _changeButtonList.size(); ++i) _changeButtonList[i]->SetSelected(i == size_t(choice));

    _curGrand = EventBoardRules::DetermineGrandInfo(choice);
    // No prize, or one without a look, hides the icon. Without a prize the reset button refuses as
    // well.
    auto look = _curGrand ? _curGrand->Look() : std::nullopt;
    _grandIcon->GetNode().SetActive(look.has_value());
    if (look) _grandIcon->Init(*look);
}

void DialogEventGameBillboardReset::ResetButtonClick() {
    if (!_curGrand) return LogError("There's unexpected grand item sellect. please check ResetBillboardData()");
    if (BiweeklyEventDataSet::OfPlayer()._gameBillBoard->IsFull()) return ResetBillboard();

    AdManager::WatchFor("BiweeklyEvent_Billboard",
                        [panel = Ref<DialogEventGameBillboardReset>(*this)] { panel->ResetBillboard(); });
}

void DialogEventGameBillboardReset::ResetBillboard() {
    // The prize that is shown is the one laid out, since it was drawn at the choice and is not
    // drawn again here.
    EventBoardRules::ResetBillboard(*_curGrand);
    CloseButtonClick();
    ORVSound::PlaySound(UiSound::Open);
}
}
