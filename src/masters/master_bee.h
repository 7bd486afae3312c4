// The master of the sword: a queen who calls her swarm. While a defender from one of her combs lives, nothing hurts
// her.
#pragma once
#include "dungeon_master_boss.h"

namespace Orvane {

class MasterBee : public DungeonMasterBoss {
public:
    std::string GetPrefabName() const override { return "BossMaster1"; }
    void UpdateInvincible(int change);  // by so many defenders; never below none

private:
    void InitializeAbilitySequence() override;
    std::string GetTargetSequenceName() const override { return PhaseOf("bee"); }
    std::string GetDeathSound() const override { return "yinxiao_laoban_nüwangfeng_siwang"; }

    Lease<Node> _fxInvincible;
    FIELDS_OF(DungeonMasterBoss)
};
}
