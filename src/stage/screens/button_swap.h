// The face of the swap key: the weapon in hand and the other one, and a cheer when a proficiency rises.
#pragma once
#include "button_element_swap.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class ButtonSwap : public Component {
public:
    void SetButtons();
    void OnLevelUp();

protected:
    void OnStarted() override;

private:
    void OnFrame() override;
    void OnGameInitialized();
    Task<> OnEquipInfoChanged();

    std::vector<Ref<ButtonElementSwap>> swapButtonElements;  // in hand; the other, or the only one
    std::vector<Ref<Node>> hideOnSoleWeapon;
    Ref<EffectView> FXLevelup;
    Ref<Text> textLevelUp;
    FIELDS(swapButtonElements, hideOnSoleWeapon, FXLevelup, textLevelUp)
};
}
