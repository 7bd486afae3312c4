// Nightshade: he vanishes, and is where its poison bursts. Its twin, Midnight Bloom, blooms over the whole field.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "battle/collider_attack_controller.h"
#include "battle/role_entity.h"
#include "battle/wall.h"
#include "core/angles.h"
#include "effects/camera_shake.h"
#include "effects/orv_sound.h"
#include "fx_poison_explo.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus BloomAgainstPoisoned{111}, BloomCritical{112};
constexpr Slayers BurstSlayers{.monsters{45}, .bosses{46}}, BloomSlayers{.monsters{109}, .bosses{110}};
constexpr SkinBonus BurstAgainstMonsters{20}, BurstAgainstBosses{22};
constexpr char FadeIn[] = "NightshadeFadeIn";

void AddBloomRunes(HitInfo& hit) {
    hit._poisonInfo = AgainstPoisoned(BloomAgainstPoisoned);
    hit._criticalPer += BloomCritical.Value();
    BloomSlayers.Sharpen(hit);
}

void ShoutNightshade(Entity& hero) {
    if (!hero.IsSpeeching()) ShoutName(hero, PoisonExplo, /*seconds=*/.8f);
}

void StrikeWholeField(Entity& hero, HitInfo hit, std::string hitFxName = "") {
    AreaAttack attack{.collSize = 80, .hitFxName = std::move(hitFxName)};
    if (auto* area = ColliderAttackController::CreateCollider(hero, std::move(hit), std::move(attack)))
        area->GetNode().SetWorldPosition(hero.GetPosition());
}

void ShowSteps(Entity& hero, bool isShown) {
    if (auto* role = hero.Find<RoleEntity>()) role->_smokeTrail->SetActive(isShown);
}

void Vanish(Entity& hero, Vec2 endPos, HitInfo hit) {
    constexpr float DimSeconds = .7f;
    ShowAt(hero.GetPosition(), "Orvane_Rogue_Ability_4_Cast").SetScale({float(hero.GetDirection()), 1});
    After(DimSeconds, LightGround).Of(hero);

    Vec2 place = Wall::Stop(hero.GetPosition(), endPos);
    hero.GetNode().SetPosition(place);
    hero.RefreshOrder();
    ShowSteps(hero, /*isShown=*/false);
    Tweens::Get().Kill(FadeIn);  // a burst may make the next one ready at once
    hero.SetSkeletonColor(White.WithAlpha(0));

    if (auto* burst = ShowAt(place, "Orvane_Rogue_Ability_4").Find<FXPoisonExplo>()) burst->Init(hero, std::move(hit));
}

void Reappear(Entity& hero) {
    constexpr float FadeSeconds = .25f;
    ShoutNightshade(hero);
    ShowSteps(hero, /*isShown=*/true);
    Animate(0.f, 1.f, FadeSeconds, [&hero](float alpha) { hero.SetSkeletonColor(White.WithAlpha(alpha)); })
        .Id(FadeIn)
        .Of(hero);
}
}

ABILITY(PoisonExplo, .handler = &AbilityEntity::OnRogueAbility4, .twinNeedsNoAim = true, .isGreat = true)

eAbilityReturnType AbilityEntity::OnRogueAbility4(eInputType, const AbilityAim& aim) {
    if (_entity->_updateLock) return None;
    auto place = AimedPlace(aim);
    if (!place) return Cancel;

    RogueAbility4(*place);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::RogueAbility4(Vec2 endPos) {
    constexpr float BudSeconds = .1f, BloomSeconds = .2f, HiddenSeconds = 1;
    bool blooms = IsTwinActive(Card_PoisonExplo);

    HitInfo hit = AbilityHit(*_entity, blooms ? Card_PoisonExplo : PoisonExplo);
    hit._poisonBoom = true;
    hit._fontSize = 70;
    AddBloomRunes(hit);
    BurstSlayers.Sharpen(hit);
    hit._monsterDamagePer += BurstAgainstMonsters.Share();
    hit._bossDamagePer += BurstAgainstBosses.Share();
    if (int stacks = ToWhole<int>(Relic(RelicEffect::DaggerPoisonStacks)); stacks > 0)
        hit._ccData.push_back({eCCType::Poison, stacks});

    _entity->_updateLock = true;
    DimGround();
    if (blooms) {
        Later(BudSeconds, [=, this] { ProcessRogueAbility4Hit(endPos); });
        Later(BloomSeconds, [=, this] { ProcessRogueAbility4Hit2(endPos, hit); });
        return;
    }

    Vanish(*_entity, endPos, std::move(hit));
    Later(HiddenSeconds, [this] {
        Reappear(*_entity);
        UnlockHero();
    });
}

void AbilityEntity::ProcessRogueAbility4Hit(Vec2 endPos) {
    ShowAt(_entity->GetCenterPos(), "rogue_ability_4")
        .SetRotation(Utils::GetZangleFromTwoPosition(_entity->GetPosition(), endPos));
}

void AbilityEntity::ProcessRogueAbility4Hit2(Vec2 endPos, const HitInfo& hitInfo) {
    constexpr float BurstSeconds = .3f, Way = 7.5f, Speed = 80, MostSeconds = .55f;
    LightGround();
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_kapian_12");
    Utils::StartNewEarthQuake(/*duration=*/.5f, /*delay=*/0, /*factor=*/.35f);
    ShoutNightshade(*_entity);

    HitInfo blast = TwinsExtraHit(*_entity, Card_PoisonExplo);
    blast._fontSize = 65;
    blast._fontColor = RogueTwinColor;
    AddBloomRunes(blast);
    StrikeWholeField(*_entity, std::move(blast), "rogue_ability_4_hit");
    Later(BurstSeconds, [=, this] { StrikeWholeField(*_entity, hitInfo); });

    Vec2 from = _entity->GetPosition();
    if (!_entity->ForceMove(from + (endPos - from).Normalized() * Way, Speed, MostSeconds, [this] { UnlockHero(); }))
        UnlockHero();
}
}
