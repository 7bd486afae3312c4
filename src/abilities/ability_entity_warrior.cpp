// The abilities of the greatsword: Gust Dash, Windmill, Sky Drop and Sword Flock, and their card twins.
#include "ability4.h"
#include "ability_kind.h"
#include "battle/collider_attack_controller.h"
#include "battle/orv_pool.h"
#include "cast_effects.h"
#include "core/angles.h"
#include "data/tables/spec_data_controller.h"
#include "effects/camera_shake.h"
#include "effects/effect_controller.h"
#include "effects/fx_common_damage.h"
#include "effects/fx_rolling_slash.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"
#include "engine/ui/effect_view.h"
#include "warrior_ability_a.h"
#include "warrior_ability_b.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

// Carries out the greatsword abilities, in which the movement or the swing comes first and the
// blow follows after a short delay. The handlers settle direction and target, the ability methods
// build the hit and start a dash or a row of swings, and the Process methods deal the blows when
// they are due. Values that must not change during a cast are captured at its start, while the
// twins are often asked again at each step. Dash, leap and windmill end in a delayed UnlockHero.
constexpr RuneBonus DashKillHeals{1}, DashFury{2}, DashProtects{3}, DashHastensLeap{4};
constexpr RuneBonus StormSize{65}, StormSeconds{66};
constexpr Slayers StormSlayers{.monsters{67}, .bosses{68}};

constexpr RuneBonus ExtraSwings{7}, SwingSize{8};
constexpr RuneBonus WavesOftener{69}, WaveSize{70}, WavesOftenerStill{71}, BigLastWave{72};
constexpr Slayers SwingSlayers{.monsters{5}, .bosses{6}};
constexpr SkinBonus SkinSwingSize{1}, SkinSwings{5}, BigFirstWave{36}, MoreSkinSwings{37}, MoreSkinSwingSize{38};
constexpr SkinBonus SwingsAgainstMonsters{39}, SwingsAgainstBosses{40};

constexpr RuneBonus SlamSooner{9}, LeapReach{11}, MountainSize{75}, MountainFury{76};
constexpr SkinBonus SkinLeapReach{6}, SlamAtOnce{62};
constexpr Slayers MountainSlayers{.monsters{73}, .bosses{74}};

constexpr RuneBonus ExtraSwords{16}, ExtraStrikes{79}, MoreExtraStrikes{80};
constexpr Slayers SwordSlayers{.monsters{14}, .bosses{13}}, ParadeSlayers{.monsters{77}, .bosses{78}};
constexpr SkinBonus SkinSwords{3}, SkinStrikes{41}, SwordsAgainstHeld{63}, StrikesAgainstHeld{64};

// Used for the registration of the ability and again for the drawn blades, so a change here
// affects both.
float SwingGrowth() { return SwingSize.Share() + SkinSwingSize.Share(); }

// Given to the registration as reachGrowth, so runes and skin lengthen the leap and not the blow.
float LeapGrowth() { return LeapReach.Share() + SkinLeapReach.Share(); }

constexpr float Ahead = 2.3f;           // of the hero, where his blade falls
constexpr float BladeSeconds = .2f;     // from the start of a swing until it falls
constexpr float RecoverySeconds = .7f;  // after a dash or a leap
constexpr float SlamSeconds = .3f;      // after a leap

void Quake() { Utils::StartNewEarthQuake(/*duration=*/.2f, /*delay=*/0, /*factor=*/.3f); }

// Dash and leap renew one and the same buff.
void Enrage(Entity& hero, RuneBonus fury) {
    if (!fury.Has()) return;
    // The number is DashFury's whichever rune is passed in, while duration and strength come from
    // the rune itself. A second value of 20 becomes .2.
    hero._ccEntity->PushBuff({._rNo = DashFury.id,
                              ._ccType = eCCType::DamagePerUp,
                              ._duration = fury.Value(),
                              ._value1 = fury.SecondValue() * .01f});
}
}

