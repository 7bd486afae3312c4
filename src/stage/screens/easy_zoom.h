// The zoom of the battle's camera: by a pinch, or by the wheel over the node in which it stands.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/touches.h"

namespace Orvane {

class EasyZoom : public Component, public Touchable {
public:
    bool Scrolls() const override { return true; }
    void OnScroll(float lines) override;

private:
    void OnStarted() override;
    void OnStep() override;
    void Zoom(float delta);
    void SetSize(double size);  // within its bounds

    std::optional<float> distance;  // between the two fingers, one step ago

    float Speed = .5f;                       // of the camera's size, for each canvas unit that the fingers part
    float _wheelLine = 40;                   // counts as so many of those
    float _camMinSize = 1, _camMaxSize = 1;  // half the height that it sees, world units
    FIELDS(Speed, _wheelLine, _camMinSize, _camMaxSize)
};
}
