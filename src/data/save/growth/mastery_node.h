// The nodes of the mastery tree, by their ids in its table. "Per" and "Chance" are percentages.
#pragma once

namespace Orvane {

enum class MasteryNode {
    // The hero
    AttackPer = 100,
    AttackSpeed = 101,
    CriticalRate = 102,
    CriticalPower = 103,
    DefensePer = 104,
    HpPer = 105,
    GoldPer = 106,
    TrainingDiscountPer = 107,
    DungeonEntryMinutes = 108,
    DamageTakenPer = 109,

    // Abilities
    AbilityDamage = 200,
    AbilityCriticalDamage = 201,
    AbilityCriticalRate = 202,
    AbilityCoolTimeReduce = 203,
    AbilityDrainPer = 204,
    SwapCoolTimeSeconds = 205,
    DodgeAfterAbility = 206,

    // Blows and enemies
    AttackSpeedStack = 300,
    AttackDamageStack = 301,
    ChainThunderChance = 302,
    AttackDrainPer = 303,
    MonsterDamagePer = 304,
    BossDamagePer = 305,
    BossWeakenPer = 306,
    MonsterWeakenPer = 307,
    DodgeAfterAttack = 308,

    // Rebirth, stages and rushes
    RushStages = 400,
    RushCharges = 401,
    StageSkipChance = 402,
    RebirthStartStage = 403,
    RushChargeSeconds = 404,
    OfflineStageSeconds = 405,
    RebirthStartStagePer = 406,
};
}
