// An ability from its press to its cast, and the presses that wait for their turn.
#include "abilities/ability_range.h"
#include "engine/ui/canvas.h"
#include "engine/ui/user_interface.h"
#include "game_controller.h"
#include "orv_game.h"
#include "screens/variable_joystick.h"
#include "stats/cc_type.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
// Seconds from a press: a tap is over before anything shows.
constexpr float IndicatorDelay = .051f, SlowMotionDelay = .1f;
constexpr float AimingSpeed = .1f;
constexpr float TapSeconds = .2f;    // of a key: held longer it aims
constexpr float AimSpeed = 2.5f;     // radii of the stick a second
constexpr float TutorialTilt = -10;  // degrees: the first fight takes no aim that is quite level
constexpr float LongestWait = 1.5f;  // seconds of a press: later it would come as a surprise

bool IsDown(Key key) { return UserInterface::Get().keyboard.IsDown(key); }

bool IsTutorialStage() { return ORVGame::StageType() == eStageType::Tutorial; }

// The first fight takes only a dash through the monsters on the right, who do not stand level with the hero. Of any
// other aim this gives the text that tells how to better it.
std::optional<std::string> FaultOfTutorialAim(Vec2 direction) {
    constexpr Vec2 Right{1, 0};
    constexpr float LeastDegrees = 4, MostDegrees = 16;
    auto isWithin = [&](float least, float most) {
        return AbilityEntity::CheckDirection(Right, least, most, direction);
    };
    if (direction == Vec2{}) return "tutorial_aim_pull";
    if (isWithin(LeastDegrees, MostDegrees)) return {};
    if (!isWithin(0, 90)) return "tutorial_aim_right";
    return isWithin(MostDegrees, 90) && direction.y < 0 ? "tutorial_aim_flatter" : "tutorial_aim_lower";
}

Vec2 AimOfPointer(const AbilityRange& range) {
    Vec2 pointer = CanvasOf(range.GetNode())->View().Inverse() * Touches::Get().pointer;
    return (pointer - range.GetNode().WorldPosition()) / range.Reach();
}
}

// --- From a press to a cast

bool GameController::IsStickHeld() const { return _curStick && !_isCharge; }

bool GameController::IsAiming() const { return IsStickHeld() || _earlyStick || !_waiting.empty(); }

// The opening locks him on purpose, and lets him cast all the same.
bool GameController::IsHeroBusy() const { return ORVGame::Hero()->_updateLock && !IsTutorialStage(); }

// He casts, say, or auto battle draws the bow or waits for monsters.
bool GameController::IsPressTooSoon() const {
    return IsHeroBusy() || _isCharge || (_auto && !ORVGame::Hero()->_target);
}

bool GameController::IsAbilityUse() const { return _curStick && _preesTime >= IndicatorDelay; }

AbilityRange* GameController::RangeOf(const VariableJoystick& stick) const {
    return _curStick.Get() == &stick && !_isCharge ? _abilityRange.Get() : nullptr;
}

void GameController::CallBackOnPointerDown(VariableJoystick& stick, bool isAuto) {
    bool isFighting = IsTutorialStage() || ORVGame::IsPlaying();
    if (!isFighting || !stick.IsActive()) return stick.CloseUI();
    if (IsPressTooSoon()) {
        if (isAuto) return;
        auto before = std::exchange(_earlyStick, stick);
        if (before && before != &stick) before->CloseUI();
        return Forget(stick);  // this press takes the place of the last one
    }

    eAbilityReturnType answer = _abilityEntity->AbilityCheck(stick._abilityType, _auto);
    if (answer == eAbilityReturnType::Cancel) return EndPress(stick);

    if (_curStick.Get() != &stick) EndPress();
    ClearAbilityRange();
    _curStick = stick;
    _preesTime = 0;
    _abilityRange = AbilityRange::CreateAbilityRange(stick._abilityType);

    if (answer == eAbilityReturnType::Use) Cast(stick, isAuto);
}

// Only the finger that aims casts: another one may still lie on a button whose press is long over.
void GameController::CallBackOnPointerUp(VariableJoystick& stick, bool isAuto) {
    if (_curStick.Get() == &stick && !_isCharge) return Cast(stick, isAuto);

    if (isAuto || _earlyStick != &stick) return;
    _earlyStick = nullptr;
    Wait(stick);
}

void GameController::Cast(VariableJoystick& stick, bool isAuto) {
    auto* hero = ORVGame::Hero();
    bool isAble = _abilityRange && stick.IsActive() && !hero->IsDeath() && !hero->Has(eCCType::Stun);
    std::optional<AbilityAim> aim;
    if (isAble) {
        _abilityRange->OnRefresh(stick.Direction(), _preesTime, _isCharge);  // a tap may be over before the first
        aim = _abilityRange->Aim(stick.Direction());
    }

    // First, so that a cast which fails leaves no slow motion behind.
    EndPress(stick);
    if (!aim) return;

    if (auto fault = IsTutorialStage() ? FaultOfTutorialAim(aim->Direction) : std::nullopt)
        return GameUIController::ShowAlertText(ToLocalizedString("tutorial_txt_2", ToLocalizedString(*fault)));
    if (!IsTutorialStage() && !ORVGame::IsPlaying()) return;
    bool hasMissed = _abilityEntity->OnAbility(eInputType::Up, *aim) == eAbilityReturnType::Cancel;
    if (hasMissed && !isAuto) Wait(stick, *aim);
}

