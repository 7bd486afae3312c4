// Pictures that are scattered over a background: tufts, flagstones, trees, mountains, clouds. Each stands with the
// origin of its drawing on its place, and `sizes` scales it.
//
//   <Props pictures="maps/tuft" colors="#5FA845 #7CC250" area="90 34" step="2 2" clump="3"/>
#pragma once
#include "scattered.h"

namespace Orvane {

class Props : public Scattered {
public:
    std::vector<std::string> pictures;  // each takes one of them
    std::vector<Color> colors{White};   // and a tint from this gradient
    bool mirrors = true;                // half of them look the other way
    bool standing = false;              // sorted with the units, by where they stand
    bool endless = false;               // the area goes on to both sides
    float wind = 0;                     // world units a second that endless ones move
    float sway = 0;                     // share of its height by which the top leans
    float spin = 0;                     // degrees a second
    bool light = false;
    float clearing = 0;  // radius around each that later scenery leaves free
    FIELDS_OF(Scattered, pictures, colors, mirrors, standing, endless, wind, sway, spin, light, clearing)

    void LayOut() override;
    void Clear() override;
    std::vector<PictureWish> Wishes() const override;

    bool IsStill() const override { return !standing && !endless && !light && sway == 0 && spin == 0; }
    void Paint(Painter& painter) override;

private:
    struct Prop {
        Picture* picture;
        Affine place;  // from the points of its drawing
        Rect bounds;
        Color color;
    };
    class Upright;
    float DrawnWidth(const Picture& picture) const;
    void Draw(Painter& painter, const Prop& prop, Vec2 shift = {}) const;
    void DrawEndless(Painter& painter) const;

    std::vector<Prop> _props;  // but for the standing ones, which have nodes of their own
};
}
