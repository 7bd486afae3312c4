#include "ghost_entity.h"

#include "battle/fight.h"
#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "core/event_manager.h"
#include "data/tables/spec_data_controller.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "elements/mate_element_base.h"
#include "engine/game_loop.h"
#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"

namespace Orvane {

// --- Life

void GhostEntity::OnCreated() {
    if (!_entity) _entity = Fight::Hero();
    if (!IsInBattle()) return;  // outside a battle it only hovers
    GetNode().SetWorldPosition(_tsTarget->WorldPosition());

    for (const auto* row : SpecDataController::Instance()->GetMateAbilitySpecData(_mateId)) _spec.push_back(*row);
    if (_spec.empty()) return;

    _actionDelay = Row(1).condition_value;
    Listen();
}

void GhostEntity::Listen() {
    auto on = [this](auto event, auto handler) {
        _events.push_back(OrvaneGameEventManager::Instance()->RegisterEventHandler(event, [self = Ref(this), handler] {
            if (self) handler();
        }));
    };
    on(WaveEvent::WaveStart, [this] { OnWaveStart(); });
    on(WaveEvent::WaveEnd, [this] { OnWaveEnd(); });
    on(RoleActionEvent::Attack, [this] { Count(Trigger::Attacks); });
    on(RoleActionEvent::Ability, [this] { Count(Trigger::Abilities); });
    on(RoleActionEvent::Hit, [this] { Count(Trigger::HitsTaken); });

    using enum eMateElemCondition;
    on(WaveEvent::WaveStart, [this] { OnWaveStartForElem(); });
    on(RoleActionEvent::Attack, [this] {
        if (ElementWaitsFor(NORMAL_ATTACK)) std::shared_ptr(element)->UpdateNormalAttack();
    });
    on(RoleActionEvent::Hit, [this] {
        if (ElementWaitsFor(NOT_DAMAGED_SEC)) element->UpdateNotDamagedSec();
    });
    if (auto* hero = Fight::Hero()) {
        Hear(hero->OnWeaponChanged, [this] {
            if (ElementWaitsFor(WEAPON_CHANGE)) ActElement();
        });
    }
}

void GhostEntity::OnEnabled() {
    if (IsInBattle()) OnRefresh();
}

void GhostEntity::OnRefresh() {
    SpriteSetting();
    SetElement();
}

void GhostEntity::OnFrame() {
    if (!IsInBattle()) return;

    if (!ORVEntity::LockEntities()) Count(Trigger::Time, GameClock::Get().Delta());
    UpdateMove();
    RefreshOrder();
}

void GhostEntity::OnDisabled() {
    _actionCnt = 0;
    ORVPool::PushToPool(_goGradeFx);
    ExtendBehaviour::OnDisabled();
}

// --- Counting and acting

bool GhostEntity::WaitsFor(Trigger trigger) const {
    return _entity && !_spec.empty() && Row(1).condition == int(trigger);
}

void GhostEntity::Count(Trigger trigger, float amount) {
    if (!WaitsFor(trigger)) return;

    _actionCnt += amount;
    if (!IsActive() || _actionCnt < _actionDelay) return;
    _actionCnt = 0;
    OnAction();
}

void GhostEntity::OnWaveStart() {
    if (!_entity) return;

    GetNode().SetWorldPosition(_tsTarget->WorldPosition());
    _actionCnt = 0;
    if (WaitsFor(Trigger::WaveStart) && IsActive()) OnAction();
}

void GhostEntity::OnAction() {
    ORVSound::PlaySingleSound("yinxiao_gui_jijide");
    EffectController::CreateFx("FXGhost_AbilityUse", _tsSpr.Get(), *this);
    Gesture();
}

HitInfo GhostEntity::MateHit(int percent, Color fontColor) const {
    HitInfo hit = _entity->GetHitInfo(Blow::Mate);
    hit.Scale(float(percent) / 100);
    hit._fontColor = fontColor;
    return hit;
}

Node& GhostEntity::CreateOwnFx(const std::string& name, Vec2 place) {
    Node& effect = EffectController::CreateFx(name, nullptr, *this);
    effect.SetParent(&ORVObjectPool::Instance()->GetNode());
    effect.SetWorldPosition(place);
    return effect;
}

Vec2 GhostEntity::Scattered(Vec2 place) {
    float aside = GameLoop::Get().random.Range(-.5f, .5f);
    return place + Vec2{aside, aside};
}

// --- Looks

void GhostEntity::SpriteSetting() {
    constexpr int MatesInAnArea = 5, Areas = 3;
    int area = std::min((_mateId - 1) / MatesInAnArea + 1, Areas);
    ORVPool::PushToPool(_goGradeFx);
    Node& aura =
        ORVObjectPool::Instance()->PopFromPool(fmt::format("FXArea{}_Ghost_Aura_{}", area, Tier()), _tsSpr.Get());
    aura.SetPosition({});
    aura.SetChildPlace(0);  // behind the figure
    aura.SetActive(true);
    _goGradeFx = aura;

    _figure->skins = {std::to_string(Tier())};
    _figure->Wear(_figure->skins);
}

void GhostEntity::OnStarted() {
    constexpr float Sway = -15, SwaySeconds = 1.5f, Breath = .2f, BreathSeconds = 1;
    constexpr int ForEver = -1;
    RotateTo(*_tsSpr, Sway, SwaySeconds).Ease(Ease::InOutSine).Loops(ForEver, /*thereAndBack=*/true);
    ShakeScale(*_tsSpr, Breath, BreathSeconds).Loops(ForEver);
    DoRandomMove();
}

void GhostEntity::DoRandomMove() {
    constexpr float Farthest = .8f, SecondsForAUnit = 1.22f;
    float aside = GameLoop::Get().random.Range(-Farthest, Farthest);
    Vec2 goal{aside, aside};
    MoveTo(*_tsSpr, goal, Distance(_tsSpr->Position(), goal) * SecondsForAUnit).OnComplete([this] { DoRandomMove(); });
}

void GhostEntity::UpdateMove() {
    GetNode().SetWorldPosition(Lerp(GetNode().WorldPosition(), _tsTarget->WorldPosition(), cameraTrackingSpeed));
}

// It flies: among the units, any crowd would hide it.
void GhostEntity::RefreshOrder() {
    constexpr int AboveUnits = 1;
    GetNode().sorting = Sorting{AboveUnits, SortingAt(SpritePosition()).order};
}

// --- The element

void GhostEntity::SetElement() {
    StopElementTimer();
    element = MateElementBase::Create(eMateElemType(_elementType));
    if (element && !element->InitializeElem(eMateElemType(_elementType), *this)) element = nullptr;
}

bool GhostEntity::ElementWaitsFor(eMateElemCondition condition) const {
    return IsActive() && element && element->ElemCondition() == condition;
}

// By a copy: what follows from a kill may refresh the mates.
void GhostEntity::ActElement() {
    if (auto acting = element; acting && IsActive()) acting->ActElement();
}

void GhostEntity::OnWaveStartForElem() {
    if (!ElementWaitsFor(eMateElemCondition::AT_FIRST)) return;
    if (element->ElemType() != eMateElemType::ENERGY) return ActElement();

    StopElementTimer();
    _elementTimer = life.Start([this] { return ActElementAfterSpawning(); });
}

void GhostEntity::ActElementByCoolTime(float coolTime) {
    ActElementByNotDamagedSec(GameLoop::Get().random.Unit(), coolTime);  // so that two mates do not act in step
}

void GhostEntity::ActElementByNotDamagedSec(float quietTime, float coolTime) {
    StopElementTimer();
    _elementTimer = life.Start([=, this] { return RepeatElement(quietTime, coolTime); });
}

void GhostEntity::StopElementTimer() {
    if (auto timer = std::exchange(_elementTimer, {})) timer->Stop();
}

Routine GhostEntity::RepeatElement(float firstWait, float coolTime) {
    co_await Seconds(firstWait);
    for (;;) {
        co_await Seconds(coolTime);
        if (Fight::IsHeroAway()) continue;  // what opens around him would hang in the sky
        ActElement();
        co_await Until([this] { return !element->IsBusy(); });
    }
}

// The orb needs somebody to fly at, and a wave begins empty.
Routine GhostEntity::ActElementAfterSpawning() {
    constexpr int Polls = 30;
    constexpr float Pause = .3f;
    for (int poll = 0; poll < Polls; ++poll) {
        if (!ORVEntity::Instance()->_enemyTeamList.empty()) co_return ActElement();
        co_await Seconds(Pause);
    }
}
}
