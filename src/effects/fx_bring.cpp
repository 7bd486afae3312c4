#include "fx_bring.h"

namespace Orvane {
COMPONENT(FXBring)

void FXBring::Init(Entity& entity) { Open(entity); }
}
