// The empty places of a grid: faint hollows fill the room that the cells of its list leave.
//
//   <CellList cell="BagCell" cellSize="156 156" columns="6"><EmptyPlaces hollow="128 128"/></CellList>
#include "engine/drawing/painter.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/graphics.h"

namespace Orvane {
namespace {

class EmptyPlaces : public Component {
    void OnDraw(Painter& painter) override {
        const CellList& list = *Find<CellList>();
        if (list.Count() == 0) return;  // there a note says how it fills

        Pictures& pictures = Graphics::Get().pictures;
        Rect window = GetNode().Area();
        Vec2 step = list.cellSize + list.gap;
        for (int index = list.Count();; ++index) {
            float left = window.x + float(index % list.columns) * step.x;
            float top = window.Top() + list.Offset() - float(index / list.columns) * step.y;
            Vec2 centre{left + list.cellSize.x / 2, top - list.cellSize.y / 2};
            if (centre.y < window.y) return;

            painter.Draw(pictures.At(pictures.Find("hollow"), hollow.x), Rect::Around(centre, hollow), White);
        }
    }

    Vec2 hollow;  // its size
    FIELDS(hollow)
};

TRAIT(EmptyPlaces)
}
}
