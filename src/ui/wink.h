// Lets the text or the image in which it stands blink, also while the battle is paused.
//
//   <Text key="tap_to_close"><Wink endValue="0.3"/></Text>
#pragma once
#include "engine/scene/prefab.h"
#include "engine/time/tween.h"

namespace Orvane {

class Wink : public Component {
protected:
    void OnEnabled() override;
    void OnDisabled() override { _blink.Kill(); }

private:
    void Show(float alpha);

    Tween _blink;

    float endValue = .3f;  // alpha at the dim end
    float duration = 1;    // seconds, there and back
    FIELDS(endValue, duration)
};
}
