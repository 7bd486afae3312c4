// The decoration of the tutorial's field: the two arrows of the walking exercise, which the tutorial lets blink.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/sprite.h"

namespace Orvane {

class TutorialLevelSetView : public Component {
public:
    Ref<Sprite> Arrow1, Arrow2;
    FIELDS(Arrow1, Arrow2)
};
}
