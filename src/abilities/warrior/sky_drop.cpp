// Sky Drop: he leaps at his target and slams the ground. With its twin, Mountain Drop, he brings a mountain.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "engine/ui/effect_view.h"
#include "fx_common_damage.h"
#include "greatsword.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus SlamSooner{9}, LeapReach{11}, MountainSize{75}, MountainFury{76};
constexpr SkinBonus SkinLeapReach{6}, SlamAtOnce{62};
constexpr Slayers MountainSlayers{.monsters{73}, .bosses{74}};

constexpr float SlamSeconds = .3f;  // after the leap

float LeapGrowth() { return LeapReach.Share() + SkinLeapReach.Share(); }

float LeapHaste() { return SlamSooner.Share(); }

void ShowLeap(Entity& hero) {
    if (hero._skeleton && !hero.IsDeath() && !SlamAtOnce.Has()) hero._skeleton->PlayOver("Leap");
}

// It comes down with him.
void DropMountain(Node& mountain, float seconds) {
    Grow(mountain, MountainSize.Share());
    if (auto* fall = mountain.FindBelow<EffectView>()) fall->speed = SlamSeconds / seconds;
}
}

ABILITY(Ability_3, .handler = &AbilityEntity::OnWarriorAbility3, .reach = AbilityKind::AlongLine, .needsNoAim = true,
        .reachGrowth = LeapGrowth, .chargeHaste = LeapHaste, .chargesAtOnce = SlamAtOnce)

eAbilityReturnType AbilityEntity::OnWarriorAbility3(eInputType inputType, const AbilityAim& aim) {
    constexpr float ShortOfTarget = 1.5f;
    auto target = TargetInReach(aim);
    if (!target || inputType != eInputType::Up) return Cancel;

    float distance = target->distance > ShortOfTarget ? target->distance - ShortOfTarget : target->distance;
    WarriorAbility3(_entity->GetPosition() + target->direction * distance);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::WarriorAbility3(Vec2 endPos) {
    HitInfo hit = AbilityHit(*_entity, IsTwinActive(Card_Ability_3) ? Card_Ability_3 : Ability_3);
    MountainSlayers.Sharpen(hit);
    GrantFury(*_entity, MountainFury);

    Dash(endPos, [this, hit, direction = SideOf(endPos)] {
        constexpr float Shortest = .05f;
        float seconds = std::max(SlamAtOnce.Has() ? 0 : SlamSeconds * (1 - SlamSooner.Share()), Shortest);
        ShowLeap(*_entity);
        if (IsTwinActive(Card_Ability_3)) DropMountain(ShowWarriorEffectByName("FXMountain", direction), seconds);
        Later(seconds, [=, this] { ProcessWarriorAbility3Hit(direction, hit); });
        Later(RecoverySeconds, [this] { UnlockHero(); });
    });
}

void AbilityEntity::ProcessWarriorAbility3Hit(int direction, HitInfo hitInfo) {
    if (SlamStuns.Has()) hitInfo._ccData.push_back({eCCType::Stun, SlamStuns.Count()});

    Node& effect = ShowWarriorEffectByName("Orvane_Warrior_Ability_3", direction);
    Grow(effect, MountainSize.Share());
    if (auto* slam = effect.Find<FXCommonDamage>()) slam->Init(*_entity, std::move(hitInfo));
    Quake();
}
}
