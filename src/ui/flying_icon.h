// A flying icon: it carries what was won to its place on the HUD, bursts there, and goes back to its pool.
// The GameUIController sends it on its way. It crosses no dialog that opens meanwhile: then it has arrived.
#pragma once
#include "engine/time/event.h"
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
    void OnDisabled() override { _dialogOpened.End(); }
    void Arrive();
    void ShowFlying(bool isFlying);

    std::function<void()> _onArrival;
    Subscription _dialogOpened;

    Ref<Image> icon;
    Ref<Node> glow, burst;
    FIELDS(icon, glow, burst)
};
}
