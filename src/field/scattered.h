// Scenery that is scattered over an area: one chance in each cell of a grid, so that it lies evenly and never repeats.
// Without an area it is there once, at `around`.
#pragma once
#include "scenery.h"

namespace Orvane {

// Where on an island something may lie.
enum class Soil {
    Any,
    Open,    // off paths and pools
    Bare,    // on them
    Verge,   // along their sides
    Margin,  // open, and outside the field: for all that is higher than a knee
};

class Scattered : public Scenery {
public:
    Vec2 around, area;  // the middle and the size
    Vec2 step{3, 3};    // size of a cell
    float jitter = 1;   // share of its cell over which it strays
    float stagger = 0;  // share of a cell by which every other row is shifted, as bricks are
    float chance = 1;
    float drifts = 0;  // above 0 the chance gathers in drifts, about this far apart
    int clump = 1;     // up to so many lie together
    Vec2 sizes{1, 1};  // range
    Soil soil = Soil::Open;
    float room = .3f;  // that it keeps from the island's edge and from what is bare
    FIELDS_OF(Scenery, around, area, step, jitter, stagger, chance, drifts, clump, sizes, soil, room)

protected:
    std::vector<Vec2> Places(Random& random) const;  // from back to front

private:
    bool Fits(Vec2 place, const class Island& island) const;
};
}
