// What drifts through the air of a land: petals, snow, embers. Where each flake is follows from the clock, so they fill
// a window of any width, stay behind when the camera moves, and need no work between two pictures.
#pragma once
#include "scenery.h"

namespace Orvane {

class Weather : public Scenery {
public:
    std::string picture;
    std::vector<Color> colors{White};  // each takes a tint from this gradient
    int count = 30;                    // in a square of 24 units
    Vec2 sizes{.2f, .3f};              // range, world units
    Vec2 wind;                         // world units a second
    float flutter = .5f;               // world units to each side
    float spin = 0;                    // degrees a second, at most
    bool glows = false;                // it is a light that swells and fades
    FIELDS_OF(Scenery, picture, colors, count, sizes, wind, flutter, spin, glows)

    std::vector<PictureWish> Wishes() const override { return {{picture, sizes.y * UnitsPerWorldUnit}}; }

protected:
    void OnDraw(Painter& painter) override;
};
}
