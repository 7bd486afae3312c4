// The stick of an ability button, and the one that steers the hero: it appears where the finger lands. As a button it
// carries its ability's icon, the ring of the weapon class and the cooldown.
#pragma once
#include "abilities/ability_type.h"
#include "core/weapon_class.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "joystick.h"

namespace Orvane {

enum class JoystickType { Fixed, Floating, Dynamic };  // a dynamic one is dragged along beyond its threshold

class VariableJoystick : public Joystick {
public:
    void ChangeAbilityType(eAbilityType abilityType, eWeaponClass weaponClass);
    void RefreshCoolTime(float coolTime, float maxCoolTime);
    void SetMode(JoystickType type);
    void CloseUI();  // hidden and at rest until its next press

    void OnPress(Vec2 at) override;
    void OnRelease(Vec2 at) override;

    Event<> CallBackOnPointerDown;
    Event<> CallBackOnPointerUp;  // while it is still deflected
    eAbilityType _abilityType{};  // never a card twin

protected:
    void OnCreated() override;
    void HandleInput(float magnitude, Vec2 normalised, Vec2 radius) override;

private:
    void ShowBackground(bool isShown);
    void ShowSeconds(int seconds);

    JoystickType joystickType = JoystickType::Floating;
    float moveThreshold = 1;
    Vec2 fixedPosition;
    int _shownSeconds = 0;

    // The move stick has none of these.
    Optional<Image> _imgAbility, _imgCool;
    Optional<Image> _ring, _ringGroove;  // the ring grows along its groove while the ability cools down
    Optional<Text> _txtCool;
    Optional<Node> _goEnhanceAbilityIcon;  // the mark of a card twin
    FIELDS_OF(Joystick, joystickType, moveThreshold, _imgAbility, _imgCool, _ring, _ringGroove, _txtCool,
              _goEnhanceAbilityIcon)
};
}
