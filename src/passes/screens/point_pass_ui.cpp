#include "point_pass_ui.h"

#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
COMPONENT(PointPassUI)

namespace {
const BiweeklyEventDataSet& ShownEvent() { return PlayerDataController::Instance()->GetBiweeklyEventDataSet(); }

auto EventSteps() { return SpecDataController::Instance()->GetBiweeklyEventPassSpecsByEventId(ShownEvent()._eventId); }

std::string TextOf(eBiweeklyEventPassPointRewardType pointRewardType) {
    if (pointRewardType == eBiweeklyEventPassPointRewardType::None) return "";
    return FindText("biweekly_event_pass_point_earned_by") +
           FindText(fmt::format("biweekly_point_reward_type_{}", int(pointRewardType)));
}

int ChestNeed() { return SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT"); }
}

void PointPassUI::UpdateLastPointAndGrade(eBiweeklyEventPassPointRewardType pointRewardType, int multiple) {
    if (ShownEvent()._eventPass) NoteGain(TextOf(pointRewardType), multiple);
}

int PointPassUI::CurrentGrade() const {
    const BiweeklyEventPassData& pass = *ShownEvent()._eventPass;
    return pass._step + (ChestNeed() > 0 ? pass._obscuredChestPoint / ChestNeed() : 0);
}

int PointPassUI::CurrentPoint() const {
    const BiweeklyEventPassData& pass = *ShownEvent()._eventPass;
    if (pass._step < std::ssize(EventSteps())) return pass._obscuredPoint;
    return ChestNeed() > 0 ? pass._obscuredChestPoint % ChestNeed() : pass._obscuredChestPoint;
}

int PointPassUI::Need(int grade) const {
    auto steps = EventSteps();
    if (grade >= std::ssize(steps)) return ChestNeed();

    auto step = std::ranges::find(steps, grade, &BiweeklyEventPassSpecData::id);
    return step == steps.end() ? 0 : (*step)->point;
}

void PointPassUI::ShowGrade(int grade) {
    constexpr int timesWithPass = 2;
    if (grade < std::ssize(EventSteps())) return ShowStep(grade);

    int reward = SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_REWARD_ITEM_COUNT");
    const auto& pass = ShownEvent()._eventPass;
    ShowChest(pass && pass->_obsucredPayed == 1 ? reward * timesWithPass : reward);
}

void PointPassUI::OnGain(const Gain& gain) {
    PassGauge::OnGain(gain);
    _pointIcon->Init({.itemType = eItemType::BiweeklyEventPoint});
    _chestIcon->Init({.itemType = eItemType::BiweeklyEventCurrency});
}
}
