// Swallow Flight: guided arrows at his target. With its twin, Swallow Summer, each picks an enemy of its own.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "battle/orv_entity.h"
#include "data/tables/equipment_rows.h"
#include "engine/game_loop.h"
#include "swallows.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus SwallowFury{17}, HitsHasten{19}, ExtraSwallows{20}, MoreExtraSwallows{81};
constexpr Slayers SwallowSlayers{.monsters{82}, .bosses{83}};
constexpr SkinBonus SkinSwallows{7}, SwallowsPierce{46}, MoreSkinSwallows{47};
constexpr SkinFury SwallowSkinFury{.percent{16}, .buffNumber = 16000, .seconds = 5};

bool IsAnyEnemyNear(const Entity& hero) {
    constexpr float Near = 5;
    return std::ranges::any_of(ORVEntity::Instance()->_enemyTeamList, [&](const Lease<Entity>& enemy) {
        return enemy && Distance(enemy->GetPosition(), hero.GetPosition()) < Near;
    });
}
}

ABILITY(DashShot, .handler = &AbilityEntity::OnArcherAbility1)

eAbilityReturnType AbilityEntity::OnArcherAbility1(eInputType inputType, const AbilityAim& aim) {
    if (inputType != eInputType::Up) return Cancel;

    ArcherAbility1({.endPos = AimedAnywhere(aim), .isAuto = aim.IsAtRest()});
    GrantFury(*_entity, SwallowFury);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::ArcherAbility1(Volley volley) {
    constexpr int UsualArrows = 4, AtOnce = 3;
    constexpr float ArrowSeconds = .05f, FlockSeconds = .1f;
    bool isOwnCast = !volley.cntDecrease && !volley.forceCnt;
    bool isSummer = IsTwinActive(Card_DashShot);

    SwallowSkinFury.Grant(*_entity);
    Tremble();
    if (isOwnCast && (!volley.isAuto || IsAnyEnemyNear(*_entity)))
        StrikePose(SideOf(volley.endPos), {.speed = 2.5f, .seconds = .15f, .hasTrail = true});

    int usual = isSummer ? ToWhole<int>(AbilityRow(Card_DashShot).value_1) : UsualArrows;
    usual += SkinSwallows.Count() + MoreSkinSwallows.Count() + ExtraSwallows.Count() + MoreExtraSwallows.Count();
    int arrows = volley.forceCnt.value_or(ShareOfShots(usual, volley.cntDecrease));
    bool isSpear = SwallowsPierce.Has();

    if (!isSummer) {
        const char* arrowName = volley.cntDecrease ? TwinArrow : PlainArrow;
        for (int i = 0; i < arrows; ++i)
            Later(float(i) * ArrowSeconds, [=, this] { ProcessArcherAbility1Hit2(isSpear, arrowName); });
        return;
    }

    for (int i = 0; i < arrows; ++i)
        Later(float(i / AtOnce) * FlockSeconds, [=, this] { ProcessArcherAbility1Hit(isSpear); });
    if (isOwnCast && WoodpeckerJoins.Has() && _entity->_target)
        ArcherAbility2(_entity->_target->GetCenterPos(), JoiningShare());
}

void AbilityEntity::ProcessArcherAbility1Hit2(bool isSpear, const std::string& arrowName) {
    if (auto* arrow = SendSwallow(*_entity, arrowName)) arrow->_isSpear = isSpear;
}

// Each of the twin's arrows picks an enemy of its own.
void AbilityEntity::ProcessArcherAbility1Hit(bool isSpear) {
    Entity* enemy = ORVEntity::Instance()->GetRandomTarget(*_entity);
    if (!enemy) return;

    HitInfo hit = AbilityHit(*_entity, Card_DashShot);
    SwallowSlayers.Sharpen(hit);
    GuidedShot shot{.delay = GameLoop::Get().random.Range(.4f, .65f), .endTarget = false};
    auto* arrow = LooseGuidedArrow(*_entity, TwinArrow, std::move(hit), enemy->GetCenterPos(), shot);
    if (!arrow) return;

    arrow->_speed = 70;
    arrow->_homingAngle = 600;
    arrow->_isSpear = isSpear;
}

void AbilityEntity::GuidShotCallBack() { ResetCoolTime(DashShot, HitsHasten.Value()); }
}
