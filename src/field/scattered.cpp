#include "scattered.h"

#include "island.h"

namespace Orvane {
namespace {
constexpr float ClumpRadius = .8f;
}

std::vector<Vec2> Scattered::Places(Random& random) const {
    if (area == Vec2{}) return {around};

    const Island* island = GetNode().FindAbove<Island>();
    int columns = std::max(1, int(std::round(area.x / step.x)));
    int rows = std::max(1, int(std::round(area.y / step.y)));
    Vec2 cell{area.x / float(columns), area.y / float(rows)};

    std::vector<Vec2> places;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            Vec2 stray = Vec2{random.Range(-.5f, .5f), random.Range(-.5f, .5f)} * jitter;
            Vec2 inGrid{float(column) + .5f + stagger * float(row % 2), float(row) + .5f};
            Vec2 place = around - area / 2 + (inGrid + stray) * cell;
            float draw = random.Unit();
            if (drifts > 0) draw = Lerp(draw, Noise(Vec2{place.x, place.y / Flat} / drifts), .8f);
            if (draw > chance) continue;

            for (int left = random.Range(1, clump + 1); left > 0; --left) {
                if (!island || Fits(place, *island)) places.push_back(place);
                place += random.Direction() * Vec2{1, Flat} * (ClumpRadius * random.Range(.6f, 1.f));
            }
        }

    std::ranges::stable_sort(places, std::greater(), &Vec2::y);
    return places;
}

bool Scattered::Fits(Vec2 place, const Island& island) const {
    if (soil == Soil::Margin && Island::Field.Holds(place)) return false;
    if (island.DistanceToEdge(place) < room) return false;
    if (soil == Soil::Any) return true;

    float toBare = island.DistanceToBare(place);
    if (soil == Soil::Bare) return toBare < -room;
    if (soil == Soil::Verge) return std::abs(toBare) < room;
    return toBare > room;
}
}
