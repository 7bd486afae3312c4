#include "arrow_shooter.h"

#include "battle/emissive.h"
#include "battle/fight.h"
#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "core/angles.h"
#include "engine/game_loop.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(ArrowShooter)

void ArrowShooter::OnEnabled() {
    constexpr float GrowSeconds = .25f;
    Random& random = GameLoop::Get().random;
    degree = float(random.Range(0, 360));

    auto tilt = float(random.Range(-78, -38));  // away from the viewer, which only makes it look flatter
    root->SetScale({1, std::cos(tilt / DegreesPerRadian)});

    Tweens::Get().KillAllOf(GetNode());
    GetNode().SetScale(0);
    ScaleTo(GetNode(), 1, GrowSeconds).Ease(Ease::OutCirc);
    enabled.Start([this] { return WarmUp(); });
}

void ArrowShooter::OnDisabled() {
    for (auto& circle : circles)
        if (circle) circle->SetActive(false);
    shoot = false;
    Release();
}

Routine ArrowShooter::WarmUp() {
    constexpr float CircleSeconds = .1f, LastCircleSeconds = .2f;
    for (size_t i = 0; i < circles.size(); ++i) {
        co_await Seconds(i + 1 == circles.size() ? LastCircleSeconds : CircleSeconds);
        circles[i]->SetActive(true);
    }
    shoot = true;
}

void ArrowShooter::OnFrame() {
    constexpr float DegreesAFrame = 3, Bob = .35f, ArrowSeconds = .0333f;
    degree = std::fmod(degree + DegreesAFrame, 360.f);
    root->SetPosition({0, std::sin(degree / DegreesPerRadian) * Bob});

    Entity* hero = Fight::Hero();
    if (!hero) return;
    Claim(*hero);
    if (!target || !shoot) return;

    Aim();
    frame += GameClock::Get().Delta();
    if (frame <= ArrowSeconds) return;
    frame = 0;
    CreateArrow(*hero);
}

void ArrowShooter::Claim(const Entity& hero) {
    if (target && !target->IsDeath()) return;
    Release();

    Entity* drawn = ORVEntity::Instance()->GetRandomTarget(hero);
    if (!drawn || std::ranges::count(targetList, drawn)) return;
    target = *drawn;
    targetList.push_back(target);
}

void ArrowShooter::Release() {
    std::erase_if(targetList, [this](const Lease<Entity>& claimed) { return !claimed || claimed == target; });
    target = nullptr;
}

// Its lower side is the one that shoots.
void ArrowShooter::Aim() {
    constexpr float ShareAFrame = .18f;
    Node& bow = GetNode();
    float wanted = Utils::GetZangleFromTwoPosition(target->GetPosition(), bow.WorldPosition());
    bow.SetRotation(bow.Rotation() + std::remainder(wanted - bow.Rotation(), 360.f) * ShareAFrame);
}

// Each arrow is drawn back a little before it flies.
void ArrowShooter::CreateArrow(Entity& hero) {
    constexpr float Scatter = .45f, Astray = .5f, Speed = 90;
    auto* arrow = ORVObjectPool::Instance()->PopComponentFromPool<Emissive>("FXAbilityArcher2_1");
    if (!arrow) return;

    Random& random = GameLoop::Get().random;
    arrow->GetNode().SetWorldPosition(GetNode().WorldPosition() + random.InCircle(Scatter));
    arrow->Init(hero, *target);
    arrow->GetNode().SetRotation(GetNode().Rotation() + 180 + random.Range(-Astray, Astray));

    arrow->_speed = 0;
    Animate(0.f, Speed, random.Range(.15f, .32f), [arrow](float speed) { arrow->_speed = speed; })
        .Ease(Ease::InBack)
        .Of(*arrow);
}
}
