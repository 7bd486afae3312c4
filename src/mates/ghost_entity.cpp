#include "ghost_entity.h"

namespace Orvane {

void GhostEntity::OnRefresh() {
    // TODO: take the look and the abilities of its grade.
}
}
