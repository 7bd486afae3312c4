#include "easy_zoom.h"

#include "field/follower_controller.h"
#include "stage/game_controller.h"

namespace Orvane {
TRAIT(EasyZoom)

void EasyZoom::OnScroll(float lines) { Zoom(lines * _wheelLine); }

void EasyZoom::OnStep() {
    std::vector<Vec2> fingers = Touches::Get().Places();
    if (fingers.size() != 2) return distance.reset();

    float now = Distance(fingers[0], fingers[1]);
    if (distance) Zoom(now - *distance);
    distance = now;
}

void EasyZoom::Zoom(float delta) {
    if (GameController::Instance()->IsAbilityUse()) return;

    FollowerController& follower = *FollowerController::Instance();
    follower.SetUsualSize(std::max(std::min(follower.UsualSize() - delta * Speed, _camMaxSize), _camMinSize));
}
}
