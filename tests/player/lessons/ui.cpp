// The back key, and the idle screen: the player would rather watch the fight.
#include "player/player.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
bool IsAsleep(const Player&) { return GameUIController::IsSafeMode(); }

void Wake(Player& player) {
    constexpr Vec2 longWay{0, 800};
    player.Drag("SafeModeController/group/Backdrop", longWay);
    if (IsAsleep(player)) throw std::runtime_error("the idle screen stays");
}

void PressBack(Player& player) { player.Press(Key::Escape); }

const Taught ui({
    .detours = {{DialogType::DialogExit, PressBack}},
    .habits = {{"wakes the screen", Urge::AtOnce, 0, IsAsleep, Wake}},
});
}
}
