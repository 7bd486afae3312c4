// Thorn Toss: a hail of spears. With its twin, Shadow Thorns, his shadows toss some as well.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "core/angles.h"
#include "core/chance.h"
#include "data/tables/equipment_rows.h"
#include "effects/fx_rolling_spear.h"
#include "stats/cc_type.h"
#include "villain_shadow.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus SpearDodge{37}, SpearsHastenBurst{38}, ExtraSpears{39};
constexpr RuneBonus SpearPoison{101}, ExtraShadowSpears{102}, SpearsAgainstPoisoned{103}, ExtraShadows{104};
constexpr SkinBonus SkinSpears{23}, MoreSkinSpears{48}, LuckySpearPoison{74};
constexpr SkinBonus SkinShadows{49}, SkinShadowSpears{50}, MoreSkinShadows{75};

void CallShadows(Entity& hero, const HitInfo& hit, float rotateValue) {
    const AbilitySpecData& row = AbilityRow(Card_RollingSpear);
    int shadowCnt = ToWhole<int>(row.value_1) + ExtraShadows.Count() + SkinShadows.Count() + MoreSkinShadows.Count();
    int shadowAttackCnt = ToWhole<int>(row.value_2) + ExtraShadowSpears.Count() + SkinShadowSpears.Count();

    Node& effect = PutDown(hero.GetCenterPos(), "VillainShadow");
    effect.SetRotation(rotateValue);
    if (auto* shadows = effect.Find<VillainShadow>()) shadows->Init(hero, hit, shadowCnt, shadowAttackCnt);
}
}

ABILITY(RollingSpear, .handler = &AbilityEntity::OnRogueAbility2, .twinCallsAlike = true,
        .growth = FXRollingSpear::Growth)

eAbilityReturnType AbilityEntity::OnRogueAbility2(eInputType, const AbilityAim& aim) {
    constexpr int UsualSpears = 8;
    Vec2 direction = aim.Direction.Normalized();
    if (aim.IsAtRest()) {
        auto target = TargetInReach(aim);
        if (!target) return Cancel;
        direction = target->direction;
    }

    RogueAbility2(direction, UsualSpears + ExtraSpears.Count() + SkinSpears.Count() + MoreSkinSpears.Count());
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::RogueAbility2(Vec2 direction, int atkCnt) {
    constexpr float SpearSeconds = .1f;
    constexpr Vec2 Overhead{0, 3};
    float rotateValue = Utils::GetZangleFromTwoPosition({}, direction);
    bool hasShadows = IsTwinActive(Card_RollingSpear);

    ResetCoolTime(PoisonExplo, SpearsHastenBurst.Value());
    GrantDodge(*_entity, SpearDodge);

    HitInfo hit = AbilityHit(*_entity, hasShadows ? Card_RollingSpear : RollingSpear);
    hit._ccData.push_back({eCCType::Poison, (Utils::Happens(LuckySpearPoison.Value()) ? 2 : 1) + SpearPoison.Count()});
    hit._knockBackValue = .2f;
    hit._poisonInfo = AgainstPoisoned(SpearsAgainstPoisoned);

    ShowOn(*_entity, "Orvane_Rogue_Ability_2").SetWorldPosition(_entity->GetCenterPos() + Overhead);
    if (atkCnt > 0) LockHero(direction.x < 0 ? -1 : 1);
    for (int idx = 0; idx < atkCnt; ++idx) {
        Later(float(idx) * SpearSeconds, [=, this] {
            ProcessRogueAbility2Hit(hit, rotateValue);
            if (idx == atkCnt - 1) UnlockHero();
        });
    }
    if (hasShadows) CallShadows(*_entity, hit, rotateValue);
}

void AbilityEntity::ProcessRogueAbility2Hit(const HitInfo& hitInfo, float rotateValue) {
    Tremble();
    Swing(FXRollingSpear::ThrowSpeed);
    if (auto* spear = ShowOn(*_entity, "FXRollingSpear").Find<FXRollingSpear>())
        spear->Toss(*_entity, hitInfo, rotateValue);
}
}
