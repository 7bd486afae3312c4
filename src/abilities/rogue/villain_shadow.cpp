#include "villain_shadow.h"

#include "abilities/ability_bonuses.h"
#include "abilities/cast_effects.h"
#include "battle/costume.h"
#include "battle/orv_pool.h"
#include "core/angles.h"
#include "effects/fx_rolling_spear.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(VillainShadow)

namespace {
constexpr float TossSeconds = .1f;
}

void VillainShadow::Init(Entity& role, HitInfo hitInfo, int shadowCnt, int shadowAttackCnt) {
    constexpr float LingerSeconds = 1;
    _roleEntity = role;
    _hitInfo = std::move(hitInfo);
    _hitInfo._fontColor = RogueTwinColor;
    _hitInfo._knockBackValue = 0;

    GetNode().SetActive(true);
    for (size_t idx = 0; idx < _spineShadow.size(); ++idx) {
        _spineShadow[idx]->SetActive(false);
        if (int(idx) < shadowCnt) enabled.Start([&] { return RollingSpear(idx, shadowAttackCnt); });
    }
    After(float(shadowAttackCnt) * TossSeconds + LingerSeconds, [this] { ORVPool::PushToPool(GetNode()); }).Of(*this);
}

Routine VillainShadow::RollingSpear(size_t idx, int atkCnt) {
    constexpr float TurnSeconds = .12f, FadeSeconds = .25f;
    co_await Seconds(float(idx) * TurnSeconds);

    Node& shadow = *_spineShadow[idx];
    shadow.SetActive(true);
    shadow.SetRotation(-GetNode().Rotation());
    ShowAt(shadow.WorldPosition(), "FXSmoke");

    PuppetView& figure = *shadow.FindBelow<PuppetView>();
    Utils::SetSkin(eWeaponClass::Dagger, figure);
    figure.color = {0, 0, 0, 0};
    figure.speed = 1;
    figure.Play("Idle");
    co_await FadeTo(figure, 1, FadeSeconds);

    figure.speed = FXRollingSpear::ThrowSpeed;
    figure.Play("Attack");
    for (int toss = 0; toss < atkCnt; ++toss) {
        ProcessRollingSpear(shadow);
        co_await Seconds(TossSeconds);
    }

    co_await Seconds(TossSeconds);
    ShowAt(shadow.WorldPosition(), "FXSmoke");
    shadow.SetActive(false);
}

void VillainShadow::ProcessRollingSpear(Node& shadow) {
    Vec2 place = shadow.WorldPosition();
    Vec2 aim = _roleEntity->_target ? _roleEntity->_target->GetPosition() : _tsCenterTarget->WorldPosition();
    shadow.SetScale({aim.x < place.x ? -1.f : 1.f, 1});

    if (auto* spear = ShowAt(place, "FXRollingSpear").Find<FXRollingSpear>())
        spear->Toss(*_roleEntity, _hitInfo, Utils::GetZangleFromTwoPosition(place, aim));
}
}
