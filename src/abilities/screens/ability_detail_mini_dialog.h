// The detail panel of the ability page: what one ability does, its runes, and the key that raises it for ability
// stones. It is a part of that page, no dialog of the DialogManager.
#pragma once
#include "engine/ui/effect_view.h"
#include "ui/ability_slot.h"
#include "ui/button_currency.h"
#include "ui/slot_rune.h"

namespace Orvane {

class AbilityDetailMiniDialog : public Component {
public:
    void SetAbilityData(std::shared_ptr<Ability> ability);
    const std::shared_ptr<Ability>& BindedData() const { return _ability; }
    void UpdateView();

    void Open() { GetNode().SetActive(true); }
    void Close() { GetNode().SetActive(false); }
    bool IsOpen() const { return GetNode().IsSwitchedOn(); }

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void PopIn();
    void ShowTexts();
    std::string GetDesc(const std::string& damage) const;
    void ShowRunes();
    void ShowLevelUp();

    void OnClickLevelUp();
    void OnSlotRuneClicked(const SlotRune& runeSlot);

    std::shared_ptr<Ability> _ability;
    Tween _pop;
    Subscription _runesClosed;

    Ref<AbilitySlot> abilitySlot;
    Ref<Text> abilityName, desc, coolTime, unlockDesc;
    Ref<Node> _boosted;               // tells that a pick-up is in the numbers, which soon passes
    Ref<Node> lockRoot, levelUpRoot;  // one of them: how it opens, or its runes
    Ref<Node> rectOnMaxLevel, _goCardUpDesc;
    std::vector<Ref<SlotRune>> runeSlots;
    Ref<ButtonCurrency> buttonLevelUp;
    Ref<EffectView> FXAbilityLevelUp;
    Ref<UINotification> notificationUI;
    FIELDS(abilitySlot, abilityName, desc, coolTime, unlockDesc, _boosted, lockRoot, levelUpRoot, rectOnMaxLevel,
           _goCardUpDesc, runeSlots, buttonLevelUp, FXAbilityLevelUp, notificationUI)
};
}
