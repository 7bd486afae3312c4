// One hit on its way: who deals it, how much, and all that the target's BeHit makes of it.
//
//   HitInfo hit = hero.GetHitInfo();
//   hit.Scale(2.5f);
//   hit._ccData.push_back({eCCType::Stun, 2});
//   target.BeHit(hit);
//
// The same hit may go to many targets: each works on a copy, and only the callback is used up by the first.
// "Per" is a share: 0.2 is 20 % more.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "abilities/ability_type.h"
#include "engine/base/geometry.h"
#include "engine/base/numbers.h"
#include "engine/time/object.h"

namespace Orvane {

class Entity;
enum class eCCType;
struct HitInfo;

// A status that a hit leaves on its target.
struct CCData {
    eCCType _ccType{};
    int _cnt = 0;                             // stacks
    std::shared_ptr<const HitInfo> _hitInfo;  // what a burn or a poison strikes with; a shield's size
};

// What the poison stacks on the target add to a hit.
struct HitInfoPoison {
    int _addDamageNeedCnt = 0;  // 0: no bonus
    float _addDamagePer = 0;    // the whole factor
    int _coolResetNeedCnt = 0;  // 0: never
    eAbilityType _coolResetType{};
    float _coolValue = 0;  // seconds taken off; -1: all
};

struct HitInfo {
    void Scale(float factor) { _damage = ToWhole<int64_t>(factor * float(_damage)); }

    Ref<Entity> _entity;  // the attacker
    int64_t _damage = 0;
    bool _trueDamage = false;  // defence does not count
    bool _isBaseAttack = false;
    bool _isMate = false;
    int _abilityId = 0;

    float _criticalPer = 0;    // chance in percent
    bool _isCritical = false;  // rolled by each target

    // More against certain targets
    float _bossDamagePer = 0, _monsterDamagePer = 0;
    float _moveNotDamage = 0;  // frozen, stunned or held
    float _frostDamage = 0, _fireDamage = 0;
    float _hpPerDamage = 0;     // of the health that the target has left
    float _finalDamagePer = 0;  // after everything else
    bool _forceNormalMonsterDeath = false;
    float _forceNormalMonsterDeathPercent = 0;
    HitInfoPoison _poisonInfo;

    // What else it does
    float _knockBackValue = 0;             // world units
    float _hpDrain = 0, _hpDrainMate = 0;  // share of the damage that heals the attacker
    std::vector<CCData> _ccData;
    bool _poisonBoom = false;  // it hurts only by bursting the target's poison
    bool _isChainThunder = false;
    int _chainThunderType = 0;
    int64_t _shield = 0;
    int _shieldCnt = 0;  // the shield's look
    std::function<void()> _hitCallBack;

    // How it is shown
    int _fontSize = 0;  // 0: the usual one
    Color _fontColor = White;
    std::string _fx;  // none: the usual spark
};
}
