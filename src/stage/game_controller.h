// The battle's controls and the HUD around them: ability buttons, auto battle, weapon swap, boss bar.
#pragma once
#include "abilities/ability_entity.h"
#include "core/mono_singleton.h"
#include "engine/scene/prefab.h"
#include "stage_type.h"

namespace Orvane {

class Entity;

class GameController : public MonoSingleton<GameController> {
public:
    void ClearInput();           // whatever is being aimed is let go
    Vec2 MoveDirection() const;  // of the move stick; zero while nobody holds it
    void RefreshUnlockAbility();
    bool IsAllAbilityCoolTimeInProgress() const;
    void RefreshBossHealthPointBar(const Entity& boss);
    void RefreshBossThum(const std::string& name);  // the portrait of the boss with that prefab
    void CheckPackageShow();
    void RefreshAbility();               // gives the buttons the abilities of the weapon in hand
    void ShowEnhanceLock(bool isShown);  // the marker for a weapon that this floor of the relic dungeon does not favour
    void RefreshDungeonTitleUI(eStageType stageType);  // all of the HUD that goes by the stage
    void UpdateReinforceButton();
    void RefreshDailyRwdBtn();  // which keys of the HUD are shown

    // The bars of a stage
    void AllSlderHide();
    void SetActiveWaveBar(bool active);
    void RefreshWaveBar(float per);
    void RefreshKillsLeft(int kills);  // beside the wave bar
    void SetActiveBossHealthPointBar(bool active);

    // Where flying icons land, and the pulse of each at an arrival. The HUD's bars enter their icons here.
    Optional<Node> _tsGoldDropPos, _tsGemDropPos, _tsAbilityStoneDropPos, _goSeasonPassBtn;
    void GoldIconScaleTween();
    void GemIconScaleTween();
    void BottomRoleIconScaleTween();
    void SeasonPassIconScaleTween();

    bool _auto = false;
    float _swapCoolTime = 0;  // seconds left
    bool lockLevelChange = false;  // the map has grown while the player stood on its last stage
    Ref<AbilityEntity> _abilityEntity;
    Optional<Node> buttonAutoRoot, buttonRebirthRoot, rushButtonRoot;

private:
    Optional<Node> _goEnhanceLock;
    FIELDS(buttonAutoRoot, buttonRebirthRoot, rushButtonRoot, _goEnhanceLock)
};
}
