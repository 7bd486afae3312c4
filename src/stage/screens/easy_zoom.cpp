#include "easy_zoom.h"

#include "battle/fight.h"
#include "engine/stores/data_folder.h"
#include "field/follower_controller.h"
#include "stage/game_controller.h"

namespace Orvane {
TRAIT(EasyZoom)

namespace {
constexpr const char* sizeKey = "battle_view";
}

void EasyZoom::OnStarted() {
    if (FileStore().Has(sizeKey)) SetSize(FileStore().GetDouble(sizeKey));
}

void EasyZoom::OnScroll(float lines) { Zoom(lines * _wheelLine); }

void EasyZoom::OnStep() {
    std::vector<Vec2> fingers = Touches::Get().Places();
    if (fingers.size() != 2) return distance.reset();

    float now = Distance(fingers[0], fingers[1]);
    if (distance) Zoom(now - *distance);
    distance = now;
}

void EasyZoom::Zoom(float delta) {
    // A rush has a view of its own, and gives back the one before it.
    if (GameController::Instance()->IsAbilityUse() || Fight::IsHeroAway()) return;

    SetSize(FollowerController::Instance()->UsualSize() - delta * Speed);
    FileStore().SetDouble(sizeKey, FollowerController::Instance()->UsualSize());
}

// In this order a size that is no number becomes one.
void EasyZoom::SetSize(double size) {
    size = std::max<double>(_camMinSize, std::min<double>(_camMaxSize, size));
    FollowerController::Instance()->SetUsualSize(float(size));
}
}
