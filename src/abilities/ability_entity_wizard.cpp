// The abilities of the staff: Cheeky Sparks, Thundercloud, Falling Star and Cold Snap, and their card twins.
#include "ability_bonuses.h"
#include "ability_entity.h"
#include "battle/orv_entity.h"
#include "battle/role_arrow_emissive.h"
#include "cast_effects.h"
#include "core/angles.h"
#include "effects/fx_meteor.h"
#include "effects/fx_thunders.h"
#include "effects/orvane_staff_ability_4.h"
#include "engine/game_loop.h"
#include "stage/orv_game.h"
#include "wizard_ability_d.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus ExtraSparks{49}, SparksHeal{50}, MoreExtraSparks{51};
constexpr RuneBonus ExtraHotSparks{113}, SparkCritical{114}, SparkFury{115}, SparksHasten{116};

constexpr RuneBonus CloudReadiesStar{53}, CloudSize{56}, MoreCloudSize{118};
constexpr SkinBonus SkinCloudReadiesStar{28}, SkinCloudSize{34}, MeteorWithCloud{81};

constexpr RuneBonus StarSize{57}, ExtraBurns{59}, SecondStar{60}, MoreStarSize{121}, MoreExtraBurns{122};
constexpr SkinBonus SkinStarSize{30}, SkinBurns{33}, StarCritical{54}, SkinSecondStar{55};
constexpr SkinBonus StarFinalFactor{80}, StarAgainstBosses{83};

constexpr RuneBonus FrostReadiesStar{61}, FrostAgainstBurning{64}, WinterSize{125};
constexpr Slayers FrostSlayers{.monsters{62}, .bosses{63}}, WinterSlayers{.monsters{126}, .bosses{127}};
constexpr SkinBonus SkinAgainstBurning{29}, FrostAgainstMonsters{32}, FrostAgainstBosses{35}, FrostCritical{56};
constexpr SkinBonus SkinFrostReadiesStar{57}, MoreSkinAgainstBurning{58}, MeteorWithFrost{78};
constexpr SkinFury FrostSkinFury{.percent{59}, .buffNumber = 921001, .seconds = 3};

constexpr int UsualFreeze = 2, UsualBurns = 4;

int RollUpTo100() { return GameLoop::Get().random.Range(0, 101); }

bool IsLucky(RuneBonus chance) { return chance.Has() && chance.Count() >= RollUpTo100(); }
}

void AbilityEntity::RollFreeMeteor(SkinBonus chance) {
    if (!chance.Comes()) return;
    if (Entity* enemy = ORVEntity::Instance()->GetRandomTarget(*_entity))
        StaffAbility3(enemy->GetCenterPos(), {.force = true, .notRaninMeteor = true});
}

void AbilityEntity::RollMeteorReady(int chance) {
    if (chance != 0 && RollUpTo100() < chance) ResetCoolTime(Meteor, WholeCoolTime);
}

// --- Cheeky Sparks, and Hot and Cold

