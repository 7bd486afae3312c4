// One slot of a card preset: locked, empty, or with its card. The inventory answers its presses.
#pragma once
#include "data/save/cards/monster_card_data_set.h"
#include "freak_card_part.h"

namespace Orvane {

class FreakCardSlotUI : public Button {
public:
    enum class State { Locked, Unlocked, Equipped };

    void UpdateView(int slotIndex, int presetId);
    State GetState() const { return state; }
    const std::shared_ptr<MonsterCard>& EquippedMonster() const { return cell->Data(); }

    void ShowArrow(bool shown);  // a card may be put here
    void Celebrate();            // it has got a card, or was bought

    Optional<Button> purchaseButton;

private:
    State state = State::Locked;

    std::vector<Ref<Node>> stateGroup;  // by state
    Ref<FreakCardPart> cell;
    Ref<Text> unlockConditionText;
    Optional<Text> priceText;
    Ref<Node> leaderIcon, _arrow;
    Ref<EffectView> _shine;
    FIELDS_OF(Button, purchaseButton, stateGroup, cell, unlockConditionText, priceText, leaderIcon, _arrow, _shine)
};
}
