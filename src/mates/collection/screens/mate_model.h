// A mate's picture on the stage of the mate view, where it wanders about its place.
#pragma once
#include "data/save/mates/mate.h"
#include "engine/time/tween.h"
#include "engine/ui/image.h"

namespace Orvane {

class MateModel : public Component {
public:
    void SetData(const Mate* mate);  // or none
    void Wander(float seconds);

private:
    Tween _wandering;

    Ref<Image> mateImage;
    FIELDS(mateImage)
};
}
