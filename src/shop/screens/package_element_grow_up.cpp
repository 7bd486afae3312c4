/*
 * Writes the row's item_cnt_1, in seconds, as whole days on creation.
 */
#include "package_element_grow_up.h"

namespace Orvane {
COMPONENT(PackageElementGrowUp)

void PackageElementGrowUp::OnCreated() {
    PartProduct::OnCreated();
    if (Spec()) ShowDays(*desc, std::chrono::seconds(Spec()->item_cnt_1));
}
}
