// The keyboard's way to the sticks. WASD and the arrows steer; 1 to 4 press the ability buttons. A short press casts at
// the target. While one is held longer the mouse aims, or the steering keys move the aim in place of the hero.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/keyboard.h"

namespace Orvane {

class BattleKeys : public Component {
public:
    Vec2 Steering() const { return _steering; }
    bool IsSteering() const;  // also between one key and the next

protected:
    void OnCreated() override;

private:
    void OnFrame() override;
    void OnKey(Key key);

    Vec2 _steering;
    double _steeredAt = -1;  // last, on the player's clock
    FIELDS()
};
}
