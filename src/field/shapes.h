// A mesh of plain coloured shapes that is made once, and drawn as far as it is in view.
#pragma once
#include <functional>

#include "engine/drawing/painter.h"

namespace Orvane {

class Shapes {
public:
    // World units over which an edge fades, about a pixel: the renderer smooths none by itself.
    static constexpr float Fringe = .035f;

    // Rows of `columns` corners each, every row joined to the next.
    void AddSheet(std::vector<Corner> corners, int columns);
    // An outline that can be seen whole from its middle. Its colour runs from `top` to `bottom`.
    void AddBlob(const std::vector<Vec2>& outline, Color top, Color bottom);
    // Drops the triangles whose corners are all hidden by something that is drawn later.
    void DropHidden(const std::function<bool(Vec2)>& isHidden);

    void Draw(Painter& painter, const Rect& view, Cover cover = Cover::Blended) const;

private:
    struct Piece {
        Rect bounds;
        std::vector<Corner> corners;
        std::vector<int> triangles;
    };
    std::vector<Piece> _pieces;
};
}
