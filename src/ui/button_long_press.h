// A long-press button: it acts as soon as it is pressed, and again ever faster while it is held. Only a short press
// ends in a click. In a list that scrolls it acts first at that click, or once it is held: a swipe buys nothing.
//
//   <ButtonLongPress name="_levelUp" key="level_up"><PriceTag name="_cost" currencyType="GOLD"/></ButtonLongPress>
//
//   Hear(_levelUp->onLongPress, [this] { LevelUp(); });
#pragma once
#include "button_common.h"

namespace Orvane {

class ButtonLongPress : public ButtonCommon {
public:
    Event<> onLongPress;

protected:
    void OnCreated() override;

private:
    void OnFrame() override;
    void Accelerate();

    bool _mayBeSwipe = false;
    int pressCount = 0;  // grows while it is held
    float _pause = 0;    // seconds between two repeats; shrinks once the count is at its top
    float delay = 0;     // seconds until the next repeat

    float LongPressDuration = .4f;  // seconds until it begins to repeat
    float interval = .01f;          // seconds between two repeats, at first
    FIELDS_OF(ButtonCommon, LongPressDuration, interval)
};
}
