#include "technique.h"

#include "effects/fx_technique_use.h"
#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"
#include "field/follower_controller.h"
#include "fight.h"
#include "homing.h"
#include "orv_pool.h"
#include "stats/bonuses.h"
#include "stats/role_stat_system.h"
#include "technique_finder.h"
#include "technique_text.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(Technique)

namespace {
constexpr float Reach = 2.5f;        // from the hero, world units
constexpr float DrawnSpeed = 30.5f;  // to a hero who collects by himself
constexpr int FirstBuffNumber = 8000;

// Null where nobody would see it.
template <class T> T* PopOnHud(const std::string& name) {
    auto hud = GameUIController::Instance();
    if (!hud || !hud->gameUICanvas || GameUIController::IsSafeMode()) return nullptr;
    return ORVObjectPool::Instance()->PopComponentFromPool<T>(name, hud->gameUICanvas.Get());
}
}

void Technique::Init(TechniqueType type, float randomDelay, Vec2 endPos) {
    _type = type;
    _endMove = false;
    _goFx->SetPicture(FindPickUpKind(type).picture);
    _goShadow->SetActive(false);
    _hovering->Shift({});

    GetNode().SetScale(0);
    GetNode().SetActive(true);
    enabled.Start([=, this] { return Leap(randomDelay, endPos); });
}

std::vector<Technique*> Technique::OnField() {
    std::vector<Technique*> pickUps;
    ORVObjectPool::Instance()->GetNode().CollectBelow(pickUps);
    std::erase_if(pickUps, [](const Technique* pickUp) { return !pickUp->IsActive(); });
    return pickUps;
}

void Technique::OnDisabled() {
    if (_tsTechniqueFinder) ORVPool::PushToPool(_tsTechniqueFinder->GetNode());
}

Routine Technique::Leap(float delay, Vec2 endPos) {
    constexpr float Height = 1.8f, SecondsAUnit = .15f;
    co_await Seconds(delay);

    Vec2 start = Fight::Hero() ? Fight::Hero()->GetPosition() : endPos;
    GetNode().SetPosition(start);
    GetNode().SetScale(1);
    co_await JumpTo(GetNode(), endPos, Height, SecondsAUnit * Distance(start, endPos));

    _goShadow->SetActive(true);
    _endMove = true;
    _landed = GameClock::Get().Now();
}

void Technique::OnFrame() {
    constexpr float Bob = .22f, BobPace = 3;
    if (!Fight::Hero()) return;
    if (!Fight::IsPlaying()) return void(ORVPool::PushToPool(GetNode()));

    const GameClock& clock = GameClock::Get();
    Vec2 hero = Fight::Hero()->GetPosition();
    bool comesFlying = HeroStat().auto_gimmick > 0, isNeeded = FindPickUpKind(_type).isNeeded(*Fight::Hero());
    if (_endMove && comesFlying && isNeeded)
        GetNode().SetPosition(Approach(GetNode().Position(), hero, DrawnSpeed * clock.Delta()));
    UpdatePointer(hero);
    if (!_endMove) return;

    _hovering->Shift({0, Bob * std::abs(std::sin(BobPace * float(clock.Now() - _landed)))});
    // On auto battle a hero runs across one that waits for him without meaning it.
    bool isMeant = !comesFlying || isNeeded || Fight::Hero()->IsJoystickMove();
    if (isMeant && Distance(GetNode().Position(), hero) < Reach) Collect();
}

void Technique::UpdatePointer(Vec2 hero) {
    bool isOutOfSight = FollowerController::Instance() && !Utils::CheckObjectIsInCamera(GetNode());
    if (!isOutOfSight || GetNode().Scale() == Vec2{} || GameUIController::IsSafeMode()) {
        if (_tsTechniqueFinder) _tsTechniqueFinder->GetNode().SetActive(false);
        return;
    }

    if (!_tsTechniqueFinder) _tsTechniqueFinder = PopOnHud<TechniqueFinder>("TechniqueFinder");
    if (_tsTechniqueFinder) _tsTechniqueFinder->PointAt(*this, hero.x > GetNode().Position().x ? -1 : 1);
}

void Technique::Collect() {
    _endMove = false;
    _goShadow->SetActive(false);
    if (auto* flash = ORVObjectPool::Instance()->PopComponentFromPool<FXTechniqueUse>("FXTechniqueUse")) {
        flash->GetNode().SetWorldPosition(GetNode().WorldPosition());
        flash->Init(_type);
    }

    PushBuff(_type);
    if (auto* caption = PopOnHud<TechniqueText>("TechniqueText")) caption->Init(*this);
    ScaleTo(GetNode(), 0, .1f).OnComplete([this] { ORVPool::PushToPool(GetNode()); });
}

void Technique::PushBuff(TechniqueType type) {
    constexpr float Seconds = 30, SecondsAgainstMasters = 10;
    RoleEntity* hero = Fight::Hero();
    if (!hero) return;

    const PickUpKind& kind = FindPickUpKind(type);
    if (kind.help) return kind.help(*hero);

    bool isAgainstMaster = Fight::StageType() == eStageType::Master;
    hero->_ccEntity->PushBuff({
        ._rNo = FirstBuffNumber + int(type),
        ._ccType = kind.status,
        ._duration = isAgainstMaster ? SecondsAgainstMasters : Relic(RelicEffect::PickUpSeconds) + Seconds,
    });
}
}
