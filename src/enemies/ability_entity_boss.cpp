#include "ability_entity_boss.h"

#include "ability_flame_wall.h"
#include "ability_nova_ball.h"
#include "ability_thorn.h"
#include "battle/fight.h"
#include "battle/orv_pool.h"
#include "core/chance.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "monsters.h"

namespace Orvane {
TRAIT(AbilityEntityBoss)

namespace {
const std::string Roar = "yinxiao_guaiwu_laoban_nengli_jijide";
constexpr float SecondsBetweenSkills = 2.5f;

constexpr int SpikesAhead = 1, SpikesAround = 2, SpikesInRows = 3;
constexpr float ThornWarning = 1.5f, Thorn3Warning = 2.3f, SecondsBetweenPairs = .35f;
constexpr float SlamSeconds = .6f;  // into the animation "Spell_2"

constexpr Rect BallLandings[] = {{-6, -3, 2.5f, 6}, {3.5f, -3, 2.5f, 6}, {-1.5f, -2, 3, 4}};  // from the target
constexpr float SecondsBetweenBalls = .5f, NovaSeconds = 1.5f;

constexpr float WallWarning = 1.5f;

constexpr Rect SummonArea{-2.5f, -2, 5, 4};  // from the boss
constexpr float SecondsBetweenSummons = .1f;

bool IsFightOver() { return Fight::Instance() && !Fight::IsPlaying(); }

Vec2 RandomPlaceIn(const Rect& area) {
    Random& random = GameLoop::Get().random;
    float x = random.Range(area.x, area.Right());
    return {x, random.Range(area.y, area.Top())};
}

template <class Hazard> Hazard* Fetch(const std::string& prefab) {
    return ORVObjectPool::Instance()->PopComponentFromPool<Hazard>(prefab);
}
}

// --- Cooldowns

void AbilityEntityBoss::OnCreated() { _entity = Find<Entity>(); }

void AbilityEntityBoss::StartCoolTimeSetting() {
    for (auto& row : _bossAbilityList) row->_coolTime = row->_startCoolTime;
    _updateAbilityLock = false;
}

void AbilityEntityBoss::OnFrame() {
    if (_updateAbilityLock || !_entity || _entity->_updateLock || _entity->IsDeath() || IsFightOver()) return;
    for (auto& row : _bossAbilityList) UpdateAbility(*row);
}

void AbilityEntityBoss::UpdateAbility(AbilityDataBoss& row) {
    row._coolTime -= GameClock::Get().Delta();
    if (row._coolTime > 0) return;

    bool hasCast = false;
    switch (row._bossAbilityType) {
        case eBossAbility::Summon:
            hasCast = Summon(row);
            break;
        case eBossAbility::Thorn:
            hasCast = Thorn(row);
            break;
        case eBossAbility::Thorn3:
            hasCast = Thorn3(row);
            break;
        case eBossAbility::Nova:
            hasCast = Nova();
            break;
        case eBossAbility::FireWall:
            hasCast = FireWall();
            break;
        case eBossAbility::Straight:
        case eBossAbility::Circle:
            break;
    }
    if (hasCast) UseAbility(row, /*addCoolTime=*/row._bossAbilityType != eBossAbility::Summon);
}

void AbilityEntityBoss::UseAbility(AbilityDataBoss& row, bool addCoolTime) {
    if (addCoolTime) AddCoolTime(SecondsBetweenSkills);
    row._coolTime = row._coolTimeMax;
}

void AbilityEntityBoss::AddCoolTime(float time) {
    for (auto& row : _bossAbilityList)
        if (row->_coolTime < time) row->_coolTime += time;
}

// --- Spikes

bool AbilityEntityBoss::Thorn(const AbilityDataBoss& row) {
    if (!IsTargetWithin(row._range)) return false;

    StandForSpikes(ThornWarning);
    RaiseSpikes(++_thornCnt % 2 == 1 ? SpikesAhead : SpikesAround, _entity->GetPosition(), ThornWarning);
    return true;
}

// Each row of spikes runs across the whole field, so it lies on its middle line.
bool AbilityEntityBoss::Thorn3(const AbilityDataBoss& row) {
    int pairs = ToWhole<int>(row._value1);
    if (pairs < 1 || !IsTargetWithin(row._range)) return false;

    StandForSpikes(Thorn3Warning);
    float origin = _entity->GetPosition().x;
    for (int i = 0; i < pairs; ++i) {
        float way = row._value2 * float(i + 1);
        Later(float(i) * SecondsBetweenPairs, [=, this] {
            RaiseSpikes(SpikesInRows, {origin + way, 0}, Thorn3Warning);
            RaiseSpikes(SpikesInRows, {origin - way, 0}, Thorn3Warning);
        });
    }
    return true;
}

bool AbilityEntityBoss::IsTargetWithin(float range) const {
    return _entity->_target && Distance(_entity->GetPosition(), _entity->_target->GetPosition()) <= range;
}

void AbilityEntityBoss::StandForSpikes(float warningSeconds) {
    _updateAbilityLock = true;
    _entity->_updateLock = true;
    _entity->SetAnimation(eState::Attack, {.loop = false, .timeScale = .75f, .force = true});

    // It rears up, and comes down as the spikes rise.
    Later(AbilityThorn::SecondsToStrike(warningSeconds) - SlamSeconds, [this] {
        if (!_entity->IsDeath()) _entity->_skeleton->PlayOver("Spell_2");
    });
}

void AbilityEntityBoss::RaiseSpikes(int variant, Vec2 place, float warningSeconds) {
    std::string suffix = "_ThornAbility" + std::to_string(variant);
    auto* spikes = Fetch<AbilityThorn>(PrefabOf(suffix, "BossEq1" + suffix));
    if (!spikes) return Release();

    HitInfo hit = _entity->GetHitInfo();
    hit.Scale(2.5f);
    hit._fontSize = 70;
    hit._knockBackValue = 4;
    hit._criticalPer = 70;

    spikes->GetNode().SetWorldPosition(place);
    if (variant == SpikesAhead) spikes->GetNode().SetScale({float(_entity->GetDirection()), 1});
    spikes->Init(*_entity, hit, warningSeconds, [self = Lease<AbilityEntityBoss>(*this)] {
        if (self) self->Release();
    });
}

void AbilityEntityBoss::Release() {
    _entity->LetGo();
    _entity->SetAnimation(eState::Idle);
    _updateAbilityLock = false;
}

// --- Fire

bool AbilityEntityBoss::Nova() {
    if (!_entity->_target) return false;

    _updateAbilityLock = true;
    ShowCast();
    for (size_t i = 0; i < std::size(BallLandings); ++i)
        Later(float(i) * SecondsBetweenBalls, [=, this] { ThrowBall(BallLandings[i]); });
    Later(NovaSeconds, [this] { _updateAbilityLock = false; });
    return true;
}

void AbilityEntityBoss::ThrowBall(const Rect& aroundTarget) {
    if (!_entity->_target || _entity->IsDeath()) return;

    ORVSound::PlaySingleSound(Roar);
    Vec2 landing = _entity->_target->GetCenterPos() + RandomPlaceIn(aroundTarget);
    if (auto* ball = Fetch<AbilityNovaBall>(PrefabOf("_Ball", "BossNovaBall")))
        ball->Init(*_entity, BurningHit(), _entity->GetCenterPos(), landing);
}

bool AbilityEntityBoss::FireWall() {
    if (!_entity->_target) return false;

    ShowCast();
    ORVSound::PlaySingleSound(Roar);
    if (auto* wall = Fetch<AbilityFlameWall>(PrefabOf("_FireWall", "BossFireWall"))) {
        bool toTheRight = _entity->_target->GetPosition().x > _entity->GetPosition().x;
        wall->GetNode().SetWorldPosition(_entity->GetCenterPos());
        wall->GetNode().SetScale({toTheRight ? 1.f : -1.f, 1});
        wall->Init(*_entity, BurningHit(), WallWarning);
    }
    return true;
}

HitInfo AbilityEntityBoss::BurningHit() const {
    HitInfo hit = _entity->GetHitInfo();
    hit._damage = ToWhole<int32_t>(float(hit._damage) * .2f);
    return hit;
}

// --- Monsters

// They are those of the land and the stage that the player has come to, also in a dungeon.
bool AbilityEntityBoss::Summon(const AbilityDataBoss& row) {
    auto looks = Utils::GetMonsterColorData(Fight::Instance()->_targetBossIdx);
    if (looks.empty()) return true;

    ShowCast();
    ORVSound::PlaySingleSound(Roar);
    for (int i = 0; i < row._summonCnt; ++i) {
        Later(float(i) * SecondsBetweenSummons, [this, look = Utils::RandomPick(looks)] {
            if (_entity->IsDeath()) return;

            uint64_t stage = PlayerDataController::Instance()->GetStage();
            Vec2 place = _entity->GetPosition() + RandomPlaceIn(SummonArea);
            int64_t hp = Utils::GetMonsterHp(eStageType::Wave, stage, /*isBoss=*/false);
            int64_t attack = Utils::GetMonsterAtkDamage(eStageType::Wave, stage, /*isBoss=*/false);

            Entity& monster = Utils::CreateMonster("EntityEnemy" + std::to_string(look.monsterIdx), hp, attack, place);
            Utils::SetMonsterSkin(monster, look.colorIdx);
        });
    }
    return true;
}

// --- All skills

void AbilityEntityBoss::ShowCast() { _entity->_skeleton->PlayOver("Spell_1"); }

std::string AbilityEntityBoss::GetName() const {
    const std::string& name = GetNode().name;
    return name == "BossEq4" || name == "BossEq7" ? "BossEq5" : name;
}

// Kings have skills in looks of their own.
std::string AbilityEntityBoss::PrefabOf(const std::string& suffix, const std::string& common) const {
    return GetNode().name.find("BossEq") != std::string::npos ? GetName() + suffix : common;
}

void AbilityEntityBoss::Later(float seconds, std::function<void()> step) {
    enabled.Start([&] { return Wait(seconds, std::move(step)); });
}

Routine AbilityEntityBoss::Wait(float seconds, std::function<void()> step) {
    if (seconds > 0) co_await Seconds(seconds);
    if (!IsFightOver()) step();
}
}
