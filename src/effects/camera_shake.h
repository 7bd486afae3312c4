// Shakes the view of the battle when something heavy lands. Whoever sets the camera adds `offset` to where it stands.
// Nothing shakes while the player has switched it off, or on the idle screen.
#pragma once
#include "core/mono_singleton.h"
#include "engine/base/geometry.h"
#include "engine/time/tween.h"

namespace Orvane {

class CameraShake : public MonoSingleton<CameraShake> {
public:
    Vec2 offset;  // world units

    // One jolt of up to `factor` to each side, which dies down over the duration. Seconds of real time.
    void Start(float duration, float delay, float factor);
    // Shakes all the time; each step takes `minus` from the factor.
    void StartRepeat(float duration, float delay, float factor, float minus);

private:
    Routine Jolt(float duration, float delay, float factor);
    Routine Repeat(float duration, float delay, float factor, float minus);
    Vec2 Random(float factor) const;

    bool _isTaken = false;  // a shake waits for its moment, or shakes
    Tween _fading;
    FIELDS()
};

namespace Utils {
void StartNewEarthQuake(float duration, float delay, float factor);
void StartNewEarthQuakeRepeat(float duration, float delay, float factor, float minus);
}
}
