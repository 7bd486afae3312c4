/*
 * Builds the reward list at the first opening and refreshes its ticks at each one, since the
 * mileage level may have risen in between.
 */
#include "freak_card_mileage_reward_ui.h"

#include "cards/monster_card_system.h"
#include "core/texts.h"

namespace Orvane {
COMPONENT(FreakCardMileageRewardUI)

void FreakCardMileageRewardUI::Open() {
    CardPanel::Open();
    if (elements.empty()) Init();
    for (auto& element : elements) element->UpdateView();
}

void FreakCardMileageRewardUI::Init() {
    monsterCardMileageDesc->SetSource([] {
        const auto& packs = MonsterCardSystem::Options().Packs;
        return ToLocalizedString("ui_monstercard_mileage_desc_6", packs.at(0).mileage, packs.at(1).mileage,
                                 packs.at(2).mileage);
    });

    // Levels run from 1 to the maximum inclusive. One without rewards still gets an element, which
    // SetData hides, so index 2 stays level 3.
    for (int level = 1; level <= MonsterCardSystem::GetMaxLevel(); ++level) {
        elements.emplace_back(Prefabs::Get().Make<FreakCardMileageRewardElement>("CardMileageStep", rectLayout.Get()));
        elements.back()->SetData(MonsterCardSystem::Options().MilageRewardsOf(level));
    }
}
}
