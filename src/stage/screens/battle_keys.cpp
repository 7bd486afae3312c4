#include "battle_keys.h"

#include "abilities/ability_range.h"
#include "engine/time/game_clock.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/user_interface.h"
#include "missions/screens/ui_element_tutorial.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(BattleKeys)

namespace {
constexpr Key abilityKeys[] = {Key::N1, Key::N2, Key::N3, Key::N4};

struct Arrow {
    Key letter, arrow;
    Vec2 direction;
};

constexpr Arrow steeringKeys[] = {{Key::W, Key::Up, {0, 1}},
                                  {Key::A, Key::Left, {-1, 0}},
                                  {Key::S, Key::Down, {0, -1}},
                                  {Key::D, Key::Right, {1, 0}}};

constexpr float TapSeconds = .2f;
constexpr float LongestWait = 1.5f;  // seconds, without those of his own casts
constexpr float KeyChange = .2f;     // seconds, at most, from one steering key to the next
constexpr float AimSpeed = 2.5f;     // radii of the stick a second
constexpr float TutorialTilt = -10;  // degrees: the first fight takes no aim that is quite level

const Keyboard& Keys() { return UserInterface::Get().keyboard; }

Vec2 PressedArrows() {
    Vec2 sum;
    for (const Arrow& key : steeringKeys)
        if (Keys().IsDown(key.letter) || Keys().IsDown(key.arrow)) sum += key.direction;
    return sum.Normalized();
}

// A key does nothing that a finger could not do now.
bool IsInReach(const Component& stick) {
    const Touches& touches = Touches::Get();
    bool isCovered = touches.isLocked || UIElementTutorial::IsTalking() || ORVGame::IsHeroAway() ||
                     DialogManager::IsAnyOpened() || GameUIController::IsSafeMode();
    bool isInFocus = !touches.focus || stick.GetNode().IsIn(*touches.focus);
    return stick.IsActive() && CanvasOf(stick.GetNode())->isDrawn && !isCovered && isInFocus;
}

Vec2 AimOfPointer(const AbilityRange& range) {
    Vec2 pointer = CanvasOf(range.GetNode())->View().Inverse() * Touches::Get().pointer;
    return (pointer - range.GetNode().WorldPosition()) / range.Reach();
}
}

void BattleKeys::OnCreated() {
    Hear(UserInterface::Get().keyboard.onPress, [this](Key key) { OnKey(key); });
}

void BattleKeys::OnKey(Key key) {
    const Key* found = std::ranges::find(abilityKeys, key);
    if (found == std::end(abilityKeys) || (_held && _held->key == key)) return;

    Ref<VariableJoystick> stick = GameController::Instance()->_joysticks[found - abilityKeys];
    if (!IsInReach(*stick)) return;
    if (stick->Locked()) return stick->GetNode().FindBelow<Button>()->Click();  // its lock says what opens it

    if (!std::ranges::count(_next, key, &Held::key)) _next.push_back({key, stick});
}

bool BattleKeys::IsSteering() const { return GameClock::Get().RealNow() < _steeredAt + KeyChange; }

void BattleKeys::Wait(VariableJoystick& stick, std::optional<AbilityAim> missed) {
    Forget(stick);
    _next.push_back({.key = Key::None, .stick = stick, .aim = stick.Direction(), .missed = missed});
}

bool BattleKeys::IsWaiting(const VariableJoystick& stick) const {
    return std::ranges::any_of(_next, [&](const Held& next) { return next.stick == &stick; });
}

// What has been let go already breaks off no aim.
bool BattleKeys::IsDue(const Held& next) {
    auto controls = GameController::Instance();
    return controls->IsFreeFor(next.missed) && (next.key != Key::None || !controls->IsStickHeld());
}

bool BattleKeys::IsOneDue() const { return std::ranges::any_of(_next, IsDue); }

void BattleKeys::PressNext() {
    bool isCasting = GameController::Instance()->IsHeroCasting();
    for (Held& next : _next)
        if (!isCasting && !Keys().IsDown(next.key)) next.seconds += GameClock::Get().RealDelta();
    std::erase_if(_next, [](const Held& next) { return next.seconds > LongestWait; });  // it would come as a surprise

    auto next = std::ranges::find_if(_next, IsDue);
    if (next == _next.end()) return;
    if (_held) return LetGo();  // a hand that rolls over the keys casts one after the other

    std::optional<Vec2> aim = next->aim;
    _held = Held{next->key, next->stick};
    _next.erase(next);
    Node& button = _held->stick->GetNode();
    Touches::Get().selected = &button;
    _held->stick->OnPress(AreaOnScreen(button).Centre());
    if (_held && aim) _held->stick->Deflect(*aim);
}

void BattleKeys::OnFrame() {
    PressNext();
    if (_held && !Keys().IsDown(_held->key)) LetGo();

    auto controls = GameController::Instance();
    Vec2 arrows = PressedArrows();
    _steering = {};
    if (_held) _held->seconds += GameClock::Get().RealDelta();

    if (_held && _held->seconds >= TapSeconds && controls->RangeOf(*_held->stick))
        Aim(arrows);
    else if (arrows != Vec2{} && IsInReach(*controls->_moveJoystick))
        _steering = arrows;
    if (_steering != Vec2{}) _steeredAt = GameClock::Get().RealNow();
}

void BattleKeys::Aim(Vec2 arrows) {
    std::optional<Vec2>& aim = _held->aim;
    if (arrows != Vec2{}) {
        if (ORVGame::StageType() == eStageType::Tutorial) arrows = arrows.Rotated(TutorialTilt);
        aim = aim.value_or(Vec2{}) + arrows * AimSpeed * GameClock::Get().RealDelta();
        if (aim->Length() > 1) aim = aim->Normalized();
    }
    if (aim)
        _held->stick->Deflect(*aim);
    else if (UserInterface::Get().hasPointer)  // else it stays as the mouse has left it
        _held->stick->Deflect(AimOfPointer(*GameController::Instance()->RangeOf(*_held->stick)));
}

void BattleKeys::Forget() {
    _held.reset();
    _next.clear();
}

void BattleKeys::Forget(const VariableJoystick& stick) {
    std::erase_if(_next, [&](const Held& next) { return next.stick == &stick; });
}

void BattleKeys::LetGo() {
    if (auto held = std::exchange(_held, std::nullopt)) held->stick->OnRelease({});
}
}
