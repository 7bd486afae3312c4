#include "ground_patches.h"

#include "island.h"

namespace Orvane {
COMPONENT(GroundPatches)

void GroundPatches::LayOut() {
    Random random(seed);
    for (Vec2 place : Places(random)) {
        float radius = random.Range(sizes.x, sizes.y);
        if (bare) GetNode().FindAbove<Island>()->MakeBare(place, radius);

        for (size_t ring = 0; ring < rings.size(); ++ring) {
            Vec2 middle = place - Vec2{0, ring > 1 ? sink : 0};
            std::vector<Vec2> outline = Outline(place, radius);
            for (Vec2& point : outline) point = middle + point * rings[ring];
            _shapes.AddBlob(outline, colors.at(ring), colors.at(ring));
        }
    }
}

std::vector<Vec2> GroundPatches::Outline(Vec2 place, float radius) const {
    int corners = 20 + int(radius * 9);
    std::vector<Vec2> outline;
    for (int i = 0; i < corners; ++i) {
        Vec2 way = Vec2{1, 0}.Rotated(360.f * float(i) / float(corners));
        float reach = 1 + rough * (Noise(place + way * 1.1f) * 2 - 1);
        outline.push_back(way * Vec2{1, Flat} * (radius * reach));
    }
    return outline;
}
}
