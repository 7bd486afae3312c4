// The hero's sixteen abilities, four for each class of weapon in the order of their buttons, and their card twins.
// The id of an ability in the tables and in the save is its type plus 1.
#pragma once

namespace Orvane {

enum class eAbilityType {
    Ability_1,
    Ability_2,
    Ability_3,
    Ability_4,
    DashShot,
    MultiShot,
    ChainShooting,
    AroundShot,
    PoisonDash,
    RollingSpear,
    PoisonBall,
    PoisonExplo,
    ThunderDash,
    Thunder,
    Meteor,
    NovaFreeze,

    Card_Ability_1,
    Card_Ability_2,
    Card_Ability_3,
    Card_Ability_4,
    Card_DashShot,
    Card_MultiShot,
    Card_ChainShooting,
    Card_AroundShot,
    Card_PoisonDash,
    Card_RollingSpear,
    Card_PoisonBall,
    Card_PoisonExplo,
    Card_ThunderDash,
    Card_Thunder,
    Card_Meteor,
    Card_NovaFreeze,
};
}
