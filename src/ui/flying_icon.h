// A flying icon: it carries what was won to its place on the HUD, bursts there, and goes back to its pool.
// The GameUIController sends it on its way.
#pragma once
#include "engine/ui/image.h"

namespace Orvane {

class FlyingIcon : public Component {
public:
    void SetLook(const std::string& picture, float glowScale);

    struct Flight {
        Vec2 turn, to;       // it swings out to the one before it is drawn to the other
        float swingSeconds;  // sideways
        std::function<void()> onArrival;
    };
    void Fly(Flight flight);

private:
    void ShowFlying(bool isFlying);

    Ref<Image> icon;
    Ref<Node> glow, burst;
    FIELDS(icon, glow, burst)
};
}
