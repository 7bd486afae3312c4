// The stage controller: which kind of stage is played, and the way from one stage to the next.
#pragma once
#include "battle/role_entity.h"
#include "core/mono_singleton.h"
#include "stage_type.h"

namespace Orvane {

struct EnhanceDungeonData;

class ORVGame : public MonoSingleton<ORVGame> {
public:
    // These also answer where there is no stage controller.
    static eStageType StageType() { return Instance() ? Instance()->_stageType : eStageType::Wave; }
    static bool IsPlaying() { return Instance() && Instance()->_isPlaying; }
    static bool IsHeroAway() { return Instance() && (Instance()->_isRebirthing || Instance()->_isRush); }
    static RoleEntity* Hero() { return Instance() ? Instance()->_roleEntity.Get() : nullptr; }

    Task<> OnFailStage(eStageType stageType, std::string reason);
    const Stat& GetMateStats() const { return _mateStat; }

    eStageType _stageType = eStageType::Wave;
    bool _isPlaying = false;  // the stage's run has begun, and is neither cleared nor lost
    bool _isRebirthing = false, _isRush = false;
    std::shared_ptr<EnhanceDungeonData> _selectEnhanceData;  // the floor of the relic dungeon that was entered
    Stat _mateStat;                                          // what the mates at the hero's side give together

    Optional<RoleEntity> _roleEntity;
    FIELDS(_roleEntity)

protected:
    void OnStarted() override;

private:
    void OnBackKey();
};
}
