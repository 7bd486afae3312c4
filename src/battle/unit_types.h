// Kinds, sides and animation states of the units that fight, and the trigger layers on which they meet.
#pragma once

namespace Orvane {

enum class eUnitType { None, Boss, Role, Clone, Mate };  // None is an ordinary monster, Role the hero
enum class eTeamType { My, EntityEnemy };

// A state's name is the name of its animation.
enum class eState {
    None = -1,
    Idle,
    Move,
    Attack,
    Stun,
    Death,
    Death2,
    Return,
    Return_Loop,
    Spell_1,
    Spell_2,
    Spell_3,
    Spell_1_Fail,
    Spell_1_Success,
    Ready,
};

constexpr int BodyLayer(eTeamType team) { return team == eTeamType::My ? 9 : 10; }
constexpr int AttackLayer(eTeamType team) { return team == eTeamType::My ? 12 : 11; }
}
