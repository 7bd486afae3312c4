// A pointer at the side of the screen, to a pick-up that lies out of sight.
#pragma once
#include "engine/ui/image.h"
#include "technique.h"

namespace Orvane {

class TechniqueFinder : public Component {
public:
    void PointAt(const Technique& pickUp, int side);  // -1 is the left one, 1 the right

private:
    Ref<Image> _goFx;
    FIELDS(_goFx)
};
}
