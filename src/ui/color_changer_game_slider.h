// A health bar of many layers: its fill has the colour of the present layer, and behind it lies that of the next.
#pragma once
#include "engine/ui/gauge.h"

namespace Orvane {

class ColorChangerGameSlider : public Gauge {
public:
    void InitFill();
    void ChangeFill(bool isLast);  // a layer has run out; nothing lies behind the last one

protected:
    void OnEnabled() override { InitFill(); }

private:
    size_t curFillIdx = 0;

    std::vector<Color> fillSpriteArray;  // they come round again
    Ref<Image> behindFillRect;
    FIELDS_OF(Gauge, fillSpriteArray, behindFillRect)
};
}
