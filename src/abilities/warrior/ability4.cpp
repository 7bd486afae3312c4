#include "ability4.h"

#include "abilities/ability_bonuses.h"
#include "battle/fight.h"
#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "core/angles.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/camera_shake.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"
#include "engine/ui/motions.h"
#include "stats/bonuses.h"

namespace Orvane {
COMPONENT(Ability4)

namespace {
struct Slot {
    Vec2 startPos;  // from the hero's feet
    float startRotate;
};

constexpr Slot Slots[Ability4::SlotCount] = {
    {{.11f, 2.83f}, .4f},       {{-.78f, 2.75f}, 14},  {{.93f, 2.78f}, -9.5f},
    {{-1.645f, 2.397f}, 25},    {{1.75f, 2.54f}, -25}, {{2.44f, 2.09f}, -36.386f},
    {{-2.399f, 1.8f}, 45.524f}, {{-2.88f, 1.07f}, 69}, {{3, 1.53f}, -52.2f},
};

constexpr RuneBonus ExtraSeconds{15};
constexpr SkinBonus SkinSeconds{4}, ShorterSteering{65};

constexpr float WanderPace = 2.3f;  // seconds for a world unit
constexpr float ShortestSteering = .45f, LongestSteering = .55f;
constexpr int BeforeAllUnits = 900000;

Random& Chance() { return GameLoop::Get().random; }

float ShortestTurn(float from, float to) { return std::remainder(to - from, 360.f); }
}

void Ability4::Init(Entity& entity, HitInfo hitInfo) {
    constexpr float Size = .3f;
    _entity = entity;
    _hitInfo = std::move(hitInfo);
    ShowWornWeapon();

    _atkColl->Init(entity);
    _atkColl->OnTriggerEnter = [this](Entity& other) { OnEnter(other); };

    GetNode().SetParent(&entity.GetNode());
    GetNode().SetScale(Size);
    GetNode().SetActive(true);
}

void Ability4::ShowWornWeapon() {
    constexpr int WeaponPiece = 1;
    auto& worn = PlayerDataController::Instance()->GetSkinDataSet().GetEqSkinIdxList(int(eWeaponClass::Greatsword));
    auto* costume = worn[WeaponPiece] ? SpecDataController::Instance()->GetSkinSpecData(worn[WeaponPiece]) : nullptr;

    auto look = size_t(costume ? costume->spine_skin_name : 0);
    sprWeapon->SetPicture(sprWeaponList.at(look < sprWeaponList.size() ? look : 0));
}

void Ability4::OnEnabled() {
    constexpr float UsualSeconds = 10, SecondsBeforeHunt = 1.5f;
    if (!_entity) return;

    _maxLifeTime = UsualSeconds + SkinSeconds.Value() + Relic(RelicEffect::FlyingSwordSeconds) + ExtraSeconds.Value();
    targetDuration = targetDelay = targetDelay2 = 0;
    _isLeaving = false;
    _target = {};
    SetState(eAbility4State::Idle);

    FlyIn();
    _nextSearch.Kill();
    _nextSearch = After(SecondsBeforeHunt, [this] { StartTargetAttack(); }).Of(*this);
    enabled.Start([this] { return HideOnEnterDungeon(); });
}

void Ability4::OnFrame() {
    constexpr float LeavingPace = 5;
    float delta = GameClock::Get().Delta();
    if (!_entity) return;
    if (_isLeaving) return Fly(targetSpeed * LeavingPace * delta);

    targetDuration += delta;
    if (state == eAbility4State::Target) UpdateHomingMove(delta);
    if (targetDuration >= _maxLifeTime) Leave();
}

void Ability4::SetState(eAbility4State abilityState) {
    state = abilityState;
    GetNode().sorting = Sorting{.order = state == eAbility4State::Target ? -BeforeAllUnits : BeforeAllUnits};
    ClearTween();
}

// --- At its slot

void Ability4::FlyIn() {
    constexpr int Height = 30;
    constexpr float FlightSeconds = .65f, SecondsBetweenSwords = .08f, TurnSeconds = .3f;
    Vec2 startPos = Slots[idx].startPos;

    Node& node = GetNode();
    node.SetPosition({float(Chance().Range(-Height, Height)), Height});
    node.SetRotation(Utils::GetZangleFromTwoPosition(node.Position(), startPos));
    trail->isOn = true;

    MoveTo(node, startPos, FlightSeconds)
        .Ease(Ease::Linear)
        .Delay(float(idx) * SecondsBetweenSwords)
        .OnComplete([this, startPos] {
            GetNode().SetPosition(GetNode().Position() + startPos);  // it bounces off, and sinks back
            TurnUpright(TurnSeconds);
            RandomMove();
        });
}

void Ability4::TurnUpright(float seconds) {
    float now = GetNode().Rotation();
    _turning = RotateTo(GetNode(), now + ShortestTurn(now, Slots[idx].startRotate), seconds);
}

void Ability4::RandomMove() {
    constexpr float MostAside = .3f;
    if (state != eAbility4State::Idle) return;
    trail->isOn = false;

    Vec2 aside{Chance().Range(-MostAside, MostAside), Chance().Range(-MostAside, MostAside)};
    _wandering = MoveTo(GetNode(), Slots[idx].startPos + aside, aside.Length() * WanderPace)
                     .Ease(Ease::Linear)
                     .OnComplete([this] { ResetMove(); });
}

void Ability4::ResetMove(std::optional<float> seconds) {
    if (state != eAbility4State::Idle) return;
    trail->isOn = false;

    Vec2 startPos = Slots[idx].startPos;
    _wandering = MoveTo(GetNode(), startPos, seconds.value_or(Distance(startPos, GetNode().Position()) * WanderPace))
                     .Ease(Ease::Linear)
                     .OnComplete([this] { RandomMove(); });
}

void Ability4::ClearTween() {
    _wandering.Kill();
    _turning.Kill();
}

// --- Hunting

void Ability4::StartTargetAttack() {
    targetDelay3 = ShortestSteering;
    SetState(eAbility4State::Target);
    UpdateTargetAttack();
}

void Ability4::UpdateTargetAttack() {
    constexpr float HomewardSeconds = .4f;
    if (_isLeaving || state != eAbility4State::Target) return;

    trail->isOn = true;
    if (!HasTarget()) _target = ORVEntity::Instance()->GetRandomTarget(*_entity);
    if (!_target) {
        SetState(eAbility4State::Idle);
        TurnUpright(HomewardSeconds);
        ResetMove(HomewardSeconds);
    }

    auto search = [this] {
        SetState(eAbility4State::Target);
        UpdateTargetAttack();
    };
    _nextSearch.Kill();
    _nextSearch = After(rotateDelay, search).Of(*this);
}

void Ability4::UpdateHomingMove(float delta) {
    bool steers = targetDelay < targetDelay3 * (ShorterSteering.Has() ? ShorterSteering.Share() : 1);
    bool dashes = targetDelay2 > 0;

    // A dash that has begun runs out, whatever becomes of its enemy.
    if (!dashes && !HasTarget())
        UpdateTargetAttack();
    else if (!dashes && steers)
        Steer(delta);
    else
        Lunge(delta);
}

void Ability4::Steer(float delta) {
    targetDelay += delta;
    Fly(targetSpeed * delta);

    float now = GetNode().Rotation();
    float mostTurn = targetRotateAngle * delta;
    GetNode().SetRotation(now + std::clamp(ShortestTurn(now, AngleToTarget()), -mostTurn, mostTurn));
}

void Ability4::Lunge(float delta) {
    constexpr float DashSeconds = .2f, DashPace = 4, LatestSound = .08f;
    constexpr int SlowestTurn = 500, FastestTurn = 599;

    if (targetDelay2 == 0) GetNode().SetRotation(AngleToTarget());
    targetDelay2 += delta;
    Fly(targetSpeed * DashPace * delta);
    if (targetDelay2 < DashSeconds) return;

    targetDelay = targetDelay2 = 0;
    targetDelay3 = Chance().Range(ShortestSteering, LongestSteering);
    targetRotateAngle = float(Chance().Range(SlowestTurn, FastestTurn + 1));
    Utils::StartNewEarthQuake(/*duration=*/.1f, /*delay=*/0, /*factor=*/.1f);
    After(Chance().Range(0.f, LatestSound), [] { ORVSound::PlaySingleSound("yinxiao_juese_zhongjixing_001_2"); });
}

float Ability4::AngleToTarget() const {
    return Utils::GetZangleFromTwoPosition(GetNode().WorldPosition(), _target->GetCenterPos());
}

void Ability4::Fly(float way) {
    Node& node = GetNode();
    node.SetWorldPosition(node.WorldPosition() + Vec2{0, way}.Rotated(node.Rotation()));
}

void Ability4::OnEnter(Entity& entity) {
    if (state == eAbility4State::Idle) return;

    entity.BeHit(HitInfo(_hitInfo));
    EffectController::CreateFx("Orvane_Warrior_Ability_4_Hit").SetWorldPosition(entity.GetCenterPos());
}

// --- The end

void Ability4::Leave() {
    constexpr float LeavingSeconds = 2;
    _isLeaving = true;
    ClearTween();
    trail->isOn = true;
    GetNode().SetRotation(float(Chance().Range(0, 360)));
    After(LeavingSeconds, [this] { RemoveObject(); }).Of(*this);
}

// No sword is carried into a master's arena.
Routine Ability4::HideOnEnterDungeon() {
    if (Fight::StageType() == eStageType::Master) co_return;

    co_await Until([] { return Fight::StageType() == eStageType::Master; });
    RemoveObject();
}

void Ability4::RemoveObject() {
    ClearTween();
    AbilityModel::RemoveObject();
    ORVPool::PushToPool(GetNode());
}
}
