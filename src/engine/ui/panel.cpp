// Layout containers. How a row, a column or a grid does it stands in their prefabs.
#include "engine/scene/prefab.h"

namespace Orvane::inline Engine {

class Panel : public Component {
public:
    FIELDS()

protected:
    void OnMade() override { GetNode().GetBox(); }
};

class Row : public Panel {
    FIELDS_OF(Panel)
};

class Column : public Panel {
    FIELDS_OF(Panel)
};

class Grid : public Panel {
    FIELDS_OF(Panel)
};
COMPONENT(Panel)
COMPONENT(Row)
COMPONENT(Column)
COMPONENT(Grid)
}
