// The fight as its units know it: what they ask, and what they tell. They know nothing of what lies above it. The stage
// controller, ORVGame, is built upon it: it sets what stands here, answers, and hears the events.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/canvas.h"
#include "role_entity.h"
#include "stage_type.h"

namespace Orvane {

class EntityEnemy;

class Fight : public MonoSingleton<Fight> {
public:
    // These also answer where there is no fight.
    static eStageType StageType() { return Instance() ? Instance()->_stageType : eStageType::Wave; }
    static bool IsPlaying() { return Instance() && Instance()->_isPlaying; }
    static bool IsHeroAway() { return Instance() && (Instance()->_isRebirthing || Instance()->_isRush); }
    static RoleEntity* Hero() { return Instance() ? Instance()->_roleEntity.Get() : nullptr; }

    // What units ask of the stage
    virtual Vec2 MoveDirection() const { return {}; }       // where the player steers the hero; zero: he does not
    virtual bool AreWordsCovered() const { return false; }  // nobody could read what a unit says
    virtual Color Shade() const { return White; }           // that lies over the field now; white: none
    virtual void AbilityFade(float /*fadeValue*/, float /*duration*/) {}  // dims the ground

    // What units tell
    Event<const EntityEnemy&, eStageType> OnEventKill;  // and where: whoever heard of it first may have left the stage
    Event<const Entity&> OnEventBossHealth;             // it has changed
    Event<float> OnEventBossDelayed;                    // the hero has won so many seconds
    Event<> OnEventHeroFallen;                          // he lies on the ground

    eStageType _stageType = eStageType::Wave;
    bool _isChangeStage = false;  // an entry has had its turn, and its run has not begun yet
    bool _isPlaying = false;      // the stage's run has begun, and is neither cleared nor lost
    bool _isRebirthing = false, _isRush = false;
    int _targetBossIdx = 1;  // the land whose monsters rise, from 1

    // A field for units alone has neither.
    Optional<World> _mainCamera;
    Optional<RoleEntity> _roleEntity;
    FIELDS(_mainCamera, _roleEntity)
};
}
