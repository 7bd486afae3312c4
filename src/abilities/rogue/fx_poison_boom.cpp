#include "fx_poison_boom.h"

#include "abilities/ability_bonuses.h"
#include "abilities/cast_effects.h"
#include "battle/orv_pool.h"
#include "effects/camera_shake.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "rogue_ability_b.h"
#include "stats/cc_type.h"

namespace Orvane {
COMPONENT(FXPoisonBoom)

namespace {
constexpr RuneBonus BurstPoison{41}, SmellDodge{42}, SmellSize{43}, SmellSeconds{44};
constexpr RuneBonus MoreSmellSize{105}, SmellCritical{106}, ToadAgainstPoisoned{107}, SecondToad{108};
constexpr SkinBonus SkinSmellSize{21}, SkinSmellSeconds{24}, ToadPoison{51}, MoreSkinSmellSeconds{76};

constexpr float SmellRadius = 4;  // at scale 1
}

float FXPoisonBoom::Growth() { return SmellSize.Share() + MoreSmellSize.Share() + SkinSmellSize.Share(); }

void FXPoisonBoom::Init(Entity& entity, HitInfo hitInfo) {
    constexpr float UsualSeconds = 3.5f, HitSeconds = .5f;
    float seconds = UsualSeconds + SmellSeconds.Value() + SkinSmellSeconds.Value() + MoreSkinSmellSeconds.Value();
    _entity = entity;
    _scale = 1 + Growth();
    _goFx->SetScale(_scale);
    Utils::StartNewEarthQuake(seconds, /*delay=*/0, /*factor=*/.1f);

    SummonRogueMonster();
    if (BurstPoison.Has()) PoisonAtOnce(hitInfo);

    hitInfo._criticalPer += SmellCritical.Value();
    _collAtk->Attack(entity, std::move(hitInfo),
                     {.collSize = SmellRadius * _scale, .update = true, .duration = HitSeconds});
    enabled.Start([&] { return Linger(seconds + HitSeconds); });
    if (SmellDodge.Has()) enabled.Start([this] { return Shelter(); });
}

void FXPoisonBoom::PoisonAtOnce(HitInfo hit) {
    hit._damage = 0;
    hit._ccData = {{eCCType::Poison, BurstPoison.Count()}};
    if (auto* area =
            ColliderAttackController::CreateCollider(*_entity, std::move(hit), {.collSize = SmellRadius * _scale}))
        area->GetNode().SetWorldPosition(GetNode().WorldPosition());
}

void FXPoisonBoom::SummonRogueMonster() {
    constexpr int UsualPoison = 5;
    if (!IsTwinActive(eAbilityType::Card_PoisonBall)) return;
    ORVSound::PlaySound("yinxiao_juese_nengli_kapian_11");

    HitInfo hit = _entity->GetHitInfo();
    hit._damage = TwinsExtraHit(*_entity, eAbilityType::Card_PoisonBall)._damage;
    hit._poisonInfo = AgainstPoisoned(ToadAgainstPoisoned);
    hit._ccData.push_back({eCCType::Poison, UsualPoison + ToadPoison.Count()});
    hit._criticalPer += SmellCritical.Value();

    Node& effect = PutDown(GetNode().WorldPosition(), "rogue_ability_3");
    effect.SetScale(_scale);
    if (auto* toad = effect.Find<RogueAbilityB>()) toad->Init(*_entity, std::move(hit));
}

Routine FXPoisonBoom::Linger(float seconds) {
    constexpr float ShrinkSeconds = .15f;
    co_await Seconds(seconds);
    if (SecondToad.Has()) SummonRogueMonster();
    _collAtk->GetNode().SetActive(false);

    co_await ScaleTo(*_goFx, 0.f, ShrinkSeconds);
    ORVPool::PushToPool(GetNode());
}

// The dodge is renewed from breath to breath, so that the end of one smell leaves him that of the next.
Routine FXPoisonBoom::Shelter() {
    constexpr float BreathSeconds = .25f;
    for (;; co_await Seconds(BreathSeconds)) {
        if (Distance(GetNode().WorldPosition(), _entity->GetPosition()) > SmellRadius * _scale) continue;
        _entity->_ccEntity->PushBuff({._rNo = SmellDodge.id,
                                      ._ccType = eCCType::DodgePerNesting,
                                      ._duration = 2 * BreathSeconds,
                                      ._value1 = SmellDodge.Value()});
    }
}
}
