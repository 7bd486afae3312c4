// A progress bar or a slider. The bar grows with round ends, or is uncovered.
//
//   _health->SetValue(.4f);             at once
//   _experience->SetValue(.4f, .3f);    in .3 seconds
#pragma once
#include "engine/time/tween.h"
#include "image.h"

namespace Orvane::inline Engine {

enum class GaugeWay { Width, Fill };  // Fill uncovers a picture, which cannot be a sliced one

class Gauge : public Component, public Touchable {
public:
    float value = 0;
    GaugeWay way = GaugeWay::Width;
    float least = 0;         // width of the bar at 0, so that its round ends keep their shape
    bool draggable = false;  // a slider: it follows the finger
    Ref<Image> _bar;         // grows from the left edge of its parent to the right one
    Optional<Component> _handle;
    FIELDS(value, way, least, draggable, _bar, _handle)

    float Value() const { return value; }
    void SetValue(float to);                  // 0 to 1; 0/0 counts as 0
    Tween SetValue(float to, float seconds);  // from what it shows now
    Event<float> onChanged;                   // by the player

    bool IsSolid() const override { return draggable; }
    bool Clicks() const override { return draggable; }
    bool Drags() const override { return draggable; }
    void OnPress(Vec2 at) override { Follow(at); }
    void OnDrag(Vec2 at, Vec2) override { Follow(at); }

protected:
    void OnMade() override;
    void OnStarted() override { Show(value); }

private:
    void Follow(Vec2 at);
    void Show(float to);
};
}
