// Windmill: he whirls on the spot. With its twin, Wild Windmill, the blade throws waves.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "core/angles.h"
#include "effects/fx_rolling_slash.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"
#include "greatsword.h"
#include "warrior_ability_b.h"

namespace Orvane {

// What all swings of one cast share.
struct AbilityEntity::Whirl {
    int direction, atkCnt;
    float rotateValue;
    int attackInterval;  // swings from one wave to the next
    float monsterDamagePer, bossDamagePer;
};

namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus ExtraSwings{7}, SwingSize{8};
constexpr RuneBonus WavesOftener{69}, WaveSize{70}, WavesOftenerStill{71}, BigLastWave{72};
constexpr Slayers SwingSlayers{.monsters{5}, .bosses{6}};
constexpr SkinBonus SkinSwingSize{1}, SkinSwings{5}, BigFirstWave{36}, MoreSkinSwings{37}, MoreSkinSwingSize{38};
constexpr SkinBonus SwingsAgainstMonsters{39}, SwingsAgainstBosses{40};

float SwingReach(const AbilityAim& aim) { return IsTwinActive(Card_Ability_2) ? INFINITY : aim._range; }

float SwingGrowth() { return SwingSize.Share() + SkinSwingSize.Share(); }

// The twin's aim shows how far its waves fly.
float AimGrowth() { return IsTwinActive(Card_Ability_2) ? WaveSize.Share() : SwingGrowth(); }

void ThrowWave(Entity& hero, const AbilityEntity::Whirl& whirl, int idx, HitInfo hit) {
    constexpr float MostAside = 15;  // degrees
    bool isBig = (idx == 0 && BigFirstWave.Has()) || (idx == whirl.atkCnt - 1 && BigLastWave.Has());
    bool isDue = whirl.attackInterval == 0 ? idx == 0 : idx % whirl.attackInterval == 0;
    if (!isBig && !isDue) return;

    Node& effect = EffectController::CreateFx(isBig ? "warrior_ability_2_Big" : "warrior_ability_2");
    effect.SetRotation(whirl.rotateValue + (isBig ? 0 : GameLoop::Get().random.Range(-MostAside, MostAside)));
    effect.SetWorldPosition(hero.GetCenterPos());
    effect.SetScale({float(whirl.direction), 1});
    Grow(effect, WaveSize.Share());

    if (auto* wave = effect.Find<WarriorAbilityB>()) wave->Init(hero, std::move(hit));
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_kapian_2");
}
}

ABILITY(Ability_2, .handler = &AbilityEntity::OnWarriorAbility2, .reach = SwingReach, .growth = AimGrowth)

eAbilityReturnType AbilityEntity::OnWarriorAbility2(eInputType, const AbilityAim& aim) {
    constexpr int UsualSwings = 6;
    constexpr float WindUpSeconds = 1;

    Vec2 direction = aim.Direction.Normalized();
    if (aim.IsAtRest()) {
        auto target = TargetInReach(aim);
        if (!target) return Cancel;
        direction = target->direction;
    }

    int swings = UsualSwings + ExtraSwings.Count() + SkinSwings.Count() + MoreSkinSwings.Count();
    WarriorCastingAction("Orvane_Warrior_Ability_2", /*direction=*/1, _entity->GetPosition() + direction * Ahead);
    Later(WindUpSeconds, [=, this] { WarriorAbility2(direction, swings); });
    UseAbility(aim._abilityType);
    return None;
}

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
    if (idx == whirl.atkCnt - 1) Later(RestSeconds, [this] { UnlockHero(); });

    bool isWild = IsTwinActive(Card_Ability_2);
    HitInfo hit = isWild ? TwinsExtraHit(*_entity, Card_Ability_2) : AbilityHit(*_entity, Ability_2);
    hit._monsterDamagePer += whirl.monsterDamagePer;
    hit._bossDamagePer += whirl.bossDamagePer;
    SwingSlayers.Sharpen(hit);
    if (isWild) ThrowWave(*_entity, whirl, idx, hit);

    Node& effect = ShowOn(*_entity, "FXRollingSlash");
    Node& sails = ShowOn(*_entity, isWild ? "FXWildWindmill" : "FXWindmill");
    for (Node* part : {&effect, &sails}) {
        part->SetRotation(whirl.rotateValue);
        Grow(*part, SwingGrowth() + MoreSkinSwingSize.Share());
    }
    hit._knockBackValue = .2f;
    if (auto* slash = effect.Find<FXRollingSlash>()) slash->Init(*_entity, std::move(hit), /*hideParticle=*/true);

    // One turn of the hero lasts two swings.
    Tremble();
    if (idx % 2 == 0 && _entity->_skeleton && !_entity->IsDeath()) _entity->_skeleton->PlayOver("Spin");
}
}
