/*
 * Ties the mileage gauge to the equipment counter and its prize, and runs a parade of sample
 * items. While the gauge is enabled, a routine moves the samples on by one slot each second.
 */
#include "ui_equipment_summon.h"

#include "core/grades.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "engine/game_loop.h"
#include "shop/mileage_rewards.h"

namespace Orvane {
COMPONENT(UIEquipmentSummon)

int UIEquipmentSummon::Current() const { return PlayerDataController::Instance()->GetEquipmentMilage(); }

int UIEquipmentSummon::Target() const { return MileageRewards::EquipmentTarget(); }

Event<>& UIEquipmentSummon::OnUpdateMilage() const { return PlayerDataController::Instance()->OnUpdateEquipmentMilage; }

void UIEquipmentSummon::ProcessReward() {
    ShowClaimed(eRewardDialogType::Dungeon, "ui_eq_milage_reward", MileageRewards::ClaimEquipment());
}

void UIEquipmentSummon::OnEnabled() {
    MilageUI::OnEnabled();
    descText->Set(ToLocalizedString("equipment_mileage_desc_001", Utils::GetThousandCommaText(Target())));
    enabled.Start([this] { return ChangeEquipmentSlots(); });
}

Routine UIEquipmentSummon::ChangeEquipmentSlots() {
    while (true) {
        ShowNext();
        co_await RealSeconds(1);
    }
}

void UIEquipmentSummon::InitDummies() {
    constexpr int series = 25, apart = 4;  // so no piece comes twice, and no two neighbours are of a kind
    int next = GameLoop::Get().random.Range(0, series);
    for (int grade : {GradeSS, GradeS, GradeS, GradeSS, GradeS, GradeS}) {  // the prize is never less
        // The remainder keeps the number within 1 to 25: a start at 23 gives 24, 3, 7, 11, 15 and
        // 19.
        dummyEquipmentItems.push_back(std::make_shared<EquipmentItem>(next % series + 1, grade, /*star=*/0));
        next += apart;
    }
}

void UIEquipmentSummon::ShowNext() {
    // Made once, at the first showing, and kept. The remainder below also needs the list not to be
    // empty.
    if (dummyEquipmentItems.empty()) InitDummies();
    // Slots wrap around the six samples: with seqId 5 the first slot shows the last sample and the
    // second slot the first one.
    for (size_t i = 0; i < slots.size(); ++i)
        slots[i]->SetItem(dummyEquipmentItems[(seqId + i) % dummyEquipmentItems.size()]);
    ++seqId;
}
}
