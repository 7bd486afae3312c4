// Hornet Nest: it is thrown, and bursts into stinging hornets. With its twin, Hornet Holiday, swarms find the enemies.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "abilities/fx_poison_ball.h"
#include "archer_ability_b.h"
#include "battle/orv_entity.h"
#include "data/tables/equipment_rows.h"
#include "engine/game_loop.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus SwarmCritical{93}, ExtraSwarms{96};
constexpr Slayers NestSlayers{.monsters{29}, .bosses{30}}, SwarmSlayers{.monsters{94}, .bosses{95}};
constexpr SkinBonus NestAgainstBosses{9}, NestAgainstMonsters{12}, SkinSwarms{44}, MoreSkinSwarms{45}, SwarmsSooner{71};

void CallSwarms(AbilityEntity& archer, HitInfo hit) {
    constexpr float SwarmSeconds = .5f, AfterLastSeconds = 1.5f;
    const AbilitySpecData& row = AbilityRow(Card_AroundShot);
    int usual = ToWhole<int>(row.value_1);
    archer.Later(float(usual) * SwarmSeconds + AfterLastSeconds, LightGround);

    hit._criticalPer += SwarmCritical.Value();
    SwarmSlayers.Sharpen(hit);
    int swarms = usual + ExtraSwarms.Count() + SkinSwarms.Count() + MoreSkinSwarms.Count();
    float step = std::max(SwarmSeconds - SwarmsSooner.Value(), 0.f);
    for (int i = 0; i < swarms; ++i)
        archer.Later(float(i) * step,
                     [&archer, hit, delay = row.value_2] { archer.ProcessArcherAbility4Hit(hit, delay); });
}
}

ABILITY(AroundShot, .handler = &AbilityEntity::OnArcherAbility4, .twinNeedsNoAim = true, .isGreat = true)

eAbilityReturnType AbilityEntity::OnArcherAbility4(eInputType inputType, const AbilityAim& aim) {
    if (inputType != eInputType::Up) return None;
    auto place = AimedPlace(aim);
    if (!place) return Cancel;

    ArcherAbility4(*place);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::ArcherAbility4(Vec2 endPos) {
    bool isHoliday = IsTwinActive(Card_AroundShot);
    HitInfo hit = AbilityHit(*_entity, isHoliday ? Card_AroundShot : AroundShot);
    NestSlayers.Sharpen(hit);
    hit._bossDamagePer += NestAgainstBosses.Share();
    hit._monsterDamagePer += NestAgainstMonsters.Share();
    hit._fontSize = 70;
    hit._fontColor = _rareAbilityColor;

    Vec2 hand = _entity->GetCenterPos();
    ShowAt(hand, "Orvane_Archer_Ability_4_Cast");
    if (isHoliday) {
        ShoutName(*_entity, AroundShot, /*seconds=*/.7f);
        CallSwarms(*this, std::move(hit));
    } else if (auto* nest = ShowAt(hand, "Orvane_Archer_Ability_4").Find<FXPoisonBall>()) {
        nest->InitArcher(*_entity, std::move(hit), hand, endPos);
    }
}

void AbilityEntity::ProcessArcherAbility4Hit(const HitInfo& hitInfo, float attackDelay) {
    constexpr float Aside = 2, Radius = 4;
    Entity* enemy = ORVEntity::Instance()->GetRandomTarget(*_entity);
    if (!enemy) return;

    Random& random = GameLoop::Get().random;
    Vec2 place = enemy->GetPosition() + Vec2{random.Range(-Aside, Aside), random.Range(-Aside, Aside)};
    if (auto* swarm = ShowAt(place, "archer_ability_4").Find<ArcherAbilityB>())
        swarm->Init(*_entity, Radius, hitInfo, attackDelay);
}
}
