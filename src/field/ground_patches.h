// Round patches that lie flat on an island: lighter grass, drifts of snow, pools. `sizes` is their radius.
#pragma once
#include "scattered.h"

namespace Orvane {

class GroundPatches : public Scattered {
public:
    std::vector<float> rings{1};  // shares of the radius, the outermost first
    std::vector<Color> colors;    // one for each ring
    float sink = 0;               // world units that the rings from the third on lie lower: the second is their bank
    float rough = .35f;           // share by which the outline wanders
    bool bare = false;            // nothing grows on them
    FIELDS_OF(Scattered, rings, colors, sink, rough, bare)

    void LayOut() override;

private:
    std::vector<Vec2> Outline(Vec2 place, float radius) const;  // around (0, 0)
};
}
