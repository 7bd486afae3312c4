// The battle's controls and the HUD around them: ability buttons, auto battle, weapon swap, boss bar.
#pragma once
#include "abilities/ability_entity.h"
#include "core/mono_singleton.h"

namespace Orvane {

class Entity;

class GameController : public MonoSingleton<GameController> {
public:
    void ClearInput();  // whatever is being aimed is let go
    bool IsAllAbilityCoolTimeInProgress() const;
    void RefreshBossHealthPointBar(const Entity& boss);
    void CheckPackageShow();

    bool _auto = false;
    Ref<AbilityEntity> _abilityEntity;

private:
    FIELDS()
};
}
