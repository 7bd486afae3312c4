#include "fx_technique_use.h"

namespace Orvane {
COMPONENT(FXTechniqueUse)

void FXTechniqueUse::Init(int) {
    // TODO: show the look of that kind, with its sound.
}
}
