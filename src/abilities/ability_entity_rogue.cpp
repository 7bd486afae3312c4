// The abilities of the daggers: Nettle Dash, Thorn Toss, Stink Bomb and Nightshade, and their card twins.
#include "ability_kind.h"
#include "battle/role_entity.h"
#include "battle/wall.h"
#include "cast_effects.h"
#include "core/angles.h"
#include "data/tables/spec_data_controller.h"
#include "effects/camera_shake.h"
#include "effects/fx_poison_ball.h"
#include "effects/fx_poison_boom.h"
#include "effects/fx_poison_explo.h"
#include "effects/fx_rolling_spear.h"
#include "effects/orv_sound.h"
#include "effects/villain_shadow.h"
#include "rogue_ability_a.h"
#include "stats/bonuses.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

// Carries out the dagger abilities, each handler finding a direction or a place first and
// cancelling when there is none. The ability methods then build a HitInfo with poison stacks and
// bonuses and hand it to a collider or an effect. Some steps run later through callbacks, and the
// hero is held until one of them calls UnlockHero, so each path through a dash, a toss or a burst
// has to reach that call. Nettle Dash and Thorn Toss also shorten the wait for Nightshade.
constexpr RuneBonus NettleDashFury{33}, DashPoison{34}, DashDodge{35}, DashHastensBurst{36};
constexpr RuneBonus NettleSize{97}, NettlePoison{98}, NettlesAgainstPoisoned{99}, NettleFury{100};
constexpr SkinBonus SkinDashPoison{17}, SkinNettlePoison{53}, DashFinishes{73};

constexpr RuneBonus SpearDodge{37}, SpearsHastenBurst{38}, ExtraSpears{39};
constexpr RuneBonus SpearPoison{101}, ExtraShadowSpears{102}, SpearsAgainstPoisoned{103}, ExtraShadows{104};
constexpr SkinBonus SkinSpears{23}, MoreSkinSpears{48}, LuckySpearPoison{74};
constexpr SkinBonus SkinShadows{49}, SkinShadowSpears{50}, MoreSkinShadows{75};

constexpr RuneBonus BloomAgainstPoisoned{111}, BloomCritical{112};
constexpr Slayers BurstSlayers{.monsters{45}, .bosses{46}}, BloomSlayers{.monsters{109}, .bosses{110}};
constexpr SkinBonus BurstAgainstMonsters{20}, BurstAgainstBosses{22};
constexpr char FadeIn[] = "NightshadeFadeIn";

// Shared by the burst itself and the twin's extra blast. It replaces any _poisonInfo the hit had,
// but adds to its critical chance.
void AddBloomRunes(HitInfo& hit) {
    hit._poisonInfo = AgainstPoisoned(BloomAgainstPoisoned);
    hit._criticalPer += BloomCritical.Value();
    BloomSlayers.Sharpen(hit);
}

void ShoutNightshade(Entity& hero) {
    // He stays silent if he is already speaking, so a burst doesn't cut off another line.
    if (!hero.IsSpeeching()) ShoutName(hero, PoisonExplo, /*seconds=*/.8f);
}

// One collider of size 80 around the hero stands for the field. If none can be created, the strike
// is simply left out.
void StrikeWholeField(Entity& hero, HitInfo hit, std::string hitFxName = "") {
    AreaAttack attack{.collSize = 80, .hitFxName = std::move(hitFxName)};
    if (auto* area = ColliderAttackController::CreateCollider(hero, std::move(hit), std::move(attack)))
        area->GetNode().SetWorldPosition(hero.GetPosition());
}

void ShowSteps(Entity& hero, bool isShown) {
    if (auto* role = hero.Find<RoleEntity>()) role->_smokeTrail->SetActive(isShown);
}
}

// --- Nettle Dash, and Nettle Field

ABILITY(PoisonDash, .handler = &AbilityEntity::OnRogueAbility1, .twinCallsAlike = true)

