// A trail: the ribbon behind something that moves: a blade, an arrow, a boss that charges.
//
//   trail.MoveTo(hand);       // each frame, in the space in which it is drawn
//   trail.Advance(seconds);
//   trail.Draw(painter);
#pragma once
#include <vector>
#include "painter.h"

namespace Orvane::inline Engine {

class Trail {
public:
    float lifetime = .25f;             // seconds until a place is left behind
    std::vector<float> widths{40, 0};  // from the moving end to the other one
    std::vector<Color> colors{White, Color{1, 1, 1, 0}};
    bool light = false;
    float step = 6;    // the shortest way that makes a corner of its own
    bool isOn = true;  // off: what is there fades, nothing follows

    void Clear() { _points.clear(); }  // before the thing jumps to another place
    void MoveTo(Vec2 place);
    void Advance(float seconds);
    void Draw(Painter& painter);
    bool IsEmpty() const { return _points.size() < 2; }

private:
    struct Point {
        Vec2 at;
        float age;
    };
    std::vector<Point> _points;  // the newest is the last
    std::vector<Corner> _corners;
    std::vector<int> _triangles;
};
}