// Starts the swing now and shows the effect when the blade falls. The place is fixed by the
// caller, so it doesn't follow him if he moves within those .2 seconds.
void AbilityEntity::WarriorCastingAction(const std::string& fxName, int direction, Vec2 pos) {
    Swing();
    Later(BladeSeconds, [=, this] { ShowWarriorEffectByName(fxName, direction, pos); });
}

// direction must be 1 or -1, since it mirrors the drawing as well as choosing the side; 0 would
// flatten the effect to nothing.
Node& AbilityEntity::ShowWarriorEffectByName(const std::string& fxName, int direction, std::optional<Vec2> pos) {
    constexpr float BelowMiddle = .3f;
    Node& effect = EffectController::CreateFx(fxName);
    // Without a given place the effect stands 2.3 units before him and .3 below his middle,
    // measured from where he is at the time of this call.
    effect.SetWorldPosition(pos.value_or(_entity->GetCenterPos() + Vec2{float(direction) * Ahead, -BelowMiddle}));
    effect.SetScale({float(direction), 1});
    return effect;
}

// --- Gust Dash, and Storm Dash

ABILITY(Ability_1, .handler = &AbilityEntity::OnWarriorAbility1)

eAbilityReturnType AbilityEntity::OnWarriorAbility1(eInputType inputType, const AbilityAim& aim) {
    constexpr float BeyondTarget = 2.5f;
    Vec2 way = aim.Direction * aim._maxSize;
    if (aim.IsAtRest()) {
        auto target = TargetWithin(aim._maxSize);
        if (!target) return Cancel;
        // He runs 2.5 units past the target but no further than his reach: with a reach of 6, a
        // target at 3 gives 5.5 and one at 5 gives 6.
        way = target->direction * std::min(aim._maxSize, target->distance + BeyondTarget);
    }
    if (inputType != eInputType::Up) return Cancel;

    WarriorAbility1(_entity->GetPosition() + way, AbilityHit(*_entity, Ability_1));
    UseAbility(aim._abilityType);
    return None;
}

// Grants what the dash brings before he moves, then sends a collider along with him and strikes
// once more on arrival. The hit comes in by value because StormSlayers sharpens it here.
void AbilityEntity::WarriorAbility1(Vec2 endPos, HitInfo sendHitInfo) {
    ResetCoolTime(Ability_3, DashHastensLeap.Value());
    Enrage(*_entity, DashFury);
    // Set outright and not added, so a new dash starts the protection afresh.
    if (DashProtects.Has()) _entity->_ccEntity->_protectTime = DashProtects.Value();
    Tremble();

    // The storm gets a hit of its own, which RaiseStorm sharpens; the dash's hit is sharpened
    // separately below. Neither gets the bonus twice.
    if (IsTwinActive(Card_Ability_1)) RaiseStorm(AbilityHit(*_entity, Card_Ability_1));
    StormSlayers.Sharpen(sendHitInfo);

    // The rune is asked at each kill, not at the cast, and every kill by the dash collider heals
    // him again.
    auto onKill = [this] {
        if (DashKillHeals.Has()) HealHero(DashKillHeals.Share());
    };
    Lease<ColliderAttackController> area = ColliderAttackController::CreateCollider(
        *_entity, sendHitInfo, {.collSize = 1.9f, .update = true, .onKill = onKill});
    if (area) area->SetParentColl(GetNode());

    // Must come before the dash, because the gust is measured from where he still stands.
    ShowGust(endPos);
    // The side is worked out while he is still at the start. On arrival he stands at endPos, and
    // there would be no side left to tell.
    Dash(endPos, [this, area, sendHitInfo, direction = SideOf(endPos)] {
        ProcessWarriorAbility1Hit(sendHitInfo, direction);
        // The collider stays with him for .7 seconds after the landing and goes just before he is
        // released.
        Later(RecoverySeconds, [this, area] {
            if (area) area->RemoveCollider();
            UnlockHero();
        });
    });
}