eAbilityReturnType AbilityEntity::OnRogueAbility1(eInputType, const AbilityAim& aim) {
    constexpr float BeyondTarget = 2.5f;
    constexpr int UsualPoison = 2;

    // These two act even when he finds nobody to dash at.
    ResetCoolTime(PoisonExplo, DashHastensBurst.Value());
    GrantDodge(*_entity, DashDodge);

    Vec2 way = aim.Direction * aim._maxSize;
    if (aim.IsAtRest()) {
        auto target = TargetWithin(aim._maxSize);
        if (!target) return Cancel;
        // He runs 2.5 units past the target, but never beyond his reach. With a reach of 6, a
        // target at 3 gives 5.5 and one at 5 gives 6.
        way = target->direction * std::min(aim._maxSize, target->distance + BeyondTarget);
    }
    // Comes after the search for a target, so unlike the two effects above it isn't granted by a
    // cancelled dash.
    GrantFury(*_entity, NettleDashFury);

    HitInfo hit = AbilityHit(*_entity, IsTwinActive(Card_PoisonDash) ? Card_PoisonDash : PoisonDash);
    hit._abilityId = 0;  // only the nettles count as the twin's
    // Two stacks, plus those of the rune and the skin.
    hit._ccData.push_back({eCCType::Poison, UsualPoison + DashPoison.Count() + SkinDashPoison.Count()});
    hit._forceNormalMonsterDeathPercent += DashFinishes.Count();

    RogueAbility1(_entity->GetPosition() + way, std::move(hit));
    UseAbility(aim._abilityType);
    return None;
}

// The collider travels with him and hits along the way. The hit is passed on as a copy, since the
// nettles are made from it on arrival.
void AbilityEntity::RogueAbility1(Vec2 endPos, HitInfo sendHitInfo) {
    constexpr float RestSeconds = .15f;
    float rotateValue = Utils::GetZangleFromTwoPosition(_entity->GetPosition(), endPos);
    Tremble();
    ShowOn(*_entity, "FXRollingSpear").SetRotation(rotateValue);

    // A kill by the dash collider makes the dash ready again at once, so he can go from one victim
    // to the next.
    auto onKill = [this] { ResetCoolTime(PoisonDash, WholeCoolTime); };
    Lease<ColliderAttackController> area = ColliderAttackController::CreateCollider(
        *_entity, sendHitInfo, {.collSize = 1.9f, .update = true, .onKill = onKill});
    // Tied to his node, the collider follows the dash without being moved by hand.
    if (area) area->SetParentColl(GetNode());

    Dash(endPos, [=, this] {
        // Asked on arrival and not at the start, so the nettles depend on the twin being active at
        // that moment.
        if (IsTwinActive(Card_PoisonDash)) SowNettles(sendHitInfo);
        ShowOn(*_entity, "Orvane_Rogue_Ability_1").SetRotation(rotateValue);
        // The collider stays for .15 seconds after he lands and is removed before he is released.
        // The lease is tested again because the collider may be gone by then.
        Later(RestSeconds, [this, area] {
            if (area) area->RemoveCollider();
            UnlockHero();
        });
    });
}

// Turns a copy of the dash's hit into that of the nettles. Damage, id, poison info and stacks are
// replaced, while the rest, such as the share from DashFinishes, is carried over.
void AbilityEntity::SowNettles(HitInfo hit) {
    constexpr int UsualPoison = 2;
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_kapian_9");
    GrantFury(*_entity, NettleFury);

    hit._damage = TwinsExtraHit(*_entity, Card_PoisonDash)._damage;
    // The dash had set the id to 0; the nettles need the twin's own.
    hit._abilityId = AbilityId(Card_PoisonDash);
    hit._poisonInfo = AgainstPoisoned(NettlesAgainstPoisoned);
    // Assigned, not appended: otherwise the stacks of the dash would be dealt by the nettles as
    // well.
    hit._ccData = {{eCCType::Poison, UsualPoison + SkinNettlePoison.Count() + NettlePoison.Count()}};

    Node& effect = ShowAt(_entity->GetPosition(), "rogue_ability_1");
    Grow(effect, NettleSize.Share());
    if (auto* nettles = effect.Find<RogueAbilityA>()) nettles->Init(*_entity, std::move(hit));
}

// --- Thorn Toss, and Shadow Thorns

ABILITY(RollingSpear, .handler = &AbilityEntity::OnRogueAbility2, .twinCallsAlike = true, .growth = SpearGrowth)

