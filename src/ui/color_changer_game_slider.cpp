#include "color_changer_game_slider.h"

namespace Orvane {
COMPONENT(ColorChangerGameSlider)

void ColorChangerGameSlider::InitFill() {
    constexpr bool isLast = false;

    curFillIdx = 0;
    ChangeFill(isLast);
}

void ColorChangerGameSlider::ChangeFill(bool isLast) {
    _bar->color = fillSpriteArray.at(curFillIdx);
    curFillIdx = (curFillIdx + 1) % fillSpriteArray.size();
    behindFillRect->color = fillSpriteArray[curFillIdx].WithAlpha(isLast ? 0 : 1);
}
}