void AbilityEntity::ShowGust(Vec2 endPos) {
    constexpr float DrawnLength = 6;
    // From start to end of the dash; it gives the gust both its angle and its length.
    Vec2 way = endPos - _entity->GetPosition();
    Node& gust = EffectController::CreateFx("FXGust");
    gust.SetWorldPosition(_entity->GetCenterPos());
    gust.SetRotation(way.Angle());
    // Only the length is stretched: a dash of 9 units draws the gust at 9 / 6 = 1.5 times its
    // size, with the height unchanged.
    gust.SetScale({way.Length() / DrawnLength, 1});
}

void AbilityEntity::RaiseStorm(HitInfo hit) {
    const AbilitySpecData& row = AbilityRow(Card_Ability_1);
    float seconds = row.value_2 + StormSeconds.Value();
    StormSlayers.Sharpen(hit);

    // The effect is kept longer than the storm itself, so that it isn't taken away while the storm
    // is still running.
    Node& effect = ShowOn(*_entity, "warrior_ability_1", seconds + EffectController::UsualSeconds);
    Grow(effect, StormSize.Share());
    if (auto* storm = effect.Find<WarriorAbilityA>()) storm->Init(*_entity, std::move(hit), seconds, row.value_1);
}

// The blade falls .2 seconds after the swing begins. The hit is captured as a copy, so it outlives
// the caller's.
void AbilityEntity::ProcessWarriorAbility1Hit(const HitInfo& hitInfo, int direction) {
    Swing();
    Later(BladeSeconds, [=, this] {
        Node& effect = ShowWarriorEffectByName("Orvane_Warrior_Ability_1", direction);
        if (auto* slash = effect.Find<FXCommonDamage>()) slash->Init(*_entity, hitInfo);
    });
}

// --- Windmill, and Wild Windmill

// What all swings of one cast share.
struct AbilityEntity::Whirl {
    // direction is just the side, 1 or -1, for facing and mirroring. The real angle of the aim is
    // in rotateValue.
    int direction, atkCnt;
    float rotateValue;
    int attackInterval;  // swings from one wave to the next
    float monsterDamagePer, bossDamagePer;
};

ABILITY(Ability_2, .handler = &AbilityEntity::OnWarriorAbility2, .growth = SwingGrowth)

eAbilityReturnType AbilityEntity::OnWarriorAbility2(eInputType, const AbilityAim& aim) {
    constexpr int UsualSwings = 6;
    constexpr float WindUpSeconds = 1;

    Vec2 direction = aim.Direction.Normalized();
    if (aim.IsAtRest()) {
        // Wild Windmill finds a target at any distance, the plain one only within its range. This
        // matters only without an aim by hand.
        auto target = TargetWithin(IsTwinActive(Card_Ability_2) ? INFINITY : aim._range);
        if (!target) return Cancel;
        direction = target->direction;
    }

    int swings = UsualSwings + ExtraSwings.Count() + SkinSwings.Count() + MoreSkinSwings.Count();
    // Shows the first blow at a place ahead of him along the aim. The direction passed is 1
    // whatever the side, so this effect isn't mirrored.
    WarriorCastingAction("Orvane_Warrior_Ability_2", /*direction=*/1, _entity->GetPosition() + direction * Ahead);
    // The swings begin a second after the cast, with direction and count already settled. The
    // ability counts as used from the cast on, not from the first swing.
    Later(WindUpSeconds, [=, this] { WarriorAbility2(direction, swings); });
    UseAbility(aim._abilityType);
    return None;
}

