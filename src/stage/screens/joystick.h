// An on-screen stick: turns a finger's drag around the centre of its background into a vector of length 0 to 1.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/touches.h"

namespace Orvane {

enum class AxisOptions { Both, Horizontal, Vertical };

class Joystick : public Component, public Touchable {
public:
    Vec2 Direction() const;
    void Deflect(Vec2 deflection);  // in radii of the background, as a finger there would

    bool Locked() const { return _isLocked; }
    void SetLocked(bool locked);  // a locked one is at rest, and hears no finger

    float handleRange = 1;  // how far the handle travels, in radii
    float deadZone = 0;     // up to this deflection it is at rest
    AxisOptions axisOptions = AxisOptions::Both;
    bool snapX = false, snapY = false;  // that component is -1, 0 or 1
    Ref<Node> background, handle;
    Optional<Node> rotationAngle;  // an arrow that points to the right, and is turned to the finger
    FIELDS(handleRange, deadZone, axisOptions, snapX, snapY, background, handle, rotationAngle)

    bool Clicks() const override { return true; }
    bool Drags() const override { return true; }
    void OnPress(Vec2 at) override { OnDrag(at, {}); }
    void OnDrag(Vec2 at, Vec2 step) override;
    void OnRelease(Vec2) override { Rest(); }
    void OnLeave() override { OnRelease({}); }

protected:
    void OnCreated() override;
    virtual void HandleInput(float magnitude, Vec2 normalised, Vec2 radius);
    void Rest();

private:
    float SnapFloat(float value, AxisOptions snapAxis) const;
    void FormatInput();
    Vec2 Radius() const { return background->Area().Size() / 2; }

    Vec2 input;
    bool _isLocked = false;
};
}
