// The sky behind an island: a gradient over all that the window shows, however wide, but for what the ground hides.
#pragma once
#include "scenery.h"

namespace Orvane {

class Sky : public Scenery {
public:
    std::vector<float> heights{-26, -4, 16, 19.5f, 25};  // rising; beyond them the colour stays
    std::vector<Color> colors;                           // one for each height
    FIELDS_OF(Scenery, heights, colors)

    void Fill(Painter& painter, const Rect& part, Cover cover = Cover::Opaque) const;

protected:
    void OnDraw(Painter& painter) override;
};
}
