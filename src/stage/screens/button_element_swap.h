// One of the two weapons at the swap key: the icon of its class, and its proficiency as a level and a ring that fills.
#pragma once
#include "core/weapon_class.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

struct WeaponProficiency;

class ButtonElementSwap : public Component {
public:
    void SetWeapon(eWeaponClass weaponClass);  // with None it stays as it is, and is refreshed no more
    void UpdateUI();

    eWeaponClass BindedWeaponClass = eWeaponClass::None;

private:
    void UpdateWeaponProficencyGauge();

    std::shared_ptr<WeaponProficiency> Proficiency;
    std::optional<int> _shownLevel;

    Ref<Image> gaugeCircleImage, iconImage;
    Ref<Text> weaponLevel;
    FIELDS(gaugeCircleImage, iconImage, weaponLevel)
};
}
