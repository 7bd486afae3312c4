// A coin that springs out of an enemy and curls to the gold counter. The gold is paid already, but counted only there.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class DownGold : public Component {
public:
    void Init(Vec2 pos, uint64_t gold = 0);
    void EndFx();  // it has arrived

private:
    void OnFrame() override;
    void OnDisabled() override;
    std::optional<Vec2> Goal() const;  // the place of the field over which the counter is drawn
    void Home(Vec2 goal, float seconds);

    bool _update = false;
    uint64_t _gold = 0;
    float _flown = 0;  // seconds

    float _moveSpeed = 10;  // world units a second
    float _duration = 2;    // seconds after which it counts as arrived
    Ref<Node> _goCoin;
    FIELDS(_moveSpeed, _duration, _goCoin)
};
}
