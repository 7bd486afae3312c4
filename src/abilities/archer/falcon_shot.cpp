// Falcon Shot: one arrow, the stronger the longer he draws. After that of its twin, Thunder Falcon, comes thunder.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "core/angles.h"
#include "fx_charge_shot.h"
#include "stats/cc_type.h"
#include "swallows.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus FalconSooner{25}, FalconStuns{26}, FalconSwallows{27}, FalconFury{28};
constexpr RuneBonus FalconCritical{89}, Falcons{92};
constexpr Slayers FalconSlayers{.monsters{90}, .bosses{91}};
constexpr SkinBonus FalconSkinSwallows{14}, SkinFalcons{43}, FalconAtOnce{68};
constexpr SkinFury FalconSkinFury{.percent{13}, .buffNumber = 13000, .seconds = 5};

float DrawHaste() { return FalconSooner.Share(); }

// Degrees beside the aim. More than four are spread evenly.
std::vector<float> FanOf(int falcons) {
    constexpr float Widest = 60;
    static const std::vector<float> fans[] = {{}, {0}, {-8.5f, 8.5f}, {0, -30, 30}, {-10, 10, 25, -25}};
    if (falcons < std::ssize(fans)) return fans[std::max(falcons, 0)];

    std::vector<float> fan;
    for (int i = 0; i < falcons; ++i) fan.push_back(Widest * (float(i) / float(falcons - 1) - .5f));
    return fan;
}

// A fan without a middle would pass a far target on both sides: it closes until its inner pair grazes him.
std::vector<float> FanAt(float distance, int falcons) {
    constexpr float MostAside = .8f;  // world units
    std::vector<float> fan = FanOf(falcons);
    if (fan.empty()) return fan;

    float inner = std::abs(std::ranges::min(fan, {}, [](float aside) { return std::abs(aside); }));
    float widestInner = Vec2{distance, MostAside}.Angle();
    if (inner > widestInner)
        for (float& aside : fan) aside *= widestInner / inner;
    return fan;
}

void LooseFalcon(Entity& hero, float rotate, float charge) {
    bool isThunder = IsTwinActive(Card_ChainShooting);
    HitInfo hit = AbilityHit(hero, isThunder ? Card_ChainShooting : ChainShooting);
    hit.Scale(1 + charge);
    hit._criticalPer += FalconCritical.Value();
    FalconSlayers.Sharpen(hit);
    if (FalconStuns.Has()) hit._ccData.push_back({eCCType::Stun, FalconStuns.Count()});

    if (auto* arrow = ShowAt(hero.GetCenterPos(), PlainArrow).Find<RoleArrowEmissive>()) {
        arrow->InitChain(hero, hit, rotate);
        arrow->GetNode().SetScale(1.5f);
        arrow->_speed = 40;
    }
    Tremble(/*strength=*/.13f);

    Node& effect = ShowAt(hero.GetCenterPos(), "Orvane_Archer_Ability_3_1");
    effect.SetRotation(rotate);
    Grow(effect, charge / 2);
    if (auto* wave = effect.Find<FXChargeShot>(); wave && isThunder) wave->Init(hero, std::move(hit));
}
}

ABILITY(ChainShooting, .handler = &AbilityEntity::OnArcherAbility3, .twinCallsAlike = true, .chargeHaste = DrawHaste,
        .chargesAtOnce = FalconAtOnce)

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
    SendEscorts(*_entity, FalconSkinSwallows.Count() + FalconSwallows.Count(), PlainArrow);

    float rotate = Utils::GetZangleFromTwoPosition(_entity->GetCenterPos(), endPos);
    int falcons = (Falcons.Has() ? Falcons.Count() : 1) + SkinFalcons.Count();
    for (float aside : FanAt(Distance(_entity->GetCenterPos(), endPos), falcons))
        LooseFalcon(*_entity, rotate + aside, charge);
}
}
