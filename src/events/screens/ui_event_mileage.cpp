/*
 * Gives the shared mileage gauge the season event's numbers: the overrides supply level, goal,
 * update event and reward, and UpdateView adds the texts of the trade to what MilageUI draws.
 */
#include "ui_event_mileage.h"

#include "core/texts.h"
#include "data/save/events/season_events.h"
#include "data/save/player_data_controller.h"
#include "dialog_season_spring.h"
#include "events/season_packages.h"

namespace Orvane {
COMPONENT(UIEventMileage)

int UIEventMileage::Current() const { return PlayerDataController::Instance()->GetSeasonEventData().GetMileage(); }

int UIEventMileage::Target() const { return SeasonPackages::MileageTarget(); }

// A reference to the controller's own event, so that whoever listens hears changes made elsewhere.
Event<>& UIEventMileage::OnUpdateMilage() const { return PlayerDataController::Instance()->OnUpdateEventMilage; }

void UIEventMileage::UpdateView() {
    MilageUI::UpdateView();

    int dice = SeasonPackages::MileageDice();
    std::string target = Utils::GetThousandCommaText(Target());
    textRewardDiceAmount->Set(fmt::format("X{}", dice));
    textMileageNeedAmount->Set(target);
    textMileageRewardAmount->Set(Utils::GetThousandCommaText(dice));
    descText->Set(ToLocalizedString("season_event_detail_desc", target, dice));
}

void UIEventMileage::ProcessReward() {
    // The claim must come before the refresh, which reads the counters only once and would
    // otherwise show the old dice.
    SeasonPackages::ClaimMileage();
    GetNode().FindAbove<DialogSeasonSpring>()->RefreshUI();
}
}
