#include "shapes.h"

namespace Orvane {
namespace {
constexpr float FaintAlpha = .45f;  // below it no steps show along an edge, and the fringe is spared

Rect BoundsOf(const std::vector<Corner>& corners) {
    Vec2 low = corners.front().at;
    Vec2 high = low;
    for (const Corner& corner : corners) {
        low = {std::min(low.x, corner.at.x), std::min(low.y, corner.at.y)};
        high = {std::max(high.x, corner.at.x), std::max(high.y, corner.at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}
}

void Shapes::AddSheet(std::vector<Corner> corners, int columns) {
    std::vector<int> triangles;
    for (int first = 0; first + columns < int(corners.size()); ++first) {
        if (first % columns == columns - 1) continue;

        int below = first + columns;
        if (corners[first].at != corners[first + 1].at) triangles.insert(triangles.end(), {first, first + 1, below});
        triangles.insert(triangles.end(), {first + 1, below + 1, below});
    }

    corners.shrink_to_fit();
    triangles.shrink_to_fit();
    Rect bounds = BoundsOf(corners);
    _pieces.push_back({bounds, std::move(corners), std::move(triangles)});
}

void Shapes::AddBlob(const std::vector<Vec2>& outline, Color top, Color bottom) {
    int count = int(outline.size());
    int columns = count + 1;
    Vec2 middle;
    for (Vec2 point : outline) middle += point / float(count);

    // Three rings: the middle, the outline, and the fringe around it.
    std::vector<Corner> corners(3 * columns);
    for (int i = 0; i < columns; ++i) {
        Vec2 point = outline[i % count];
        Vec2 along = outline[(i + 1) % count] - outline[(i + count - 1) % count];
        Vec2 outwards = Vec2{along.y, -along.x}.Normalized();
        if (Dot(outwards, point - middle) < 0) outwards = -outwards;
        corners[i].at = middle;
        corners[columns + i].at = point;
        corners[2 * columns + i].at = point + outwards * Fringe;
    }

    Rect bounds = BoundsOf(corners);
    for (Corner& corner : corners) corner.color = Lerp(bottom, top, (corner.at.y - bounds.y) / bounds.h);
    for (int i = 0; i < columns; ++i) corners[2 * columns + i].color.a = 0;
    if (top.a < FaintAlpha) corners.resize(2 * columns);
    AddSheet(std::move(corners), columns);
}

void Shapes::DropHidden(const std::function<bool(Vec2)>& isHidden) {
    for (Piece& piece : _pieces) {
        std::vector<bool> hidden;
        for (const Corner& corner : piece.corners) hidden.push_back(isHidden(corner.at));

        std::vector<int> seen;
        for (auto three = piece.triangles.begin(); three != piece.triangles.end(); three += 3)
            if (!hidden[three[0]] || !hidden[three[1]] || !hidden[three[2]]) seen.insert(seen.end(), three, three + 3);
        piece.triangles = std::move(seen);
    }
}

void Shapes::Draw(Painter& painter, const Rect& view, Cover cover) const {
    for (const Piece& piece : _pieces)
        if (piece.bounds.Meets(view)) painter.DrawBackdrop(piece.corners, piece.triangles, cover);
}
}
