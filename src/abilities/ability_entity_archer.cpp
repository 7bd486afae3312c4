// The abilities of the bow: Swallow Flight, Woodpecker, Falcon Shot and Hornet Nest, and their card twins.
#include "ability_kind.h"
#include "archer_ability_a.h"
#include "archer_ability_b.h"
#include "battle/orv_entity.h"
#include "cast_effects.h"
#include "core/angles.h"
#include "data/tables/spec_data_controller.h"
#include "effects/fx_charge_shot.h"
#include "effects/fx_poison_ball.h"
#include "engine/game_loop.h"
#include "swallows.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

// Carries out the bow's casts: a handler checks the input and the aim, fires the ability, then
// calls UseAbility, so a cancelled cast never gets that far. The ability methods build a HitInfo,
// add the runes and skins declared here, and schedule single shots through Later, which means
// targets, positions and twin states may be read well after the cast. Swallow Flight and
// Woodpecker can call each other. The call made for joining in carries a share of the shots, and
// that share also stops it from calling back.
constexpr RuneBonus SwallowFury{17}, ExtraSwallows{20}, MoreExtraSwallows{81}, WoodpeckerJoins{84};
constexpr Slayers SwallowSlayers{.monsters{82}, .bosses{83}};
constexpr SkinBonus SkinSwallows{7}, SwallowsPierce{46}, MoreSkinSwallows{47};
constexpr SkinFury SwallowSkinFury{.percent{16}, .buffNumber = 16000, .seconds = 5};

constexpr RuneBonus PeckFury{22}, PeckSwallows{23}, PeckShoves{24}, ExtraVolleys{85}, SwallowsJoin{88};
constexpr Slayers VolleySlayers{.monsters{86}, .bosses{87}};
constexpr SkinBonus PeckSkinSwallows{11}, SkinVolleys{42};
constexpr SkinFury PeckSkinFury{.percent{10}, .buffNumber = 10000, .seconds = 5};

constexpr RuneBonus FalconSooner{25}, FalconStuns{26}, FalconSwallows{27}, FalconFury{28}, FalconCritical{89},
    Falcons{92};
constexpr Slayers FalconSlayers{.monsters{90}, .bosses{91}};
constexpr SkinBonus FalconSkinSwallows{14}, SkinFalcons{43}, FalconAtOnce{68};
constexpr SkinFury FalconSkinFury{.percent{13}, .buffNumber = 13000, .seconds = 5};

constexpr RuneBonus SwarmCritical{93}, ExtraSwarms{96};
constexpr Slayers NestSlayers{.monsters{29}, .bosses{30}}, SwarmSlayers{.monsters{94}, .bosses{95}};
constexpr SkinBonus NestAgainstBosses{9}, NestAgainstMonsters{12}, SkinSwarms{44}, MoreSkinSwarms{45}, SwarmsSooner{71};

constexpr char PlainArrow[] = "Orvane_Archer_Base", TwinArrow[] = "archer_ability_2";

// Without a share the count passes unchanged. With one, 4 shots at a share of .5 become 2.
int ShareOfShots(int count, std::optional<float> share) { return share ? ToWhole<int>(float(count) * *share) : count; }

// Either of the two runes by which one ability joins in with the other takes its share from this one.
float JoiningShare() { return WoodpeckerJoins.TableValue() * .01f; }

// Degrees beside the aim. More than four are spread evenly.
std::vector<float> FanOf(int falcons) {
    // Degrees from the outermost falcon on one side to the outermost on the other. Six falcons
    // give i / 5 - .5 times 60: -30, -18, -6, 6, 18 and 30.
    constexpr float Widest = 60;
    static const std::vector<float> fans[] = {{}, {0}, {-8.5f, 8.5f}, {0, -30, 30}, {-10, 10, 25, -25}};
    // The table is indexed by the number of falcons, 0 to 4, and a negative count is read as 0.
    // The even spread below therefore starts at five, and its division by falcons - 1 never meets
    // zero.
    if (falcons < std::ssize(fans)) return fans[std::max(falcons, 0)];

    std::vector<float> fan;
    for (int i = 0; i < falcons; ++i) fan.push_back(Widest * (float(i) / float(falcons - 1) - .5f));
    return fan;
}

