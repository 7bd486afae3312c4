// A part of a background: ground, path, plants, sky. It is laid out from its seed and only ever drawn, so it costs
// nothing in a frame that is not seen, and it never takes from the game's own chance.
#pragma once
#include "engine/base/random.h"
#include "engine/drawing/pictures.h"
#include "engine/scene/prefab.h"
#include "shapes.h"

namespace Orvane {

class Scenery : public Component {
public:
    // The ground is seen from above and from the front: a circle on it is this much as high as wide.
    static constexpr float Flat = .62f;

    int seed = 1;
    FIELDS(seed)

    // Called by the Background, in the order of the prefab, and only where there is a screen.
    virtual void LayOut() {}
    virtual void Clear() { _shapes = {}; }  // until it is laid out again
    virtual std::vector<PictureWish> Wishes() const { return {}; }

    // What never moves is painted by the island that it lies on, in one picture with the ground.
    virtual bool IsStill() const { return true; }
    virtual void Paint(Painter& painter) { _shapes.Draw(painter, ViewOf(painter)); }
    bool isOnIsland = false;
    // Paints it in one picture that serves until the view leaves it, see Painter::DrawStill, or a drawing gets sharp.
    static void DrawStill(Painter& painter, int& painting, Cover cover, const std::function<void()>& paint);

protected:
    void OnDraw(Painter& painter) override {
        if (!isOnIsland) Paint(painter);
    }

    static Rect ViewOf(const Painter& painter);  // what the window shows, in the units that are drawn in
    static Color ColorAt(const std::vector<Color>& colors, float share);  // of a gradient, 0 to 1
    float Noise(Vec2 at) const;                                           // 0 to 1, in swells about one unit apart

    Shapes _shapes;
};
}