// Gathers what the swings share, locks him facing the aim and schedules them .1 seconds apart. Six
// swings take .5 seconds from the first to the last.
void AbilityEntity::WarriorAbility2(Vec2 direction, int atkCnt) {
    constexpr int UsualWaveInterval = 4;
    constexpr float SwingSeconds = .1f;
    Whirl whirl{.direction = direction.x < 0 ? -1 : 1,
                .atkCnt = atkCnt,
                .rotateValue = Utils::GetZangleFromTwoPosition({}, direction),
                .attackInterval = UsualWaveInterval - WavesOftener.Count() - WavesOftenerStill.Count(),
                .monsterDamagePer = SwingsAgainstMonsters.Share(),
                .bossDamagePer = SwingsAgainstBosses.Share()};

    LockHero(whirl.direction);
    for (int idx = 0; idx < atkCnt; ++idx)
        Later(float(idx) * SwingSeconds, [=, this] { ProcessWarriorAbility2Hit(whirl, idx); });
}

void AbilityEntity::ProcessWarriorAbility2Hit(const Whirl& whirl, int idx) {
    constexpr float RestSeconds = .3f;
    // The last swing sees to the release, .3 seconds after itself, so the lock lasts as long as
    // there are swings.
    if (idx == whirl.atkCnt - 1) Later(RestSeconds, [this] { UnlockHero(); });

    // Asked at each swing, so the rest of a windmill changes its form if the twin starts or ends
    // midway.
    bool isWild = IsTwinActive(Card_Ability_2);
    HitInfo hit = isWild ? TwinsExtraHit(*_entity, Card_Ability_2) : AbilityHit(*_entity, Ability_2);
    hit._monsterDamagePer += whirl.monsterDamagePer;
    hit._bossDamagePer += whirl.bossDamagePer;
    SwingSlayers.Sharpen(hit);
    // The wave takes its copy here, after the damage bonuses and before the knock-back is set.
    // Moving this line down would give it the blade's shove, or a hit already moved away.
    if (isWild) ThrowWave(whirl, idx, hit);

    Node& effect = ShowOn(*_entity, "FXRollingSlash");
    Node& sails = ShowOn(*_entity, isWild ? "FXWildWindmill" : "FXWindmill");
    // The slash and the sails share one angle and one growth, so the drawing fits the blow.
    for (Node* part : {&effect, &sails}) {
        part->SetRotation(whirl.rotateValue);
        Grow(*part, SwingGrowth() + MoreSkinSwingSize.Share());
    }
    hit._knockBackValue = .2f;
    if (auto* slash = effect.Find<FXRollingSlash>()) slash->Init(*_entity, std::move(hit), /*hideParticle=*/true);

    // One turn of the hero lasts two swings.
    Tremble();
    // A swing comes every .1 seconds, so a new turn starts every .2, at swings 0, 2 and 4.
    if (idx % 2 == 0 && _entity->_skeleton && !_entity->IsDeath()) _entity->_skeleton->PlayOver("Spin");
}

// Called for each swing, but most often returns without a wave. With an interval of 4 and six
// swings, waves leave at swings 0 and 4.
void AbilityEntity::ThrowWave(const Whirl& whirl, int idx, HitInfo hit) {
    constexpr float MostAside = 15;  // degrees
    // A big wave needs no turn in the interval: the last of six swings, number 5, isn't due at an
    // interval of 4 and still throws one with the rune.
    bool isBig = (idx == 0 && BigFirstWave.Has()) || (idx == whirl.atkCnt - 1 && BigLastWave.Has());
    // The interval can shrink to 0, and a remainder by zero is undefined, so then only the first
    // swing counts as due.
    bool isDue = whirl.attackInterval == 0 ? idx == 0 : idx % whirl.attackInterval == 0;
    if (!isBig && !isDue) return;

    Node& effect = EffectController::CreateFx(isBig ? "warrior_ability_2_Big" : "warrior_ability_2");
    // Big waves fly straight along the aim; the usual ones stray up to 15 degrees to either side.
    effect.SetRotation(whirl.rotateValue + (isBig ? 0 : GameLoop::Get().random.Range(-MostAside, MostAside)));
    effect.SetWorldPosition(_entity->GetCenterPos());
    effect.SetScale({float(whirl.direction), 1});
    Grow(effect, WaveSize.Share());

    if (auto* wave = effect.Find<WarriorAbilityB>()) wave->Init(*_entity, std::move(hit));
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_kapian_2");
}