// A fan without a middle would pass a far target on both sides: it closes until its inner pair grazes him.
std::vector<float> FanAt(float distance, int falcons) {
    // How far to the side of the target the inner pair may pass.
    constexpr float MostAside = .8f;  // world units
    std::vector<float> fan = FanOf(falcons);
    if (fan.empty()) return fan;

    // An odd fan has a falcon at 0 degrees, so inner is 0 and the fan keeps its width at any
    // distance.
    float inner = std::abs(std::ranges::min(fan, {}, [](float aside) { return std::abs(aside); }));
    // The angle at which a shot is MostAside off the line after flying the distance. At 10 units
    // that is about 4.6 degrees, so a pair at 8.5 closes to 4.6; up to about 5.3 units the pair
    // stays as it is.
    float widestInner = Vec2{distance, MostAside}.Angle();
    if (inner > widestInner)
        for (float& aside : fan) aside *= widestInner / inner;
    // The whole fan shrinks by one factor, so four falcons at 10 and 25 degrees keep their
    // proportions.
    return fan;
}
}

// --- Swallow Flight, and Swallow Summer

ABILITY(DashShot, .handler = &AbilityEntity::OnArcherAbility1)

eAbilityReturnType AbilityEntity::OnArcherAbility1(eInputType inputType, const AbilityAim& aim) {
    if (inputType != eInputType::Up) return Cancel;

    // The volley is marked as automatic when he casts without aiming, and the pose is then struck
    // only if an enemy is near.
    ArcherAbility1({.endPos = AimedAnywhere(aim), .isAuto = aim.IsAtRest()});
    // Granted here and not in ArcherAbility1, so swallows that merely join a Woodpecker don't
    // bring this fury; SwallowSkinFury is granted further down and comes with both.
    GrantFury(*_entity, SwallowFury);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::ArcherAbility1(Volley volley) {
    constexpr int UsualArrows = 4, AtOnce = 3;
    constexpr float ArrowSeconds = .05f, FlockSeconds = .1f;
    // A volley with a share or a forced count was sent by something other than the player's cast.
    // It strikes no pose and calls no Woodpecker, which keeps the two abilities from calling each
    // other without end.
    bool isOwnCast = !volley.cntDecrease && !volley.forceCnt;
    bool isSummer = IsTwinActive(Card_DashShot);

    SwallowSkinFury.Grant(*_entity);
    Tremble();
    if (isOwnCast && (!volley.isAuto || IsAnyEnemyNear()))
        StrikePose(SideOf(volley.endPos), {.speed = 2.5f, .seconds = .15f, .hasTrail = true});

    int usual = isSummer ? ToWhole<int>(AbilityRow(Card_DashShot).value_1) : UsualArrows;
    usual += SkinSwallows.Count() + MoreSkinSwallows.Count() + ExtraSwallows.Count() + MoreExtraSwallows.Count();
    // A forced count wins over both the usual number and the share.
    int arrows = volley.forceCnt.value_or(ShareOfShots(usual, volley.cntDecrease));
    bool isSpear = SwallowsPierce.Has();

    if (!isSummer) {
        // Joining swallows look like the twin's arrows even when Swallow Summer itself is not
        // active.
        const char* arrowName = volley.cntDecrease ? TwinArrow : PlainArrow;
        for (int i = 0; i < arrows; ++i)
            Later(float(i) * ArrowSeconds, [=, this] { ProcessArcherAbility1Hit2(isSpear, arrowName); });
        return;
    }

    // Integer division groups the arrows in threes: 0 to 2 leave at once, 3 to 5 after .1 seconds,
    // 6 to 8 after .2.
    for (int i = 0; i < arrows; ++i)
        Later(float(i / AtOnce) * FlockSeconds, [=, this] { ProcessArcherAbility1Hit(isSpear); });
    // The share passed on marks the Woodpecker as joining, so LooseVolleys won't answer with
    // swallows of its own.
    if (isOwnCast && WoodpeckerJoins.Has() && _entity->_target)
        ArcherAbility2(_entity->_target->GetCenterPos(), JoiningShare());
}

bool AbilityEntity::IsAnyEnemyNear() const {
    // World units, measured between positions and not from edge to edge.
    constexpr float Near = 5;
    return std::ranges::any_of(ORVEntity::Instance()->_enemyTeamList, [this](const Lease<Entity>& enemy) {
        return enemy && Distance(enemy->GetPosition(), _entity->GetPosition()) < Near;
    });
}

void AbilityEntity::ProcessArcherAbility1Hit2(bool isSpear, const std::string& arrowName) {
    if (auto* arrow = SendSwallow(*_entity, arrowName)) arrow->_isSpear = isSpear;
}

// Each of the twin's arrows picks an enemy of its own.
void AbilityEntity::ProcessArcherAbility1Hit(bool isSpear) {
    // Chosen when the arrow is due, not at the cast. If nobody is found then, this arrow is
    // dropped and the later ones still try.
    Entity* enemy = ORVEntity::Instance()->GetRandomTarget(*_entity);
    if (!enemy) return;

    HitInfo hit = AbilityHit(*_entity, Card_DashShot);
    SwallowSlayers.Sharpen(hit);
    // The delay is rolled for each arrow, so three that leave together don't behave as one.
    GuidedShot shot{.delay = GameLoop::Get().random.Range(.4f, .65f), .endTarget = false};
    auto* arrow = LooseGuidedArrow(*_entity, TwinArrow, std::move(hit), enemy->GetCenterPos(), shot);
    if (!arrow) return;

    arrow->_speed = 70;
    arrow->_homingAngle = 600;
    arrow->_isSpear = isSpear;
}

// The swallows that fly along with another ability.
void AbilityEntity::SendAlong(int arrows, const std::string& arrowName) {
    // The name is captured by value because the escorts leave after this call has returned. A
    // count of zero sends none.
    for (int i = 0; i < arrows; ++i) Later(float(i) * EscortSeconds, [=, this] { SendEscort(*_entity, arrowName); });
}

// --- Woodpecker, and Woodpecker Choir

// Arrows leave from his middle, so that is where he aims from.
Vec2 AbilityEntity::ShotAt(const AbilityAim& aim) const {
    Entity* target = LivingTarget();
    // Aimed by hand, the result lies just one unit from his middle and gives a direction, not a
    // place. Callers that measure the distance to it get 1.
    return aim.IsAtRest() && target ? target->GetCenterPos() : _entity->GetCenterPos() + aim.Direction.Normalized();
}

ABILITY(MultiShot, .handler = &AbilityEntity::OnArcherAbility2)

eAbilityReturnType AbilityEntity::OnArcherAbility2(eInputType inputType, const AbilityAim& aim) {
    if (inputType != eInputType::Up) return None;

    ArcherAbility2(ShotAt(aim));
    UseAbility(aim._abilityType);
    return None;
}

// cntDecrease is set when the Woodpecker joins Swallow Summer. Such a call takes the volley path
// even without the Choir, and still grants both furies and sends its escorts.
void AbilityEntity::ArcherAbility2(Vec2 endPos, std::optional<float> cntDecrease) {
    constexpr int Pecks = 8;
    constexpr float PeckSeconds = .15f;
    bool isChoir = IsTwinActive(Card_MultiShot);

    GrantFury(*_entity, PeckFury);
    PeckSkinFury.Grant(*_entity);
    if (!isChoir) StrikePose(SideOf(endPos), {.speed = 3.5f, .seconds = .3f});

    // Worked out once at the cast, so all pecks keep to this line although he or his target may
    // move meanwhile.
    float rotate = Utils::GetZangleFromTwoPosition(_entity->GetCenterPos(), endPos);
    if (isChoir || cntDecrease) {
        LooseVolleys(endPos, cntDecrease, rotate);
    } else {
        // Eight pecks .15 seconds apart: the last leaves 1.05 seconds after the first.
        for (int idx = 0; idx < Pecks; ++idx)
            Later(float(idx) * PeckSeconds, [=, this] { ProcessArcherAbility2Hit2(rotate, idx); });
    }
    SendAlong(PeckSkinSwallows.Count() + PeckSwallows.Count(),
              isChoir || IsTwinActive(Card_DashShot) ? TwinArrow : PlainArrow);
}

void AbilityEntity::ProcessArcherAbility2Hit2(float rotate, int idx) {
    constexpr float UsualShove = .5f, Speed = 45;
    // The flash belongs to the cast as a whole, so only the first peck shows it.
    if (idx == 0) ShowOn(*_entity, "Orvane_Archer_Ability_2").SetRotation(rotate + 90);  // it is drawn to the right
    Tremble();

    auto* arrow = ShowOn(*_entity, PlainArrow).Find<RoleArrowEmissive>();
    if (!arrow) return;

    HitInfo hit = AbilityHit(*_entity, MultiShot);
    // The rune's value replaces the usual shove and isn't added to it.
    hit._knockBackValue = PeckShoves.Has() ? PeckShoves.Value() : UsualShove;
    arrow->InitCannon(*_entity, std::move(hit), rotate, {.fxHitName = "RoleArrowHit", .speed = Speed});
    arrow->_isSpear = true;
}

void AbilityEntity::LooseVolleys(Vec2 endPos, std::optional<float> cntDecrease, float rotate) {
    constexpr int AtOnce = 2;
    constexpr float PairSeconds = .15f;
    int usual = ToWhole<int>(AbilityRow(Card_MultiShot).value_1) + SkinVolleys.Count() + ExtraVolleys.Count();
    // Volleys go in pairs: numbers 0 and 1 at once, 2 and 3 after .15 seconds, 4 and 5 after .3.
    for (int i = 0; i < ShareOfShots(usual, cntDecrease); ++i)
        Later(float(i / AtOnce) * PairSeconds, [=, this] { ProcessArcherAbility2Hit(endPos, cntDecrease, rotate); });

    // Only the player's own cast calls the swallows. They are sent with a share, which in turn
    // keeps ArcherAbility1 from calling the Woodpecker.
    if (!cntDecrease && SwallowsJoin.Has() && _entity->_target)
        ArcherAbility1({.endPos = _entity->_target->GetCenterPos(), .isAuto = true, .cntDecrease = JoiningShare()});
}

void AbilityEntity::ProcessArcherAbility2Hit(Vec2 endPos, std::optional<float> cntDecrease, float rotate) {
    constexpr Vec2 Around{1, 2.6f};
    // The twin may have ended between the cast and this volley; then the rest of an own cast is
    // dropped. A joining volley doesn't depend on the Choir and goes on.
    if (!cntDecrease && !IsTwinActive(Card_MultiShot)) return;

    Random& random = GameLoop::Get().random;
    // Somewhere in a box 2 units wide and 5.2 high around his middle, taken from where he stands
    // now.
    Vec2 place = _entity->GetCenterPos() + Vec2{random.Range(-Around.x, Around.x), random.Range(-Around.y, Around.y)};
    // A joining volley aims anew from its own place at the present target, or at the old end point
    // if there is none. The volleys of an own cast keep the common angle and fly parallel.
    if (cntDecrease)
        rotate = Utils::GetZangleFromTwoPosition(place, _entity->_target ? _entity->_target->GetCenterPos() : endPos);

    HitInfo hit = AbilityHit(*_entity, cntDecrease ? MultiShot : Card_MultiShot);
    // A joining volley takes its hit from the plain ability, yet still carries the twin's id.
    hit._abilityId = AbilityId(Card_MultiShot);
    hit._knockBackValue = PeckShoves.Value();
    VolleySlayers.Sharpen(hit);

    Node& effect = ShowAt(place, "archer_ability_1");
    effect.SetRotation(rotate);
    if (auto* volley = effect.Find<ArcherAbilityA>()) volley->Init(*_entity, std::move(hit));
}

// --- Falcon Shot, and Thunder Falcon

ABILITY(
    ChainShooting, .handler = &AbilityEntity::OnArcherAbility3, .twinCallsAlike = true,
    .chargeHaste = [] { return FalconSooner.Share(); }, .chargesAtOnce = FalconAtOnce)

eAbilityReturnType AbilityEntity::OnArcherAbility3(eInputType inputType, const AbilityAim& aim) {
    if (inputType != eInputType::Up) return None;

    ArcherAbility3(ShotAt(aim), /*charge=*/aim._value1);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::ArcherAbility3(Vec2 endPos, float charge) {
    GrantFury(*_entity, FalconFury);
    FalconSkinFury.Grant(*_entity);
    StrikePose(endPos.x > _entity->GetPosition().x ? 1 : -1, {.speed = 3.5f, .seconds = .25f});
    SendAlong(FalconSkinSwallows.Count() + FalconSwallows.Count(), PlainArrow);

    float rotate = Utils::GetZangleFromTwoPosition(_entity->GetCenterPos(), endPos);
    // The rune's count stands in for the usual single falcon, while the skin's is added on top. A
    // rune count of 2 with 1 from the skin makes three, at 0, -30 and 30 degrees.
    int falcons = (Falcons.Has() ? Falcons.Count() : 1) + SkinFalcons.Count();
    // With a hand aim the distance is 1, where the inner pair may stand up to about 38 degrees
    // aside, so the fan stays open. It closes only on a target further off.
    for (float aside : FanAt(Distance(_entity->GetCenterPos(), endPos), falcons)) LooseFalcon(rotate + aside, charge);
}

void AbilityEntity::LooseFalcon(float rotate, float charge) {
    bool isThunder = IsTwinActive(Card_ChainShooting);
    HitInfo hit = AbilityHit(*_entity, isThunder ? Card_ChainShooting : ChainShooting);
    // A charge of .5 scales the hit by 1.5. This comes before the runes are added, so their
    // bonuses enter at the same size whatever the charge.
    hit.Scale(1 + charge);
    hit._criticalPer += FalconCritical.Value();
    FalconSlayers.Sharpen(hit);
    if (FalconStuns.Has()) hit._ccData.push_back({eCCType::Stun, FalconStuns.Count()});

    if (auto* arrow = ShowAt(_entity->GetCenterPos(), PlainArrow).Find<RoleArrowEmissive>()) {
        // The arrow gets the hit as it is and not moved, because the thunder wave below still
        // needs it.
        arrow->InitChain(*_entity, hit, rotate);
        arrow->GetNode().SetScale(1.5f);
        arrow->_speed = 40;
    }
    Tremble(/*strength=*/.13f);

    Node& effect = ShowAt(_entity->GetCenterPos(), "Orvane_Archer_Ability_3_1");
    effect.SetRotation(rotate);
    Grow(effect, charge / 2);
    // The effect is shown with or without the twin, but only Thunder Falcon hands it a hit.
    if (auto* wave = effect.Find<FXChargeShot>(); wave && isThunder) wave->Init(*_entity, std::move(hit));
}

// --- Hornet Nest, and Hornet Holiday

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
    // These bonuses go into the hit before the paths part, so the swarms of the Holiday carry them
    // too, with SwarmSlayers added on top.
    NestSlayers.Sharpen(hit);
    hit._bossDamagePer += NestAgainstBosses.Share();
    hit._monsterDamagePer += NestAgainstMonsters.Share();
    hit._fontSize = 70;
    hit._fontColor = _rareAbilityColor;

    Vec2 hand = _entity->GetCenterPos();
    ShowAt(hand, "Orvane_Archer_Ability_4_Cast");
    // The Holiday leaves endPos unused, as its swarms look for enemies themselves.
    if (isHoliday)
        CallSwarms(std::move(hit));
    else if (auto* nest = ShowAt(hand, "Orvane_Archer_Ability_4").Find<FXPoisonBall>())
        nest->InitArcher(*_entity, std::move(hit), hand, endPos);
}

// Takes the hit by value: it adds the swarm runes to its own copy, and each scheduled swarm then
// keeps a copy of that.
void AbilityEntity::CallSwarms(HitInfo hit) {
    constexpr float SwarmSeconds = .5f, AfterLastSeconds = 1.5f;
    const AbilitySpecData& row = AbilityRow(Card_AroundShot);
    int usual = ToWhole<int>(row.value_1);
    ShoutName(*_entity, AroundShot, /*seconds=*/.7f);
    // Reckoned from the table's count at the usual pace. With 6 swarms that is 6 * .5 + 1.5 = 4.5
    // seconds; extra or quicker swarms don't change it.
    Later(float(usual) * SwarmSeconds + AfterLastSeconds, LightGround);

    hit._criticalPer += SwarmCritical.Value();
    SwarmSlayers.Sharpen(hit);
    int swarms = usual + ExtraSwarms.Count() + SkinSwarms.Count() + MoreSkinSwarms.Count();
    // Held at zero so that a large bonus can't make the delays negative. At zero all swarms are
    // due together.
    float step = std::max(SwarmSeconds - SwarmsSooner.Value(), 0.f);
    for (int i = 0; i < swarms; ++i)
        Later(float(i) * step, [this, hit, delay = row.value_2] { ProcessArcherAbility4Hit(hit, delay); });
}

void AbilityEntity::ProcessArcherAbility4Hit(const HitInfo& hitInfo, float attackDelay) {
    constexpr float Aside = 2, Radius = 4;
    // Each swarm picks its enemy when its turn comes, so later ones go to those still there; with
    // nobody left it is skipped.
    Entity* enemy = ORVEntity::Instance()->GetRandomTarget(*_entity);
    if (!enemy) return;

    Random& random = GameLoop::Get().random;
    // Up to 2 units off on either axis, so at most about 2.8 from the enemy, which is less than
    // Radius.
    Vec2 place = enemy->GetPosition() + Vec2{random.Range(-Aside, Aside), random.Range(-Aside, Aside)};
    if (auto* swarm = ShowAt(place, "archer_ability_4").Find<ArcherAbilityB>())
        swarm->Init(*_entity, Radius, hitInfo, attackDelay);
}
}
