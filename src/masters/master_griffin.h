// The master of the dagger: she lays eggs in flight, beats up storms, and has a tornado follow the hero.
#pragma once
#include "dungeon_master_boss.h"

namespace Orvane {

class MasterGriffin : public DungeonMasterBoss {
public:
    std::string GetPrefabName() const override { return "BossMaster3"; }

private:
    void InitializeAbilitySequence() override;
    std::string GetTargetSequenceName() const override { return PhaseOf("griffin"); }
    std::string GetDeathSound() const override { return "yinxiao_laoban_tuying_siwang"; }

    FIELDS_OF(DungeonMasterBoss)
};
}
