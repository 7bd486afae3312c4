#include "view_event_package.h"

namespace Orvane {
COMPONENT(ViewEventPackage)

void ViewEventPackage::UpdateView() {
    for (const auto& cell : listEventPackageData) cell->InitData();
}
}
