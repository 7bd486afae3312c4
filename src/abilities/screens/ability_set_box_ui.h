// The box of one weapon class on the ability page: its proficiency, which grows while the battle goes on, and its four
// abilities.
#pragma once
#include "engine/ui/gauge.h"
#include "stage/screens/button_element_swap.h"
#include "ui/ability_slot.h"

namespace Orvane {

class AbilitySetBoxUI : public Component {
public:
    void UpdateBox(eWeaponClass weaponClass);
    void Mark(const std::shared_ptr<Ability>& shown);  // frames its slot, if it is one of these four

    eWeaponClass BindedWeaponClass() const { return bindedWeaponClass; }
    const std::vector<Ref<AbilitySlot>>& Slots() const { return abilitySlots; }
    Event<eWeaponClass> onEventShowInfo;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void ShowProgress();

    eWeaponClass bindedWeaponClass = eWeaponClass::None;
    std::shared_ptr<WeaponProficiency> _proficiency;
    int _shownLevel = 0;
    bool _isAtMaximum = false;

    Ref<Gauge> WeaponProficiencySlider;
    Ref<Text> weaponText, weaponProficiencyBonus, weaponProficiencyLevel;
    std::vector<Ref<Node>> equipIndexIcon;  // the marks of the first and the second hand
    std::vector<Ref<AbilitySlot>> abilitySlots;
    std::vector<Ref<Node>> _frames;
    Ref<ButtonElementSwap> swapElement;
    Ref<Button> _info;
    FIELDS(WeaponProficiencySlider, weaponText, weaponProficiencyBonus, weaponProficiencyLevel, equipIndexIcon,
           abilitySlots, _frames, swapElement, _info)
};
}
