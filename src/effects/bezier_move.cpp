#include "bezier_move.h"

#include "engine/game_loop.h"

namespace Orvane::BezierMove {

std::vector<Curve> GetPath(Vec2 start, Vec2 end) {
    constexpr float leastBend = .1f, mostBend = .2f;

    Random& random = GameLoop::Get().random;
    float side = random.Coin() ? 1 : -1;
    float bend = Distance(start, end) * random.Range(leastBend, mostBend);

    Vec2 along = (end - start).Normalized() * bend;
    Vec2 aside = Vec2{-along.y, along.x} * side;
    Vec2 middle = (start + end) / 2 + aside;
    return {{start + aside / 2, middle - along / 2, middle}, {middle + along / 2, end, end}};
}
}
