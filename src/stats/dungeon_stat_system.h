// Stats from a floor of the relic dungeon: its three buffs, for a hero who holds one of its two classes of weapon.
#pragma once
#include "stat_system.h"

namespace Orvane {

struct EnhanceDungeonData;

class DungeonStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
    Stat ValueWith(eWeaponClass carried) const override;
    void OnBuff(int buffIdx);  // adds one of the ten

    std::shared_ptr<EnhanceDungeonData> floor;  // on which he stands, or stood last
};
}