eAbilityReturnType AbilityEntity::OnStaffAbility1(eInputType, const AbilityAim& aim) {
    StaffAbility1(AimedAnywhere(aim));
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::StaffAbility1(Vec2 endPos) {
    constexpr int UsualSparks = 4;
    constexpr float FirstColdSeconds = .5f, ColdSeconds = .15f, HotSeconds = .1f;

    if (IsLucky(SparksHeal)) HealHero(SparksHeal.SecondValue() * .01f);
    Tremble();
    if (IsLucky(SparksHasten))
        for (auto type : {Thunder, ThunderDash, Meteor, NovaFreeze}) ResetCoolTime(type, SparksHasten.SecondValue());
    GrantFury(*_entity, SparkFury);

    StrikePose(SideOf(endPos), {.speed = 2.5f, .seconds = .15f, .hasTrail = true});
    Vec2 feet = _entity->GetPosition();
    ShowAt(feet, "Orvane_Staff_Ability_1").SetRotation(Utils::GetZangleFromTwoPosition(feet, endPos));
    if (_entity->IsDeath() || !_entity->_target) return;

    int cold = UsualSparks + ExtraSparks.Count() + MoreExtraSparks.Count();
    for (int i = 0; i < cold; ++i)
        Later(FirstColdSeconds + float(i) * ColdSeconds, [this] { ProcessStaffAbility1Hit(Spark::Cold); });

    int hot = IsTwinActive(Card_ThunderDash) ? UsualSparks + ExtraHotSparks.Count() : 0;
    for (int i = 0; i < hot; ++i) Later(float(i) * HotSeconds, [this] { ProcessStaffAbility1Hit(Spark::Hot); });
}

void AbilityEntity::ProcessStaffAbility1Hit(Spark spark) {
    if (_entity->IsDeath() || !_entity->_target) return;

    HitInfo hit = AbilityHit(*_entity, IsTwinActive(Card_ThunderDash) ? Card_ThunderDash : ThunderDash);
    hit._criticalPer += SparkCritical.Value();
    GuidedShot shot;
    if (spark == Spark::Hot) {
        hit._abilityId = AbilityId(Card_ThunderDash);
        hit._ccData.push_back({eCCType::Fire, UsualBurns, std::make_shared<HitInfo>(hit)});
        shot.delay = GameLoop::Get().random.Range(.4f, .6f);
    } else {
        hit._ccData.push_back({eCCType::Freeze, UsualFreeze});
    }

    Node& effect = ShowAt(_entity->GetCenterPos(), spark == Spark::Hot ? "wizard_ability_1" : "Orvane_Staff_Base");
    if (auto* bolt = effect.Find<RoleArrowEmissive>()) {
        bolt->InitGuidShot(*_entity, std::move(hit), _entity->_target->GetCenterPos(), shot);
        bolt->_isSpear = true;
    }
}

// --- Thundercloud, and Thunderstorm

eAbilityReturnType AbilityEntity::OnStaffAbility2(eInputType, const AbilityAim& aim) {
    auto place = AimedPlace(aim);
    if (!place) return Cancel;

    StaffAbility2(*place);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::StaffAbility2(Vec2 endPos) {
    RollFreeMeteor(MeteorWithCloud);

    bool isStorm = IsTwinActive(Card_Thunder);
    HitInfo hit = _entity->GetHitInfo();
    if (isStorm) hit._abilityId = AbilityId(Card_Thunder);

    Node& effect = PutDown(endPos, isStorm ? "wizard_ability_2" : "Orvane_Staff_Ability_2");
    Grow(effect, CloudSize.Share() + SkinCloudSize.Share() + MoreCloudSize.Share());
    if (auto* cloud = effect.Find<FXThunders>()) cloud->Init(*_entity, std::move(hit));

    RollMeteorReady(CloudReadiesStar.Count() + SkinCloudReadiesStar.Count());
}

// --- Falling Star, and Burning Star

eAbilityReturnType AbilityEntity::OnStaffAbility3(eInputType, const AbilityAim& aim) {
    Vec2 place = _entity->GetCenterPos() + aim.Direction * aim._range;
    if (aim.IsAtRest()) {
        // A target beyond his range may still be caught by the edge of the crater.
        auto target = TargetWithin(aim._range + FXMeteor::Radius);
        if (!target || !LivingTarget()) return Cancel;
        place = _entity->GetPosition() + target->direction * std::min(target->distance, aim._range);
    }

    StaffAbility3(place, {});
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::StaffAbility3(Vec2 endPos, MeteorOptions options) {
    constexpr float SecondStarSeconds = .3f;
    int secondChance = SecondStar.Count() + SkinSecondStar.Count();
    if (secondChance != 0 && !options.force && ORVGame::IsPlaying() && secondChance >= RollUpTo100())
        Later(SecondStarSeconds, [=, this] { ProcessStaffAbility3Hit(endPos); });

    bool burnsOn = IsTwinActive(Card_Meteor);
    HitInfo hit = AbilityHit(*_entity, burnsOn ? Card_Meteor : Meteor);
    hit._criticalPer += StarCritical.Value();
    hit._fontSize = 70;
    hit._fontColor = _rareAbilityColor;
    if (StarFinalFactor.Has()) hit._finalDamagePer += StarFinalFactor.Value() - 1;
    hit._bossDamagePer += StarAgainstBosses.Share();
    ChillMeteor(hit);

    auto burn = std::make_shared<HitInfo>(_entity->GetHitInfo());
    burn->_damage = hit._damage;
    burn->_abilityId = AbilityId(Card_Meteor);
    int burns = UsualBurns + ExtraBurns.Count() + MoreExtraBurns.Count() + SkinBurns.Count();
    hit._ccData.push_back({eCCType::Fire, burns, std::move(burn)});

    Node& effect = PutDown(endPos, burnsOn ? "wizard_ability_3" : "Orvane_Staff_Ability_3");
    Grow(effect, SkinStarSize.Share() + StarSize.Share() + MoreStarSize.Share());
    if (auto* star = effect.Find<FXMeteor>()) star->Init(*_entity, std::move(hit), options.notRaninMeteor);
}

void AbilityEntity::ProcessStaffAbility3Hit(Vec2 endPos) {
    Entity* enemy = ORVEntity::Instance()->GetRandomTarget(*_entity);
    StaffAbility3(enemy ? enemy->GetCenterPos() : endPos, {.force = true});
}

// --- Cold Snap, and Endless Winter

eAbilityReturnType AbilityEntity::OnStaffAbility4(eInputType, const AbilityAim& aim) {
    auto place = AimedPlace(aim);
    if (!place) return Cancel;

    StaffAbility4(*place);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::StaffAbility4(Vec2 endPos) {
    RollFreeMeteor(MeteorWithFrost);
    if (!_entity->IsSpeeching()) ShoutName(*_entity, NovaFreeze, /*seconds=*/.5f);
    RollMeteorReady(SkinFrostReadiesStar.Count() + FrostReadiesStar.Count());

    bool isWinter = IsTwinActive(Card_NovaFreeze);
    HitInfo hit = AbilityHit(*_entity, isWinter ? Card_NovaFreeze : NovaFreeze);
    hit._criticalPer += FrostCritical.Value();
    hit._fontSize = 70;
    hit._fontColor = _rareAbilityColor;
    FrostSlayers.Sharpen(hit);
    WinterSlayers.Sharpen(hit);
    hit._monsterDamagePer += FrostAgainstMonsters.Share();
    hit._bossDamagePer += FrostAgainstBosses.Share();
    hit._fireDamage += FrostAgainstBurning.Share() + SkinAgainstBurning.Share() + MoreSkinAgainstBurning.Share();
    hit._ccData.push_back({eCCType::Freeze, UsualFreeze});

    if (isWinter) {
        Node& effect = PutDown((_entity->_target ? *_entity->_target : *_entity).GetCenterPos(), "wizard_ability_4");
        Grow(effect, WinterSize.Share());
        if (auto* winter = effect.Find<WizardAbilityD>()) winter->Init(*_entity, std::move(hit));
    } else if (auto* storm = PutDown(endPos, "Orvane_Staff_Ability_4").Find<Orvane_Staff_Ability_4>()) {
        storm->Init(*_entity, std::move(hit), /*interval=*/.5f, /*times=*/8);
    }
    FrostSkinFury.Grant(*_entity);
}
}
