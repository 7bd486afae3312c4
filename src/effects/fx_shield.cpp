#include "fx_shield.h"

#include "looks.h"

namespace Orvane {
COMPONENT(FXShield)

void FXShield::Init(int cnt) { ShowOnly(_goFx, cnt - 1); }
}
