#include "battle_keys.h"

#include "engine/time/game_clock.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/user_interface.h"
#include "missions/screens/ui_element_tutorial.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "variable_joystick.h"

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

constexpr float KeyChange = .2f;  // seconds, at most, from one steering key to the next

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
}

void BattleKeys::OnCreated() {
    Hear(UserInterface::Get().keyboard.onPress, [this](Key key) { OnKey(key); });
}

void BattleKeys::OnKey(Key key) {
    const Key* found = std::ranges::find(abilityKeys, key);
    if (found == std::end(abilityKeys)) return;

    Ref<VariableJoystick> stick = GameController::Instance()->_joysticks[found - abilityKeys];
    if (!IsInReach(*stick)) return;
    if (stick->Locked()) return stick->GetNode().FindBelow<Button>()->Click();  // its lock says what opens it

    GameController::Instance()->PressByKey(*stick, key);
}

bool BattleKeys::IsSteering() const { return GameClock::Get().RealNow() < _steeredAt + KeyChange; }

void BattleKeys::OnFrame() {
    auto controls = GameController::Instance();
    Vec2 arrows = PressedArrows();
    bool steers = !controls->AimByKeys(arrows) && arrows != Vec2{} && IsInReach(*controls->_moveJoystick);
    _steering = steers ? arrows : Vec2{};
    if (steers) _steeredAt = GameClock::Get().RealNow();
}
}
