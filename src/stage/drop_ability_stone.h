// A won ability stone: curls from the battlefield to the hero's tab, which it makes flash. It is only for show.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class DropAbilityStone : public Component {
public:
    void Init(Vec2 pos);  // switches it on

private:
    void OnFrame() override;
    void UpdateHomingMove(Vec2 goal);
    void EndFx();

    float _flown = 0;  // seconds

    float _moveSpeed = 18;  // world units a second
    float _duration = 3;    // seconds after which it ends, wherever it is
    FIELDS(_moveSpeed, _duration)
};
}
