/*
 * Runs a cloud that slows the enemies below it and strikes each on its own timer. Init sets owner,
 * hit and lifetime and starts the visuals; from then on OnFrame lets Catch fill _enemyList, then
 * walks that list and calls CreateThunder for those whose time is up. When the lifetime is over,
 * RemoveObject rolls for a meteor, gives the twin's final blow and returns the node to the pool.
 */
#include "fx_thunders.h"

#include "abilities/ability_formulas.h"
#include "abilities/cast_effects.h"
#include "battle/orv_pool.h"
#include "effects/camera_shake.h"
#include "engine/game_loop.h"
#include "falling_star.h"
#include "fx_thunder.h"

namespace Orvane {
COMPONENT(FXThunders)

namespace {
constexpr RuneBonus CloudSlows{54}, CloudSeconds{55}, BoltCritical{117};
constexpr Slayers BoltSlayers{.monsters{119}, .bosses{120}};
constexpr SkinBonus SkinCloudSeconds{31}, MeteorAfterCloud{82};

bool IsThunderstorm() { return IsTwinActive(eAbilityType::Card_Thunder); }

void ShowBolt(Vec2 place, const std::string& name) {
    if (auto* bolt = ShowAt(place, name).Find<FXThunder>()) bolt->Init();
}
}

void FXThunders::Init(Entity& entity, HitInfo hitInfo) {
    constexpr float UsualSeconds = 4;
    _entity = entity;
    _hitInfo = std::move(hitInfo);
    // A pooled cloud still holds its old time; without this reset OnFrame could remove it on its
    // first frame.
    _lifeTime = 0;
    // With bonuses of 1 and 0.5 the cloud lasts 5.5 seconds.
    _maxLifeTime = UsualSeconds + SkinCloudSeconds.Value() + CloudSeconds.Value();
    _atkColl->Init(entity);
    ShowCloud();
}

// It gathers, heaves, and has cleared when its time is over.
void FXThunders::ShowCloud() {
    constexpr float GatherSeconds = .25f, ClearingSeconds = .4f, Heave = .05f;
    for (auto& weather : _particle) {
        weather->length = _maxLifeTime - ClearingSeconds;
        weather->Play();
    }

    _cloud->SetScale(0);
    MakeTween(_maxLifeTime,
              [this](float share) {
                  float seconds = share * _maxLifeTime;
                  // The smallest of the three wins: in a cloud of 4 seconds the size is 0.5 at
                  // 0.125 s, 1 from 0.25 s to 3.75 s, and 0.4 at 3.9 s.
                  float size = std::min({seconds / GatherSeconds, (_maxLifeTime - seconds) / GatherSeconds, 1.f});
                  float heave = std::sin(seconds / GatherSeconds) * Heave;
                  _cloud->SetScale(Vec2{1 + heave, 1 - heave} * size);
              })
        .Ease(Ease::Linear)
        .Of(*this);
}

void FXThunders::OnFrame() {
    constexpr float BoltSeconds = .75f;
    if (!_entity) return;
    if (_lifeTime >= _maxLifeTime) return RemoveObject();

    float passed = GameClock::Get().Delta();
    _lifeTime += passed;
    Catch();

    // By index: a kill may end the stage, and this list with it.
    for (size_t i = 0; i < _enemyList.list.size(); ++i) {
        auto& [unit, tickTime] = _enemyList.list[i];
        // Time is added before asking whether the unit is still below, so it runs on for one who
        // has stepped out.
        tickTime += passed;
        if (!unit) continue;

        if (!_atkColl->IsContainsEntity(*unit)) {
            _enemyList.Unslow(*unit);
        } else if (tickTime >= BoltSeconds) {
            // Reset before the strike, since a kill may empty the list and leave tickTime
            // referring to nothing.
            tickTime = 0;
            CreateThunder(*unit);
        }
    }
}

// Those who come together are not struck together.
void FXThunders::Catch() {
    for (const Lease<Entity>& unit : _atkColl->GetEntityList()) {
        if (!unit || unit->IsDeath()) continue;

        _enemyList.Slow(*unit, CloudSlows.Share());
        // A random head start spreads the first bolts: they fall about 0.25 to 0.65 seconds after
        // the catch, later ones 0.75 apart.
        if (!_enemyList.Has(*unit)) _enemyList.list.push_back({unit, GameLoop::Get().random.Range(.1f, .5f)});
    }
}

void FXThunders::CreateThunder(Entity& target) {
    if (target.IsDeath()) return;

    ShowBolt(target.GetPosition(), IsThunderstorm() ? FXThunder::Storm : FXThunder::Plain);
    HitTarget(target);
}

void FXThunders::HitTarget(Entity& target) {
    constexpr float CriticalOnSlowed = 20;
    auto type = IsThunderstorm() ? eAbilityType::Card_Thunder : eAbilityType::Thunder;

    // Raise a copy; scaling _hitInfo itself would make each bolt stronger than the one before.
    HitInfo hit = _hitInfo;
    hit.Scale(Utils::GetAbilityDamagePer(type, Utils::fromTable, Utils::fromTable, /*cardAbilityCheck=*/false));
    hit._criticalPer += BoltCritical.Value() + (CloudSlows.Has() ? CriticalOnSlowed : 0);
    BoltSlayers.Sharpen(hit);
    target.BeHit(hit);
}

void FXThunders::RemoveObject() {
    RollFreeMeteor(*_entity, MeteorAfterCloud);

    if (IsThunderstorm()) {
        Utils::StartNewEarthQuake(/*duration=*/.15f, /*delay=*/0, /*factor=*/.3f);
        ShowBolt(GetNode().WorldPosition(), FXThunder::Last);
        // Walks a copy because a kill may change the list, and does not ask whether the unit is
        // still below the cloud.
        for (const auto& caught : std::vector(_enemyList.list))
            if (caught.unit && !caught.unit->IsDeath()) HitTarget(*caught.unit);
    }
    ORVPool::PushToPool(GetNode());
}
}
