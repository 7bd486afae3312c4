// The floating island that a battle is fought on: ground under the whole field and its margin, and the cliff below.
// What lies or grows on it stands inside it in the prefab, and asks it where there is room.
#pragma once
#include "scenery.h"

namespace Orvane {

class Island : public Scenery {
public:
    static constexpr Rect Field{-33, -11, 66, 22};  // where units may be
    static constexpr float Margin = 4;              // of ground around the field, at the least
    // Ground for certain, inside the rounded corners: the sky need not be drawn behind it.
    static constexpr Rect Solid{-35.8f, -13.8f, 71.6f, 27.6f};

    std::vector<Color> ground{White};  // from the darkest patches to the lightest
    Color haze = Transparent;          // lies over the far side
    Color turf = White;                // hangs over the edge
    std::vector<Color> rock{White};    // from the cliff's foot to its top
    FIELDS_OF(Scenery, ground, haze, turf, rock)

    bool isCrisp = false;  // lies on whole pixels, which is cheaper: for where it is hardly seen

    void LayOut() override;
    void Clear() override;
    void Paint(Painter& painter) override;

    float DistanceToEdge(Vec2 place) const;  // below 0 beyond it
    // Paths and pools keep plants away: each tells the circles on the ground that it covers.
    void MakeBare(Vec2 centre, float radius);
    float DistanceToBare(Vec2 place) const;  // below 0 on it; at most 2

protected:
    void OnDraw(Painter& painter) override;

private:
    // A place on the border of the field, and the way from there to the edge.
    struct Spoke {
        Vec2 from, outwards;
    };
    struct Circle {
        Vec2 centre;
        float radius;
    };
    static std::vector<Spoke> Spokes();
    float Reach(const Spoke& spoke) const;
    Vec2 Edge(const Spoke& spoke) const { return spoke.from + spoke.outwards * Reach(spoke); }
    Corner GroundAt(Vec2 place) const;
    void AddCrag(Vec2 top, Vec2 size, float light, Random& random);
    void AddCliff(const std::vector<Spoke>& spokes);
    void AddTurf(const std::vector<Spoke>& spokes);
    void AddMargin(const std::vector<Spoke>& spokes);
    void AddField();

    Shapes _ground;                            // over the cliff
    std::vector<Scenery*> _still;              // painted with it
    int _painting = 0;                         // see Painter::DrawStill
    std::map<int, std::vector<Circle>> _bare;  // by whole x: all that come near it
};
}
