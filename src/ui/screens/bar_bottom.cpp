#include "bar_bottom.h"

#include "engine/scene/prefab.h"

namespace Orvane {
COMPONENT(BarBottom)

void BarBottom::UpdateView() {
    // TODO: put the close key in the place of the tab whose dialog is open.
}
}
