// The keyboard's way to the sticks. WASD and the arrows steer; 1 to 4 press the ability buttons. A short press casts at
// the target. While one is held longer the mouse aims, or the steering keys move the aim in place of the hero. One that
// is pressed during a cast waits for its end.
#pragma once
#include "engine/ui/keyboard.h"
#include "variable_joystick.h"

namespace Orvane {

class BattleKeys : public Component {
public:
    Vec2 Steering() const { return _steering; }
    bool IsOneWaiting() const { return !_next.empty(); }
    void Forget();  // what is held or waits casts nothing any more

protected:
    void OnCreated() override;

private:
    void OnFrame() override;
    void OnKey(Key key);
    void PressNext();
    void Aim(Vec2 arrows);
    void LetGo();

    struct Held {
        Key key;
        Ref<VariableJoystick> stick;
        float seconds = 0;
        std::optional<Vec2> aim = {};  // once the steering keys have moved it
    };
    std::optional<Held> _held;
    std::vector<Held> _next;  // pressed, until the hero is free for them
    Vec2 _steering;
    FIELDS()
};
}
