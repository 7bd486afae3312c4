#include "ui_card_milage.h"

#include "cards/monster_card_system.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
COMPONENT(UICardMilage)

int UICardMilage::Current() const { return PlayerDataController::Instance()->GetMonsterCardMileage(); }

int UICardMilage::Target() const { return MonsterCardSystem::GetMileageTarget(); }

Event<>& UICardMilage::OnUpdateMilage() const { return PlayerDataController::Instance()->OnUpdateMonsterCardMileage; }

void UICardMilage::ProcessReward() {
    ShowClaimed(eRewardDialogType::MonsterCard, "monster_card_mileage_reward", MonsterCardSystem::ClaimMileage());
}

void UICardMilage::UpdateView() {
    MilageUI::UpdateView();

    int next = PlayerDataController::Instance()->GetMonsterCardMileageLevel() + 1;
    bool isAtMax = next > MonsterCardSystem::GetMaxLevel();
    mileageRewardElement->SetData(MonsterCardSystem::Options().MilageRewardsOf(next));
    _goMaxReward->SetActive(isAtMax);
    if (isAtMax)
        mileageLevelText->SetKey("label_max");
    else
        mileageLevelText->Set(std::to_string(next));
}
}
