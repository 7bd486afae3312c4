// The telegraph of an attack: a mark on the ground that fills with red until the blow comes.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/sprite.h"

namespace Orvane {

class WarningMark : public Component {
public:
    Tween Show(float seconds);  // when the tween is over the mark is gone
    static void CallOff();      // every blow that is still announced, because the fight is over

private:
    Ref<Sprite> _sprRange;
    Vec2 _startScale;  // of the red, which grows to the rim
    FIELDS(_sprRange, _startScale)
};
}
