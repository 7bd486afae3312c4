#include "joystick.h"

#include "engine/base/log.h"
#include "engine/ui/canvas.h"

namespace Orvane {
COMPONENT(Joystick)

void Joystick::OnCreated() {
    handleRange = std::abs(handleRange);
    deadZone = std::abs(deadZone);
    if (!CanvasOf(GetNode())) LogError("The Joystick is not placed inside a canvas");
}

Vec2 Joystick::Direction() const {
    return {snapX ? SnapFloat(input.x, AxisOptions::Horizontal) : input.x,
            snapY ? SnapFloat(input.y, AxisOptions::Vertical) : input.y};
}

void Joystick::SetLocked(bool locked) {
    _isLocked = locked;
    if (locked) Rest();
}

void Joystick::OnDrag(Vec2 at, Vec2) {
    if (!background->IsActive()) return;

    Vec2 way = background->WorldPlace().Inverse() * at;
    Deflect({way.x / Radius().x, way.y / Radius().y});
}

void Joystick::Deflect(Vec2 deflection) {
    if (_isLocked || !background->IsActive()) return;

    input = deflection;
    FormatInput();
    HandleInput(input.Length(), input.Normalized(), Radius());

    handle->SetPosition(input * Radius() * handleRange);
    if (!rotationAngle) return;
    rotationAngle->SetActive(input != Vec2{});
    rotationAngle->SetRotation(input.Angle());
}

void Joystick::FormatInput() {
    if (axisOptions == AxisOptions::Horizontal) input.y = 0;
    if (axisOptions == AxisOptions::Vertical) input.x = 0;
}

void Joystick::HandleInput(float magnitude, Vec2 normalised, Vec2) {
    if (magnitude <= deadZone)
        input = {};
    else if (magnitude > 1)
        input = normalised;
}

// Eight directions: a component counts unless the stick lies within half a sector of the other axis.
float Joystick::SnapFloat(float value, AxisOptions snapAxis) const {
    constexpr float HalfSector = 22.5f, RightAngle = 90;
    if (value == 0) return 0;

    float fromHorizontal = Vec2{std::abs(input.x), std::abs(input.y)}.Angle();
    float fromOtherAxis = snapAxis == AxisOptions::Horizontal ? RightAngle - fromHorizontal : fromHorizontal;
    return fromOtherAxis < HalfSector ? 0 : std::copysign(1.f, value);
}

void Joystick::Rest() {
    input = {};
    handle->SetPosition({});
    if (rotationAngle) rotationAngle->SetActive(false);
}
}
