/*
 * Shows one reward out of the list that SetRewards hands over and lets the arrows page through the
 * rest. Each new list starts at page 0, and the page on show is what the owner reads as the
 * choice.
 */
#include "package_element_step_up.h"

#include "data/tables/spec_data_controller.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {
COMPONENT(PackageElementStepUp)

namespace {
// The texts count the two hands as two slots.
std::string KeyOfKind(const RewardData& reward) {
    constexpr int weapon = 1;
    if (reward.itemType != eItemType::Eq) return "";

    const EquipmentSpecData& row = *SpecDataController::Instance()->GetEquipmentGroupSpecData(reward.itemIdx);
    // A weapon is named by its class, so class 3 gives weapon_3; other types move up by one, so
    // type 2 gives eq_type_3.
    return row.eq_type == weapon ? fmt::format("weapon_{}", row.eq_class) : fmt::format("eq_type_{}", row.eq_type + 1);
}
}

void PackageElementStepUp::OnCreated() {
    buttonLeft->OnClick([this] { Turn(-1); });
    buttonRight->OnClick([this] { Turn(1); });
}

void PackageElementStepUp::SetRewards(RewardDatas choices, bool isBonus) {
    rewards = std::move(choices);
    page = 0;
    GetNode().SetActive(!rewards.empty());
    if (rewards.empty()) return;

    buttonLeft->GetNode().SetActive(Selected());
    buttonRight->GetNode().SetActive(Selected());
    bonusTag->SetActive(isBonus);
    UpdateView();
}

void PackageElementStepUp::Turn(int pages) {
    int count = int(rewards.size());
    // Adding count keeps the sum from going negative: with three rewards, -1 from page 0 gives (0
    // - 1 + 3) % 3 = 2.
    page = (page + pages + count) % count;
    UpdateView();
}

void PackageElementStepUp::UpdateView() {
    cell->Init(rewards[page]);

    std::string kind = KeyOfKind(rewards[page]);
    _txtKind->GetNode().SetActive(!kind.empty());
    if (!kind.empty()) _txtKind->SetKey(kind);
}
}
