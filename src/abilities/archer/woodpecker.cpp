// Woodpecker: eight arrows through everyone in line. Its twin, Woodpecker Choir, pecks from all around him.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "archer_ability_a.h"
#include "core/angles.h"
#include "data/tables/equipment_rows.h"
#include "engine/game_loop.h"
#include "swallows.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus PeckFury{22}, PeckSwallows{23}, PeckShoves{24}, ExtraVolleys{85}, SwallowsJoin{88};
constexpr Slayers VolleySlayers{.monsters{86}, .bosses{87}};
constexpr SkinBonus PeckSkinSwallows{11}, SkinVolleys{42};
constexpr SkinFury PeckSkinFury{.percent{10}, .buffNumber = 10000, .seconds = 5};

void LooseVolleys(AbilityEntity& archer, Vec2 endPos, std::optional<float> cntDecrease, float rotate) {
    constexpr int AtOnce = 2;
    constexpr float PairSeconds = .15f;
    int usual = ToWhole<int>(AbilityRow(Card_MultiShot).value_1) + SkinVolleys.Count() + ExtraVolleys.Count();
    for (int i = 0; i < ShareOfShots(usual, cntDecrease); ++i)
        archer.Later(float(i / AtOnce) * PairSeconds,
                     [=, &archer] { archer.ProcessArcherAbility2Hit(endPos, cntDecrease, rotate); });
}
}

ABILITY(MultiShot, .handler = &AbilityEntity::OnArcherAbility2)

eAbilityReturnType AbilityEntity::OnArcherAbility2(eInputType inputType, const AbilityAim& aim) {
    if (inputType != eInputType::Up) return None;

    ArcherAbility2(ShotAt(aim));
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::ArcherAbility2(Vec2 endPos, std::optional<float> cntDecrease) {
    constexpr int Pecks = 8;
    constexpr float PeckSeconds = .15f;
    bool isChoir = IsTwinActive(Card_MultiShot);

    GrantFury(*_entity, PeckFury);
    PeckSkinFury.Grant(*_entity);
    if (!isChoir) StrikePose(SideOf(endPos), {.speed = 3.5f, .seconds = .3f});

    float rotate = Utils::GetZangleFromTwoPosition(_entity->GetCenterPos(), endPos);
    if (isChoir || cntDecrease) {
        LooseVolleys(*this, endPos, cntDecrease, rotate);
        if (!cntDecrease && SwallowsJoin.Has() && _entity->_target)
            ArcherAbility1({.endPos = _entity->_target->GetCenterPos(), .isAuto = true, .cntDecrease = JoiningShare()});
    } else {
        for (int idx = 0; idx < Pecks; ++idx)
            Later(float(idx) * PeckSeconds, [=, this] { ProcessArcherAbility2Hit2(rotate, idx); });
    }
    SendEscorts(*_entity, PeckSkinSwallows.Count() + PeckSwallows.Count(),
                isChoir || IsTwinActive(Card_DashShot) ? TwinArrow : PlainArrow);
}

void AbilityEntity::ProcessArcherAbility2Hit2(float rotate, int idx) {
    constexpr float UsualShove = .5f, Speed = 45;
    if (idx == 0) ShowOn(*_entity, "Orvane_Archer_Ability_2").SetRotation(rotate + 90);  // it is drawn to the right
    Tremble();

    auto* arrow = ShowOn(*_entity, PlainArrow).Find<RoleArrowEmissive>();
    if (!arrow) return;

    HitInfo hit = AbilityHit(*_entity, MultiShot);
    hit._knockBackValue = PeckShoves.Has() ? PeckShoves.Value() : UsualShove;
    arrow->InitCannon(*_entity, std::move(hit), rotate, {.fxHitName = "RoleArrowHit", .speed = Speed});
    arrow->_isSpear = true;
}

void AbilityEntity::ProcessArcherAbility2Hit(Vec2 endPos, std::optional<float> cntDecrease, float rotate) {
    constexpr Vec2 Around{1, 2.6f};
    if (!cntDecrease && !IsTwinActive(Card_MultiShot)) return;

    Random& random = GameLoop::Get().random;
    Vec2 place = _entity->GetCenterPos() + Vec2{random.Range(-Around.x, Around.x), random.Range(-Around.y, Around.y)};
    if (cntDecrease)
        rotate = Utils::GetZangleFromTwoPosition(place, _entity->_target ? _entity->_target->GetCenterPos() : endPos);

    HitInfo hit = AbilityHit(*_entity, cntDecrease ? MultiShot : Card_MultiShot);
    hit._abilityId = AbilityId(Card_MultiShot);
    hit._knockBackValue = PeckShoves.Value();
    VolleySlayers.Sharpen(hit);

    Node& effect = ShowAt(place, "archer_ability_1");
    effect.SetRotation(rotate);
    if (auto* volley = effect.Find<ArcherAbilityA>()) volley->Init(*_entity, std::move(hit));
}
}
