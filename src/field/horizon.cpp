#include "horizon.h"

#include "battle/fight.h"
#include "engine/time/game_clock.h"
#include "follower_controller.h"
#include "island.h"

namespace Orvane {
COMPONENT(Horizon)

namespace {
constexpr float Depth = .205f;  // of the bank below the picture's top, as a share of its height
constexpr float SkyHeight = 8;  // world units that are seen above the bank
constexpr float SkyFoot = .3f;  // above the bank's middle, where it is still dense
constexpr float FadeSeconds = .6f;

// Heights of the camera. They lie apart, so that a fight on the line does not make the clouds come and go.
constexpr float ClearsAbove = 5.5f, ReturnsBelow = 4;
}

void Horizon::OnEnabled() {
    _isWanted = true;
    _alpha = 1;
}

void Horizon::OnFrame() {
    auto follower = FollowerController::Instance();
    if (!follower) return;

    Vec2 camera = follower->GetCamera().position;
    bool isOverIsland = std::abs(camera.x) < Island::Field.Right() + 2 * Island::Margin;
    _isWanted = isOverIsland && camera.y < (_isWanted ? ClearsAbove : ReturnsBelow);

    float step = GameClock::Get().RealDelta() / FadeSeconds;
    _alpha = std::clamp(_alpha + (_isWanted ? step : -step), 0.f, 1.f);
}

void Horizon::OnDraw(Painter& painter) {
    if (_alpha == 0) return;

    Rect view = ViewOf(painter);
    float height = view.h * Depth;
    float scale = height / SkyHeight;
    Vec2 bank{view.Centre().x, view.Top() - height};
    painter.now.place = painter.now.place * Affine::Of(bank, 0, {scale, scale}) * Affine::Of({-bank.x, -around.y});

    if (auto fight = Fight::Instance()) painter.now.tint = painter.now.tint * fight->Shade();

    if (_alpha < 1) painter.BeginGroup();
    DrawDistance(painter);
    Paint(painter);
    if (_alpha < 1) painter.EndGroup(_alpha);
}

void Horizon::DrawDistance(Painter& painter) {
    auto kept = painter.Keep();
    Rect view = ViewOf(painter);
    painter.ClipTo({view.x, around.y + SkyFoot, view.w, view.h});

    for (Node* part : GetNode().Parent()->Children()) {
        if (part->Find<Island>()) return;
        part->DrawTree(painter, /*sortedApart=*/true);
    }
}
}
