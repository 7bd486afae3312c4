// The master of the staff: he hides among his likenesses, and lays traps.
#pragma once
#include "dungeon_master_boss.h"

namespace Orvane {

class MasterSheep : public DungeonMasterBoss {
public:
    std::string GetPrefabName() const override { return "BossMaster4"; }

private:
    void InitializeAbilitySequence() override;
    std::string GetTargetSequenceName() const override { return PhaseOf("sheep"); }
    std::string GetDeathSound() const override { return "yinxiao_laoban_shanyang_siwang"; }

    FIELDS_OF(DungeonMasterBoss)
};
}
