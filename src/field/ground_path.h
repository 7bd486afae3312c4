// A path, a brook or a carpet that winds over an island through the places that it is given.
//
//   <GroundPath points="-40 2  0 -1  40 3" branch="0 -1  2 14" widths="4 3.6" colors="#C9B878 #E6D394"/>
#pragma once
#include "scenery.h"

namespace Orvane {

class GroundPath : public Scenery {
public:
    std::vector<float> points, branch;  // x and y of each place
    std::vector<float> widths;          // of its bands, the outermost first
    std::vector<Color> colors;          // one for each band
    float rough = .3f;                  // share by which its sides wander
    float taper = 3;                    // world units over which it runs out at its ends
    FIELDS_OF(Scenery, points, branch, widths, colors, rough, taper)

    void LayOut() override;

private:
    // A cut across it: its middle, and the ways to both sides for a width of 1.
    struct Section {
        Vec2 middle, left, right;
    };
    std::vector<Section> Sections(const std::vector<float>& places, float share) const;
    void AddBand(const std::vector<Section>& sections, float width, Color color);
};
}