eAbilityReturnType AbilityEntity::OnRogueAbility2(eInputType, const AbilityAim& aim) {
    constexpr int UsualSpears = 8;
    // Used only when he aims by hand; without an aim the direction to the target takes its place,
    // and without a target nothing is thrown.
    Vec2 direction = aim.Direction.Normalized();
    if (aim.IsAtRest()) {
        auto target = TargetWithin(aim._range);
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

    // Reached only with a valid direction, so a cancelled toss neither hastens the burst nor
    // grants a dodge.
    ResetCoolTime(PoisonExplo, SpearsHastenBurst.Value());
    GrantDodge(*_entity, SpearDodge);

    HitInfo hit = AbilityHit(*_entity, hasShadows ? Card_RollingSpear : RollingSpear);
    // The luck is rolled once per cast and shared by all its spears, the shadows' too. A lucky
    // roll with 1 from the rune makes 2 + 1 = 3 stacks.
    hit._ccData.push_back({eCCType::Poison, (LuckySpearPoison.Comes() ? 2 : 1) + SpearPoison.Count()});
    hit._knockBackValue = .2f;
    hit._poisonInfo = AgainstPoisoned(SpearsAgainstPoisoned);

    ShowOn(*_entity, "Orvane_Rogue_Ability_2").SetWorldPosition(_entity->GetCenterPos() + Overhead);
    // The last spear releases him. Without any spear nobody would, so he is locked only if there
    // is at least one.
    if (atkCnt > 0) LockHero(direction.x < 0 ? -1 : 1);
    // Eight spears .1 seconds apart: the last one leaves, and frees him, after .7 seconds.
    for (int idx = 0; idx < atkCnt; ++idx) {
        Later(float(idx) * SpearSeconds, [=, this] {
            ProcessRogueAbility2Hit(hit, rotateValue);
            if (idx == atkCnt - 1) UnlockHero();
        });
    }
    // The shadows receive the finished hit and the same angle, so whatever is added to it above
    // counts for them as well.
    if (hasShadows) CallShadows(hit, rotateValue);
}

void AbilityEntity::ProcessRogueAbility2Hit(const HitInfo& hitInfo, float rotateValue) {
    Tremble();
    Swing(FXRollingSpear::ThrowSpeed);
    if (auto* spear = ShowOn(*_entity, "FXRollingSpear").Find<FXRollingSpear>())
        spear->Toss(*_entity, hitInfo, rotateValue);
}

// The table row gives the number of shadows and the attacks of each; runes and skins add to the
// two counts separately.
void AbilityEntity::CallShadows(const HitInfo& hit, float rotateValue) {
    const AbilitySpecData& row = AbilityRow(Card_RollingSpear);
    int shadowCnt = ToWhole<int>(row.value_1) + ExtraShadows.Count() + SkinShadows.Count() + MoreSkinShadows.Count();
    int shadowAttackCnt = ToWhole<int>(row.value_2) + ExtraShadowSpears.Count() + SkinShadowSpears.Count();

    Node& effect = PutDown(_entity->GetCenterPos(), "VillainShadow");
    effect.SetRotation(rotateValue);
    if (auto* shadows = effect.Find<VillainShadow>()) shadows->Init(*_entity, hit, shadowCnt, shadowAttackCnt);
}

// --- Stink Bomb, and Stink Toad

ABILITY(PoisonBall, .handler = &AbilityEntity::OnRogueAbility3, .twinCallsAlike = true, .growth = FXPoisonBoom::Growth)

eAbilityReturnType AbilityEntity::OnRogueAbility3(eInputType, const AbilityAim& aim) {
    auto place = AimedPlace(aim);
    if (!place) return Cancel;

    RogueAbility3(*place);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::RogueAbility3(Vec2 endPos) {
    HitInfo hit = AbilityHit(*_entity, IsTwinActive(Card_PoisonBall) ? Card_PoisonBall : PoisonBall);
    // One stack for either form of the bomb.
    hit._ccData.push_back({eCCType::Poison, 1});

    Vec2 hand = _entity->GetCenterPos();
    if (auto* bomb = ShowAt(hand, "Orvane_Rogue_Ability_3").Find<FXPoisonBall>())
        bomb->InitRogue(*_entity, std::move(hit), hand, endPos);
}

// --- Nightshade, and Midnight Bloom

ABILITY(PoisonExplo, .handler = &AbilityEntity::OnRogueAbility4, .twinNeedsNoAim = true, .isGreat = true)

eAbilityReturnType AbilityEntity::OnRogueAbility4(eInputType, const AbilityAim& aim) {
    // RogueAbility4 raises this same flag, so a second cast can't start while the first is still
    // under way. This answers None and doesn't spend the ability.
    if (_entity->_updateLock) return None;
    auto place = AimedPlace(aim);
    if (!place) return Cancel;

    RogueAbility4(*place);
    UseAbility(aim._abilityType);
    return None;
}

// Prepares one hit for both forms. Nightshade hides him and bursts where he reappears; Midnight
// Bloom strikes the whole field and pushes him along. Either way ends in UnlockHero.
void AbilityEntity::RogueAbility4(Vec2 endPos) {
    constexpr float BudSeconds = .1f, BloomSeconds = .2f;
    bool blooms = IsTwinActive(Card_PoisonExplo);

    HitInfo hit = AbilityHit(*_entity, blooms ? Card_PoisonExplo : PoisonExplo);
    hit._poisonBoom = true;
    hit._fontSize = 70;
    AddBloomRunes(hit);
    BurstSlayers.Sharpen(hit);
    hit._monsterDamagePer += BurstAgainstMonsters.Share();
    hit._bossDamagePer += BurstAgainstBosses.Share();
    // Without the relic's stacks no poison entry is added at all, rather than one of zero.
    if (int stacks = ToWhole<int>(Relic(RelicEffect::DaggerPoisonStacks)); stacks > 0)
        hit._ccData.push_back({eCCType::Poison, stacks});

    _entity->_updateLock = true;
    DimGround();
    if (!blooms) return Vanish(endPos, std::move(hit));

    // The bud shows after .1 seconds and the bloom strikes after .2, both counted from the cast.
    Later(BudSeconds, [=, this] { ProcessRogueAbility4Hit(endPos); });
    Later(BloomSeconds, [=, this] { ProcessRogueAbility4Hit2(endPos, hit); });
}

// The order matters: the cast effect is shown where he still stands, then he is moved and hidden,
// and the burst appears at the new place.
void AbilityEntity::Vanish(Vec2 endPos, HitInfo hit) {
    constexpr float DimSeconds = .7f, HiddenSeconds = 1;
    ShowAt(_entity->GetPosition(), "Orvane_Rogue_Ability_4_Cast").SetScale({float(_entity->GetDirection()), 1});
    Later(DimSeconds, LightGround);

    // He may be stopped short of the aim by a wall, so everything that follows uses this place and
    // not endPos.
    Vec2 place = Wall::Stop(_entity->GetPosition(), endPos);
    GetNode().SetPosition(place);
    _entity->RefreshOrder();
    ShowSteps(*_entity, /*isShown=*/false);
    Tweens::Get().Kill(FadeIn);  // a burst may make the next one ready at once
    // Has to follow the kill above: a fade still running would go on writing its own alpha and
    // make him visible again.
    _entity->SetSkeletonColor(White.WithAlpha(0));

    if (auto* burst = ShowAt(place, "Orvane_Rogue_Ability_4").Find<FXPoisonExplo>())
        burst->Init(*_entity, std::move(hit));
    // Reappear is the only way out of this state here; it brings back his steps and his colour and
    // releases him.
    Later(HiddenSeconds, [this] { Reappear(); });
}

void AbilityEntity::Reappear() {
    constexpr float FadeSeconds = .25f;
    ShoutNightshade(*_entity);
    ShowSteps(*_entity, /*isShown=*/true);
    // The fade carries an id so that Vanish can stop it. That is needed because he is released
    // right below, while the fade still has .25 seconds to run.
    Animate(0.f, 1.f, FadeSeconds, [this](float alpha) { _entity->SetSkeletonColor(White.WithAlpha(alpha)); })
        .Id(FadeIn)
        .Of(*this);
    UnlockHero();
}

void AbilityEntity::ProcessRogueAbility4Hit(Vec2 endPos) {
    // Shown at his middle, but turned by the line from his position to the aim.
    ShowAt(_entity->GetCenterPos(), "rogue_ability_4")
        .SetRotation(Utils::GetZangleFromTwoPosition(_entity->GetPosition(), endPos));
}

// Strikes the field twice: first with the twin's extra blast, then .3 seconds later with the hit
// prepared at the cast.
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
    // The capture copies the hit itself, although the parameter is a reference, so it is still
    // there when the second strike comes.
    Later(BurstSeconds, [=, this] { StrikeWholeField(*_entity, hitInfo); });

    Vec2 from = _entity->GetPosition();
    // He is sent 7.5 units towards the aim however near or far that is. He is released when the
    // move ends, or right here if ForceMove answers false; without that he could stay locked.
    if (!_entity->ForceMove(from + (endPos - from).Normalized() * Way, Speed, MostSeconds, [this] { UnlockHero(); }))
        UnlockHero();
}
}
