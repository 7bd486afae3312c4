// The keyboard's way to the sticks. WASD and the arrows steer; 1 to 4 press the ability buttons. A short press casts at
// the target. While one is held longer the mouse aims, or the steering keys move the aim in place of the hero.
//
// What cannot be done at once waits here for a moment, also a press of the mouse: one during a cast for its end, and a
// tap that has found nobody in reach for somebody. Whatever can be done first goes first. The time of the hero's own
// casts does not count, nor does that in which a key is held.
#pragma once
#include "abilities/ability_aim.h"
#include "engine/ui/keyboard.h"
#include "variable_joystick.h"

namespace Orvane {

class BattleKeys : public Component {
public:
    Vec2 Steering() const { return _steering; }
    bool IsSteering() const;                                                    // also between one key and the next
    void Wait(VariableJoystick& stick, std::optional<AbilityAim> missed = {});  // let go; with its aim: for somebody
    bool IsWaiting(const VariableJoystick& stick) const;
    bool IsOneWaiting() const { return !_next.empty(); }
    bool IsOneDue() const;                       // it can be done now
    void Forget();                               // what is held or waits casts nothing any more
    void Forget(const VariableJoystick& stick);  // only what waits for that one

protected:
    void OnCreated() override;

private:
    void OnFrame() override;
    void OnKey(Key key);
    void PressNext();
    void Aim(Vec2 arrows);
    void LetGo();

    struct Held {
        Key key;  // none: it is up again
        Ref<VariableJoystick> stick;
        float seconds = 0;
        std::optional<Vec2> aim = {};           // once the steering keys have moved it, or a finger has let it go
        std::optional<AbilityAim> missed = {};  // with which it has found nobody in reach
    };
    static bool IsDue(const Held& next);
    std::optional<Held> _held;
    std::vector<Held> _next;  // pressed, until they can be done
    Vec2 _steering;
    double _steeredAt = -1;  // last, on the player's clock
    FIELDS()
};
}
