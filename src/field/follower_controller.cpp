#include "follower_controller.h"

#include "battle/fight.h"
#include "battle/role_entity.h"
#include "effects/camera_shake.h"
#include "engine/ui/graphics.h"

namespace Orvane {
TRAIT(FollowerController)

namespace {
constexpr float RushRise = .75f;    // world units, added in every frame
constexpr float LeanSpeed = .005f;  // share of the remaining way that a frame covers
constexpr float LongestLean = 3.5f;

bool IsRushing() { return Fight::Instance() && Fight::Instance()->_isRush; }

bool IsRebirthing() { return Fight::Instance() && Fight::Instance()->_isRebirthing; }

// The part of the picture that neither keys nor bars cover, from its middle, world units.
Rect FreeView(const Camera& camera) {
    constexpr float keys = 135, topBars = 370, bottomKeys = 400;  // canvas units from the window's edges
    const Rect& window = Utils::WindowOnCanvas();
    float scale = camera.Scale();
    return {(window.x + keys) / scale, (window.y + bottomKeys) / scale, (window.w - 2 * keys) / scale,
            (window.h - topBars - bottomKeys) / scale};
}

// What has no room shows its upper right end.
float Within(float low, float value, float high) { return std::max(low, std::min(value, high)); }
}

void FollowerController::OnCreated() {
    if (!_instance) _instance = this;
    _world = GetNode().FindAbove<World>();
    GetCamera().size = cameraSize;
}

void FollowerController::Init() {
    if (playerObject) _update = true;
}

void FollowerController::OnLateFrame() {
    Camera& camera = GetCamera();
    if (auto shake = CameraShake::Instance()) camera.shake = shake->offset;
    if (!_update || !playerObject) return;

    Vec2 hero = playerObject->WorldPosition() + aim;
    if (camera.position != hero)
        camera.position = Lerp(camera.position, hero + offSet, std::clamp(cameraTrackingSpeed, 0.f, 1.f));
    if (_notArea) return;

    Vec2 tracked = camera.position;
    if (IsRushing()) camera.position.y += RushRise;
    if (forceCorrectMode) camera.position = forceCorrectOffSet;
    Lean(hero, tracked);
}

void FollowerController::FaceEnemies() {
    constexpr float seconds = .4f;
    if (!playerObject) return;

    Vec2 hero = playerObject->WorldPosition() + aim;
    Vec2 between = hero + LeanThatShows(Fight::Hero(), (CorrectedCenter() + aim - hero) / 2);
    auto turn = [=, this, from = corrector](float share) { corrector = Lerp(from, between, share); };
    Animate(0.f, 1.f, seconds, turn).Ease(Ease::InOutSine).Of(*this);
}

void FollowerController::Lean(Vec2 hero, Vec2 tracked) {
    if (offsetCorrecterList.empty() || IsRushing() || IsRebirthing()) {
        corrector = hero;
        offSet = {};
        return;
    }

    corrector = Lerp(corrector, (tracked + CorrectedCenter() + aim) / 2, LeanSpeed);
    offSet = (corrector - hero).AtMost(LongestLean);
    KeepFightInView(hero);
}

// Most enemies may be elsewhere, and then the lean would take the fight under the keys. It turns back calmly for the
// one whom the hero fights, and at once for himself: he may walk faster than it turns.
void FollowerController::KeepFightInView(Vec2 hero) {
    constexpr float turnSpeed = .03f, longestTurn = .03f;  // share of the way, and world units, that a frame covers
    const RoleEntity* fighter = Fight::Hero();
    if (!fighter) return;

    Vec2 turn = (LeanThatShows(fighter->_target.Get(), offSet) - offSet) * turnSpeed;
    Vec2 lean = LeanThatShows(fighter, offSet + turn.AtMost(longestTurn));
    if (lean != offSet) corrector = hero + lean;
}

// The nearest one at which the unit stands in the free part of the picture, with room for whoever strikes it.
Vec2 FollowerController::LeanThatShows(const Entity* unit, Vec2 lean) const {
    constexpr float room = 1.7f;  // world units at each side
    if (!unit || !unit->_hitColl) return lean;

    Vec2 feet = unit->GetPosition() - playerObject->WorldPosition() - aim;
    float halfWidth = unit->_hitColl->radius + room, height = unit->GetHpPosition().y - unit->GetPosition().y;
    Rect free = FreeView(GetCamera());
    return {Within(feet.x + halfWidth - free.Right(), lean.x, feet.x - halfWidth - free.x),
            Within(feet.y + height - free.Top(), lean.y, feet.y - free.y)};
}

// Only for what lies outside once the view leans towards him: a wide window needs less of it, or none.
void FollowerController::ShowToo(const Entity& boss) {
    constexpr float room = 2;  // world units beside him
    if (!playerObject) return;

    Vec2 way = boss.GetPosition() - playerObject->WorldPosition() - aim;
    Vec2 feet = way - (way / 2).AtMost(LongestLean);
    float halfWidth = Utils::WindowOnCanvas().w / 2 / GetCamera().Scale();
    float height = boss.GetHpPosition().y - boss.GetPosition().y;
    Rect free = FreeView(GetCamera());
    WidenTo(_widened * std::max({(std::abs(feet.x) + boss._hitColl->radius + room) / halfWidth,
                                 (feet.y + height) / free.Top(), feet.y / free.y}));
}

// The player may zoom meanwhile: only the factor is the follower's own.
void FollowerController::WidenTo(float factor) {
    constexpr float seconds = .9f;
    auto widen = [this](float now) { GetCamera().size *= now / std::exchange(_widened, now); };
    _widening.Kill();
    _widening = Animate(_widened, std::max(factor, 1.f), seconds, widen).Ease(Ease::InOutSine).Of(*this);
}

Vec2 FollowerController::CorrectedCenter() const {
    Vec2 sum;
    int count = 0;
    for (const Ref<Node>& enemy : offsetCorrecterList) {
        if (!enemy) continue;
        sum += enemy->WorldPosition();
        ++count;
    }
    return count > 0 ? sum / float(count) : Vec2{};
}

const Rect& Utils::WindowOnCanvas() {
    Graphics& graphics = Graphics::Get();
    return graphics.HasScreen() ? graphics.GetScreen().Visible() : Screen::Canvas;
}

bool Utils::CheckObjectIsInCamera(const Node& object) { return WindowOnCanvas().Holds(PlaceOnScreen(object)); }
}
