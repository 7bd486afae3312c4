#include "variable_joystick.h"

#include "analytics/button_log.h"
#include "data/save/abilities/card_abilities.h"
#include "engine/ui/canvas.h"
#include "stage/game_controller.h"
#include "ui/ability_slot.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(VariableJoystick)

namespace {
constexpr Color GrooveShade = Color::Hex(0x8C7A90);
constexpr float ReadyScale = 1.35f, ReadySeconds = .3f;  // of the icon's hop at the end of its cooldown
}

void VariableJoystick::OnCreated() {
    Joystick::OnCreated();
    moveThreshold = std::abs(moveThreshold);
    fixedPosition = background->Position();
    SetMode(joystickType);
}

// --- The stick

void VariableJoystick::SetMode(JoystickType type) {
    joystickType = type;
    background->SetPosition(fixedPosition);
    ShowBackground(type == JoystickType::Fixed);
}

void VariableJoystick::OnPress(Vec2 at) {
    if (Locked()) return;

    PutAt(*background, at);
    ShowBackground(true);
    Joystick::OnPress(at);

    CallBackOnPointerDown.Raise();
    GameEventDataContainer::LogButtonInteractionDetail("use_ability", "main_ui", "ability");
}

void VariableJoystick::OnRelease(Vec2) {
    if (!Locked()) CallBackOnPointerUp.Raise();

    if (joystickType != JoystickType::Fixed) ShowBackground(false);
    Rest();
}

void VariableJoystick::HandleInput(float magnitude, Vec2 normalised, Vec2 radius) {
    if (joystickType == JoystickType::Dynamic && magnitude > moveThreshold)
        background->SetPosition(background->Position() + normalised * (magnitude - moveThreshold) * radius);
    Joystick::HandleInput(magnitude, normalised, radius);
}

void VariableJoystick::CloseUI() {
    ShowBackground(false);
    Rest();
}

void VariableJoystick::ShowBackground(bool isShown) {
    if (isShown == background->IsSwitchedOn()) return;

    background->SetActive(isShown);
    Canvas* canvas = CanvasOf(GetNode());  // it reaches over the buttons beside its own
    if (canvas) isShown ? canvas->Raise(*background) : canvas->Lower(*background);
}

// --- The button

void VariableJoystick::ChangeAbilityType(eAbilityType abilityType, eWeaponClass weaponClass) {
    _imgAbility->SetPicture(AbilitySlot::IconOf(int(abilityType)));
    _goEnhanceAbilityIcon->SetActive(HasCardTwin(int(abilityType)));

    _ring->color = GameResourceController::GetSkillRingColor(int(weaponClass));
    _ringGroove->color = _ring->color * GrooveShade;
    _abilityType = abilityType;
}

void VariableJoystick::RefreshCoolTime(float coolTime, float maxCoolTime) {
    bool isCooling = coolTime > 0;
    float share = isCooling ? coolTime / maxCoolTime : 0;

    auto controls = GameController::Instance();
    bool isDark = controls->IsHeroBusy() && !controls->IsNext(*this);  // a press lights it up: it comes next
    _imgCool->SetFill(!isCooling && isDark ? 1 : share);
    _ring->SetFill(Locked() ? 0 : 1 - share);
    ShowSeconds(isCooling ? int(coolTime) + 1 : 0);
}

void VariableJoystick::ShowSeconds(int seconds) {
    if (std::exchange(_shownSeconds, seconds) == seconds) return;

    _txtCool->GetNode().SetActive(seconds > 0);
    if (seconds > 0) return _txtCool->Set(std::to_string(seconds));

    Node& icon = _imgAbility->GetNode();
    SpringFrom(icon, ReadyScale, ReadySeconds);
}
}
