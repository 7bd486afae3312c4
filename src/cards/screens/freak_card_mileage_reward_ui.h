// The list of all rewards of the card mileage, with a tick on those that the player has had.
#pragma once
#include "card_panel.h"
#include "freak_card_mileage_reward_element.h"

namespace Orvane {

class FreakCardMileageRewardUI : public CardPanel {
public:
    void Open();

private:
    void Init();

    std::vector<Ref<FreakCardMileageRewardElement>> elements;  // by level, made at the first opening

    Ref<Text> monsterCardMileageDesc;
    Ref<Node> rectLayout;
    FIELDS_OF(CardPanel, monsterCardMileageDesc, rectLayout)
};
}