// --- Sky Drop, and Mountain Drop

ABILITY(
    Ability_3, .handler = &AbilityEntity::OnWarriorAbility3, .needsNoAim = true, .reachGrowth = LeapGrowth,
    .chargeHaste = [] { return SlamSooner.Share(); }, .chargesAtOnce = SlamAtOnce)

eAbilityReturnType AbilityEntity::OnWarriorAbility3(eInputType inputType, const AbilityAim& aim) {
    constexpr float ShortOfTarget = 1.5f;
    // The leap always goes to an enemy. The direction of the aim plays no part, just its reach,
    // and without a target there is no leap.
    auto target = TargetWithin(aim._maxSize);
    if (!target || inputType != eInputType::Up) return Cancel;

    // He lands 1.5 units short of the target: at 5 he leaps 3.5. A target already within 1.5 is
    // leapt at in full, as subtracting would turn the way backwards.
    float distance = target->distance > ShortOfTarget ? target->distance - ShortOfTarget : target->distance;
    WarriorAbility3(_entity->GetPosition() + target->direction * distance);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::WarriorAbility3(Vec2 endPos) {
    // Built before the leap and carried along, so bonuses gained or lost in the air don't change
    // it.
    HitInfo hit = AbilityHit(*_entity, IsTwinActive(Card_Ability_3) ? Card_Ability_3 : Ability_3);
    MountainSlayers.Sharpen(hit);
    Enrage(*_entity, MountainFury);

    Dash(endPos, [this, hit, direction = SideOf(endPos)] {
        constexpr float Shortest = .05f;
        // The usual wait of .3 seconds shrinks with the rune: a share of .5 leaves .15. It never
        // falls below .05, even for a slam at once, because ShowLeap divides by it.
        float seconds = std::max(SlamAtOnce.Has() ? 0 : SlamSeconds * (1 - SlamSooner.Share()), Shortest);
        ShowLeap(direction, seconds);
        Later(seconds, [=, this] { ProcessWarriorAbility3Hit(direction, hit); });
        // Counted from the landing and not from the slam, so a quicker slam doesn't release him
        // sooner.
        Later(RecoverySeconds, [this] { UnlockHero(); });
    });
}

// He is in the air until the slam, and with the twin so is the mountain.
void AbilityEntity::ShowLeap(int direction, float seconds) {
    // With a slam at once there is no time in the air to show, so the leap is left out.
    if (_entity->_skeleton && !_entity->IsDeath() && !SlamAtOnce.Has()) _entity->_skeleton->PlayOver("Leap");
    if (!IsTwinActive(Card_Ability_3)) return;

    Node& mountain = ShowWarriorEffectByName("FXMountain", direction);
    Grow(mountain, MountainSize.Share());
    // The fall is sped up to end with the wait: with .15 seconds left it runs at .3 / .15 = 2
    // times its speed, and at the shortest wait 6 times.
    if (auto* fall = mountain.FindBelow<EffectView>()) fall->speed = SlamSeconds / seconds;
}

void AbilityEntity::ProcessWarriorAbility3Hit(int direction, HitInfo hitInfo) {
    if (SlamStuns.Has()) hitInfo._ccData.push_back({eCCType::Stun, SlamStuns.Count()});

    Node& effect = ShowWarriorEffectByName("Orvane_Warrior_Ability_3", direction);
    Grow(effect, MountainSize.Share());
    if (auto* slam = effect.Find<FXCommonDamage>()) slam->Init(*_entity, std::move(hitInfo));
    Quake();
}

// --- Sword Flock, and Sword Parade

ABILITY(Ability_4, .handler = &AbilityEntity::OnWarriorAbility4, .needsNoAim = true, .isGreat = true)

eAbilityReturnType AbilityEntity::OnWarriorAbility4(eInputType, const AbilityAim& aim) {
    WarriorAbility4();
    UseAbility(aim._abilityType);
    return Use;
}

// Calls the swords that stay with him and, with the twin, lets giant swords strike one after
// another. He isn't locked meanwhile.
void AbilityEntity::WarriorAbility4() {
    constexpr float SoundSeconds = .5f, StrikeSeconds = .6f;
    Later(SoundSeconds, [] { ORVSound::PlaySingleSound("yinxiao_juese_zhongjixing_001"); });
    if (!_entity->IsSpeeching()) ShoutName(*_entity, Ability_4, /*seconds=*/1);

    EffectController::CreateFx("Orvane_Warrior_Ability_4_Cast").SetWorldPosition(_entity->GetPosition());
    PrepareWarriorAbility4();
    if (!IsTwinActive(Card_Ability_4)) return;

    int strikes = 1 + ExtraStrikes.Count() + MoreExtraStrikes.Count() + SkinStrikes.Count();
    // Giants appear .6 seconds apart and each takes a second to fall, so three of them hit after
    // 1, 1.6 and 2.2 seconds.
    for (int idx = 0; idx < strikes; ++idx)
        Later(float(idx) * StrikeSeconds, [=, this] { ProcessWarriorAbility4Hit(idx); });
}

void AbilityEntity::PrepareWarriorAbility4() {
    constexpr int UsualSwords = 4;
    // Each sword takes a slot by its index, so there can't be more swords than slots, whatever
    // runes and skins add.
    int swords = std::min(UsualSwords + ExtraSwords.Count() + SkinSwords.Count(), Ability4::SlotCount);

    for (int idx = 0; idx < swords; ++idx) {
        auto* sword = ORVObjectPool::Instance()->PopComponentFromPool<Ability4>("Orvane_Warrior_Ability_4");
        // If the pool has nothing to give, the swords already called stay and the remaining ones
        // are given up.
        if (!sword) return;

        HitInfo hit = SwordHit(AbilityHit(*_entity, IsTwinActive(Card_Ability_4) ? Card_Ability_4 : Ability_4));
        hit._fontSize = 70;
        hit._moveNotDamage += SwordsAgainstHeld.Share();

        // Set before Init, so the sword already knows its slot when it starts.
        sword->idx = idx;
        sword->Init(*_entity, std::move(hit));
        _abilityObjList.emplace_back(sword);
    }
}

// Common to the small swords and the giants, so both sets of slayer runes count for either of
// them.
HitInfo AbilityEntity::SwordHit(HitInfo hit) const {
    SwordSlayers.Sharpen(hit);
    ParadeSlayers.Sharpen(hit);
    hit._fontColor = _rareAbilityColor;
    return hit;
}

// The giant swords come down to his right and to his left in turn.
void AbilityEntity::ProcessWarriorAbility4Hit(int idx) {
    constexpr float Size = 1.3f, FallSeconds = 1;
    Node& giant = EffectController::CreateFx("warrior_ability_4");
    // A negative width mirrors the drawing, which puts every second sword on the other side
    // without a second effect.
    giant.SetScale({idx % 2 == 0 ? Size : -Size, Size});
    giant.SetWorldPosition(_entity->GetPosition());
    // The blow waits until the sword has come down; the drawing alone does no harm here.
    Later(FallSeconds, [this] { ProcessWarriorAbility4Collider(); });
}

void AbilityEntity::ProcessWarriorAbility4Collider() {
    constexpr float WholeField = 80;
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_kapian_4_1", /*volume=*/1.3f);
    Quake();

    HitInfo hit = SwordHit(TwinsExtraHit(*_entity, Card_Ability_4));
    hit._fontSize = 80;
    hit._moveNotDamage += StrikesAgainstHeld.Share();
    // Centred on where he stands at the moment of impact, not where the giant was shown a second
    // before.
    if (auto* area = ColliderAttackController::CreateCollider(*_entity, std::move(hit), {.collSize = WholeField}))
        area->GetNode().SetWorldPosition(_entity->GetPosition());
}
}
