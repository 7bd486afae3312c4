#include "dialog_event_pass_chest.h"

#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "dialog_event_view_base.h"
#include "events/biweekly/event_pass_rules.h"
#include "events/theme_localizer.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogEventPassChest)

using EventPassRules::ChestState;

void DialogEventPassChest::OnCreated() {
    _buttonGetReward->OnClick(OnGetRewardButtonClick);
    _infoButton->OnClick([this] { OpenInfoDialog(); });
}

void DialogEventPassChest::Initialize() {
    ChestState state = EventPassRules::GetChestState();
    _stateOff->SetActive(state == ChestState::Closed);
    _stateOn->SetActive(state == ChestState::Filling || state == ChestState::Claimable);
    _stateMax->SetActive(state == ChestState::UsedUp);
    _clock->SetActive(state != ChestState::Closed);
    _shine->SetActive(state == ChestState::Claimable);
    _buttonGetReward->SetGrey(state != ChestState::Claimable);

    const auto& pass = *BiweeklyEventDataSet::OfPlayer()._eventPass;
    int need = EventPassRules::ChestNeed(), most = EventPassRules::ChestsADay();
    _sliderCurPoint->SetValue(std::min(1.f, float(pass._obscuredChestPoint) / float(need)));
    _textNeedPoint->Set(fmt::format("{}/{}", pass._obscuredChestPoint, need));
    _textRewardItemCount->Set(std::to_string(EventPassRules::ChestReward()));
    std::string extra = EventPassRules::ExtraChests() > 0 ? fmt::format(" +{}", EventPassRules::ExtraChests()) : "";
    _textLeftCount->Set(fmt::format("{}/{}{}", std::max(0, most - pass._chestRewardCount), most, extra));
    UpdateChestLeftTime();
}

void DialogEventPassChest::UpdateChestLeftTime() {
    auto left = BiweeklyEventDataSet::OfPlayer()._eventPass->GetChestLeftTimeToEnd();
    _textLeftTime->Set(DialogEventViewBase::LeftTimeText(left));
}

void DialogEventPassChest::OnGetRewardButtonClick() {
    switch (EventPassRules::GetChestState()) {
        case ChestState::Claimable:
            return EventPassRules::OpenChest();
        case ChestState::UsedUp:
            return GameUIController::ShowAlert("biweekly_billboard_chest_reward_count");
        case ChestState::Closed:
            return GameUIController::ShowAlert("biweekly_chest_closed");
        default:
            return GameUIController::ShowAlert(ThemeLocalizer::GetThemeKey("alert_chest_need_point"));
    }
}

void DialogEventPassChest::OpenInfoDialog() {
    _infoText->Set(ToLocalizedString(ThemeLocalizer::GetThemeKey("pass_chest_description"), EventPassRules::ChestNeed(),
                                     EventPassRules::ChestContent(), EventPassRules::ChestsADay()));
    ToggleBubble(*_infoDialogRoot);
}
}
