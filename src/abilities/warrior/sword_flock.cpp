// Sword Flock: swords that hunt by themselves. With its twin, Sword Parade, giant ones strike the whole field.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "ability4.h"
#include "battle/collider_attack_controller.h"
#include "battle/orv_pool.h"
#include "effects/orv_sound.h"
#include "greatsword.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus ExtraSwords{16}, ExtraStrikes{79}, MoreExtraStrikes{80};
constexpr Slayers SwordSlayers{.monsters{14}, .bosses{13}}, ParadeSlayers{.monsters{77}, .bosses{78}};
constexpr SkinBonus SkinSwords{3}, SkinStrikes{41}, SwordsAgainstHeld{63}, StrikesAgainstHeld{64};

HitInfo SwordHit(HitInfo hit, Color numbers) {
    SwordSlayers.Sharpen(hit);
    ParadeSlayers.Sharpen(hit);
    hit._fontColor = numbers;
    return hit;
}
}

ABILITY(Ability_4, .handler = &AbilityEntity::OnWarriorAbility4, .needsNoAim = true, .isGreat = true)

eAbilityReturnType AbilityEntity::OnWarriorAbility4(eInputType, const AbilityAim& aim) {
    WarriorAbility4();
    UseAbility(aim._abilityType);
    return Use;
}

void AbilityEntity::WarriorAbility4() {
    constexpr float SoundSeconds = .5f, StrikeSeconds = .6f;
    Later(SoundSeconds, [] { ORVSound::PlaySingleSound("yinxiao_juese_zhongjixing_001"); });
    if (!_entity->IsSpeeching()) ShoutName(*_entity, Ability_4, /*seconds=*/1);

    EffectController::CreateFx("Orvane_Warrior_Ability_4_Cast").SetWorldPosition(_entity->GetPosition());
    PrepareWarriorAbility4();
    if (!IsTwinActive(Card_Ability_4)) return;

    int strikes = 1 + ExtraStrikes.Count() + MoreExtraStrikes.Count() + SkinStrikes.Count();
    for (int idx = 0; idx < strikes; ++idx)
        Later(float(idx) * StrikeSeconds, [=, this] { ProcessWarriorAbility4Hit(idx); });
}

void AbilityEntity::PrepareWarriorAbility4() {
    constexpr int UsualSwords = 4;
    int swords = std::min(UsualSwords + ExtraSwords.Count() + SkinSwords.Count(), Ability4::SlotCount);

    for (int idx = 0; idx < swords; ++idx) {
        auto* sword = ORVObjectPool::Instance()->PopComponentFromPool<Ability4>("Orvane_Warrior_Ability_4");
        if (!sword) return;

        HitInfo hit = SwordHit(AbilityHit(*_entity, IsTwinActive(Card_Ability_4) ? Card_Ability_4 : Ability_4),
                               _rareAbilityColor);
        hit._fontSize = 70;
        hit._moveNotDamage += SwordsAgainstHeld.Share();

        sword->idx = idx;
        sword->Init(*_entity, std::move(hit));
        _abilityObjList.emplace_back(sword);
    }
}

// The giant swords come down to his right and to his left in turn.
void AbilityEntity::ProcessWarriorAbility4Hit(int idx) {
    constexpr float Size = 1.3f, FallSeconds = 1;
    Node& giant = EffectController::CreateFx("warrior_ability_4");
    giant.SetScale({idx % 2 == 0 ? Size : -Size, Size});
    giant.SetWorldPosition(_entity->GetPosition());
    Later(FallSeconds, [this] { ProcessWarriorAbility4Collider(); });
}

void AbilityEntity::ProcessWarriorAbility4Collider() {
    constexpr float WholeField = 80;
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_kapian_4_1", /*volume=*/1.3f);
    Quake();

    HitInfo hit = SwordHit(TwinsExtraHit(*_entity, Card_Ability_4), _rareAbilityColor);
    hit._fontSize = 80;
    hit._moveNotDamage += StrikesAgainstHeld.Share();
    if (auto* area = ColliderAttackController::CreateCollider(*_entity, std::move(hit), {.collSize = WholeField}))
        area->GetNode().SetWorldPosition(_entity->GetPosition());
}
}
