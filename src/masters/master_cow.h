// The master of the bow: she scrapes and rushes, stamps stones loose, and leaps. A column in her way stuns her.
#pragma once
#include "dungeon_master_boss.h"

namespace Orvane {

class MasterCow : public DungeonMasterBoss {
public:
    std::string GetPrefabName() const override { return "BossMaster2"; }

private:
    void InitializeAbilitySequence() override;
    std::string GetTargetSequenceName() const override { return PhaseOf("cow"); }
    std::string GetDeathSound() const override { return "yinxiao_laoban_gongniu_siwang"; }

    FIELDS_OF(DungeonMasterBoss)
};
}