void GameController::UpdateAim() {
    if (_earlyStick && !_curStick && !IsPressTooSoon() && !IsOneDue())
        CallBackOnPointerDown(*std::exchange(_earlyStick, nullptr), /*isAuto=*/false);
    if (!_curStick || !_abilityRange) return;

    _preesTime += GameClock::Get().Delta();
    Vec2 direction = _curStick->Direction();
    if (IsAbilityUse()) _abilityRange->OnRefresh(direction, _preesTime, _isCharge);

    if (_isCharge && _abilityRange->_value1 >= 1) {
        _isCharge = false;
        return Cast(*_curStick, /*isAuto=*/true);
    }

    bool isAimed = _preesTime >= SlowMotionDelay && direction != Vec2{} &&
                   _abilityRange->_abilityRangeType != eAbilityRangeType::Charge;
    if (isAimed && !_aiming && !ORVGame::Hero()->IsJoystickMove())
        _aiming = GameClock::Get().scale.Ask(TimePriority::Aiming, AimingSpeed);
}

void GameController::ClearInput() {
    _held.reset();
    _waiting.clear();
    if (auto stick = std::exchange(_earlyStick, nullptr)) stick->CloseUI();
    EndPress();
}

void GameController::EndPress() {
    _aiming.LetGo();
    _isCharge = false;
    ClearAbilityRange();
    if (auto stick = std::exchange(_curStick, nullptr)) stick->CloseUI();
}

void GameController::EndPress(VariableJoystick& stick) {
    EndPress();
    stick.CloseUI();

    auto slot = std::ranges::find(_joysticks, &stick, &Ref<VariableJoystick>::Get) - _joysticks.begin();
    _FXAbilityUnlock[slot]->SetActive(false);
}

void GameController::ClearAbilityRange() {
    if (auto range = std::exchange(_abilityRange, nullptr)) range->RemoveObject();
}

// --- What waits for its turn

void GameController::PressByKey(VariableJoystick& stick, Key key) {
    bool isKnown = (_held && _held->key == key) || std::ranges::count(_waiting, key, &Press::key);
    if (!isKnown) _waiting.push_back({.stick = stick, .key = key});
}

void GameController::Wait(VariableJoystick& stick, std::optional<AbilityAim> missed) {
    Forget(stick);
    _waiting.push_back({.stick = stick, .aim = stick.Direction(), .missed = missed});
}

void GameController::Forget(const VariableJoystick& stick) {
    std::erase_if(_waiting, [&](const Press& press) { return press.stick == &stick; });
}

bool GameController::IsNext(const VariableJoystick& stick) const {
    auto isItsOwn = [&](const Press& press) { return press.stick == &stick; };
    return _earlyStick == &stick || std::ranges::any_of(_waiting, isItsOwn);
}

// What has been let go already breaks off no aim.
bool GameController::IsDue(const Press& press) const {
    bool isInReach = !press.missed || _abilityEntity->IsTargetNear(*press.missed);
    return !IsPressTooSoon() && isInReach && (press.key != Key::None || !IsStickHeld());
}

bool GameController::IsOneDue() const {
    return std::ranges::any_of(_waiting, [this](const Press& press) { return IsDue(press); });
}

void GameController::UpdatePresses() {
    bool isCasting = IsHeroBusy() && ORVGame::IsPlaying() && !ORVGame::Hero()->Has(eCCType::Stun);
    for (Press& press : _waiting)
        if (!isCasting && !IsDown(press.key)) press.seconds += GameClock::Get().RealDelta();
    std::erase_if(_waiting, [](const Press& press) { return press.seconds > LongestWait; });

    PressNext();
    if (_held && !IsDown(_held->key)) LetGoOfKey();
}

void GameController::PressNext() {
    auto next = std::ranges::find_if(_waiting, [this](const Press& press) { return IsDue(press); });
    if (next == _waiting.end()) return;
    if (_held) return LetGoOfKey();  // a hand that rolls over the keys casts one after the other

    Press press = *next;
    _waiting.erase(next);
    _held = {.stick = press.stick, .key = press.key};
    Node& button = press.stick->GetNode();
    Touches::Get().selected = &button;
    press.stick->OnPress(AreaOnScreen(button).Centre());
    if (press.aim) press.stick->Deflect(*press.aim);
}

void GameController::LetGoOfKey() {
    if (auto held = std::exchange(_held, std::nullopt)) held->stick->OnRelease({});
}

bool GameController::AimByKeys(Vec2 way) {
    if (!_held) return false;
    _held->seconds += GameClock::Get().RealDelta();
    AbilityRange* range = RangeOf(*_held->stick);
    if (_held->seconds < TapSeconds || !range) return false;

    std::optional<Vec2>& aim = _held->aim;
    if (way != Vec2{}) {
        if (IsTutorialStage()) way = way.Rotated(TutorialTilt);
        aim = aim.value_or(Vec2{}) + way * AimSpeed * GameClock::Get().RealDelta();
        if (aim->Length() > 1) aim = aim->Normalized();
    }
    if (aim)
        _held->stick->Deflect(*aim);
    else if (UserInterface::Get().hasPointer)  // else it stays as the mouse has left it
        _held->stick->Deflect(AimOfPointer(*range));
    return true;
}
}
