// The ability page of the hero's dialog: a box for each weapon class, the worn ones first. Above them it shows the
// ability that was tapped, or what a class's proficiency brings.
#pragma once
#include "ability_detail_mini_dialog.h"
#include "ability_set_box_ui.h"
#include "engine/ui/scroll_area.h"
#include "ui_proficiency_desc.h"

namespace Orvane {

class Navigation;

class AbilitySettings : public Component, public Touchable {
public:
    void UpdateView();
    void SetScroll(eWeaponClass weaponClass);         // to its box
    Navigation* GetAbilitySlot(int abilityId) const;  // null while no slot shows it
    bool ClosePanel();  // the one above the boxes, which has no key of its own. False: none is shown

    void OnPressedInside(Vec2 at) override;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnSlotClicked(AbilitySlot& slot);
    void OnClickInfo(eWeaponClass weaponClass);
    void InitProficiencyInfoRect(eWeaponClass weaponClass);
    void CloseInfoRect() { infoRect->SetActive(false); }
    void CloseMiniDialog();
    void MarkShownAbility();

    void OnClickReset();
    void Reset();

    std::vector<Ref<UIProficiencyDesc>> proficiencyDescUIs;
    Ref<Node> infoRect;
    Ref<Text> infoBoxTitle;
    std::vector<Ref<AbilitySetBoxUI>> abilityBoxes;
    Ref<ScrollView> _scroll;
    Ref<AbilityDetailMiniDialog> miniDialog;
    Ref<Button> _reset;
    FIELDS(proficiencyDescUIs, infoRect, infoBoxTitle, abilityBoxes, _scroll, miniDialog, _reset)
};
}
