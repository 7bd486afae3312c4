// The battle's controls: steering, aiming, auto battle and the weapon swap. The parts of this class:
//   game_controller.cpp           the start and the frame
//   game_controller_presses.cpp   an ability from its press to its cast, and what waits for its turn
//   game_controller_auto.cpp      auto battle, the weapon swap, and which abilities the buttons carry
//   game_controller_bars.cpp      the bars of a stage
//   icon_pulses.cpp               icons at which flying things arrive
#pragma once
#include "abilities/ability_entity.h"
#include "core/mono_singleton.h"
#include "core/weapon_class.h"
#include "engine/scene/prefab.h"
#include "engine/time/time_scale.h"
#include "engine/ui/keyboard.h"
#include "slider_type.h"

namespace Orvane {

inline namespace Engine {
class Button;
class Image;
class Text;
}
class AbilityRange;
class BattleKeys;
class Entity;
class VariableJoystick;

class GameController : public MonoSingleton<GameController> {
public:
    static constexpr eWeaponClass WeaponClasses[] = {eWeaponClass::Greatsword, eWeaponClass::Bow, eWeaponClass::Dagger,
                                                     eWeaponClass::Staff};
    static eWeaponClass HeroClass();  // before he has taken one up, that of the weapon which the save has in hand

    // Steering and aiming
    bool IsSteeredByKeys() const;
    Vec2 MoveDirection() const;                                  // of the stick, the keys or a lesson; zero without any
    void PressByKey(VariableJoystick& stick, Key key);           // as soon as it can be done
    bool AimByKeys(Vec2 way);                                    // in place of steering; false: no key aims now
    void ClearInput();                                           // whatever is being aimed is let go without a cast
    bool IsAiming() const;                                       // the player does, or his press waits for its turn
    bool IsHeroBusy() const;                                     // with a cast, say: no other may begin
    bool IsNext(const VariableJoystick& stick) const;            // pressed, and waits for its turn
    bool IsAbilityUse() const;                                   // a stick has been held for more than a moment
    AbilityRange* RangeOf(const VariableJoystick& stick) const;  // null unless it is the one that aims

    // Weapons and their abilities
    enum class Swap { ByHand, Auto };
    void OnClickChangeWeapon(Swap swap);
    void ForceMissionWeaponChange(eWeaponClass weaponClass);  // a beginner takes up what he has just equipped
    void RefreshAbility();                                    // gives the buttons the abilities of the weapon in hand
    void RefreshUnlockAbility();                              // their locks, and that of the auto key
    void ResetCoolTimes();                                    // of the abilities and the swap
    bool IsAsleep(const Node& key) const;                     // an ability's or the swap's: a press would do nothing
    void ButtonPositionSetting();                             // puts the buttons where the player wants them

    // The bars of a stage
    void AllSlderHide();
    void SetActiveSlider(eSliderInGameType type, bool active);
    void ValueChangeSlider(eSliderInGameType type, float per, const std::string& text);
    void SetActiveWaveBar(bool active);
    void RefreshWaveBar(float per);
    void RefreshKillsLeft(int kills);  // beside the wave bar
    void SetActiveBossHealthPointBar(bool active);
    void RefreshBossHealthPointBar(const Entity& boss);
    void RefreshBossThum(const Entity& boss);  // its portrait

    // Where flying icons land, and the pulse of each at an arrival. The HUD's bars enter their icons here.
    Optional<Node> _tsGoldDropPos, _tsGemDropPos, _tsAbilityStoneDropPos, _tsSeasonPassDropPos;
    void GoldIconScaleTween();
    void GemIconScaleTween();
    void BottomRoleIconScaleTween();
    void SeasonPassIconScaleTween();

    bool _auto = false;
    bool lockLevelChange = false;       // the map has grown while the player stood on its last stage
    float _swapCoolTime = 0;            // seconds left
    Ref<AbilityEntity> _abilityEntity;  // the hero's

    std::vector<Ref<VariableJoystick>> _joysticks;
    Ref<VariableJoystick> _moveJoystick;
    std::vector<Ref<Node>> _tsRealBtnList;  // those that the player may move
    Optional<Node> buttonAutoRoot;          // the bottom bar enters it

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    void Init();
    void CheckEndOfMap();
    void OnFrame() override;

    bool IsStickHeld() const;  // by the player, who aims with it
    bool IsPressTooSoon() const;
    void CallBackOnPointerDown(VariableJoystick& stick, bool isAuto);
    void CallBackOnPointerUp(VariableJoystick& stick, bool isAuto);
    void Cast(VariableJoystick& stick, bool isAuto);
    void EndPress();
    void EndPress(VariableJoystick& stick);
    void ClearAbilityRange();
    void UpdateAim();
    void UpdateAbilityCoolTime();

    struct Press {
        Ref<VariableJoystick> stick;
        Key key = Key::None;  // none: a finger has let it go
        float seconds = 0;
        std::optional<Vec2> aim = {};           // once a finger or the steering keys have moved it
        std::optional<AbilityAim> missed = {};  // with which it has found nobody in reach
    };
    void Wait(VariableJoystick& stick, std::optional<AbilityAim> missed = {});
    void Forget(const VariableJoystick& stick);
    bool IsDue(const Press& press) const;
    bool IsOneDue() const;
    void UpdatePresses();
    void PressNext();
    void LetGoOfKey();

    bool MayPlayByItself() const;
    void UpdateAutoAbility();
    bool IsUsedOnAuto(int slot) const;
    void UpdateSwap();
    void SwapRelicAbility();
    void OnLevelUpWeaponProficiency();

    // The press that is under way
    Ref<VariableJoystick> _curStick;
    Lease<AbilityRange> _abilityRange;
    float _preesTime = 0;    // seconds of the battle's clock
    bool _isCharge = false;  // auto battle holds the stick until its charge is full
    TimeScale::Hold _aiming;

    // What cannot be done at once waits for a moment: a press during a cast for its end, and a tap that has found
    // nobody in reach for somebody. Whatever can be done first goes first; a finger that is still down comes last, and
    // aims then. The time of the hero's own casts does not count, nor does that in which a key is held.
    std::vector<Press> _waiting;
    Ref<VariableJoystick> _earlyStick;  // under that finger
    std::optional<Press> _held;         // with its key, from its turn on

    bool _isRunning = false;
    float _autoAbilityTick = 0;
    float _windowWidth = 0;  // for which the buttons were placed; 0: not yet
    int _shownSwapSeconds = 0;
    float Debug_OverrideTimeScale = 0;  // for developers: above 0, the battle runs at this speed
    TimeScale::Hold _override;

    Ref<BattleKeys> _keys;
    std::vector<Ref<Node>> _abilityLock, _FXAbilityUnlock;  // by button
    std::vector<Ref<Image>> _lockedClass;
    Ref<Button> _swapButton;
    Ref<Image> _imgSwapCool;
    Ref<Text> _txtSwapCool;
    FIELDS(Debug_OverrideTimeScale, _joysticks, _moveJoystick, _keys, _abilityLock, _FXAbilityUnlock, _lockedClass,
           _swapButton, _imgSwapCool, _txtSwapCool, _tsRealBtnList)
};
}
