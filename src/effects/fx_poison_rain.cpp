#include "fx_poison_rain.h"

#include "camera_shake.h"

namespace Orvane {
COMPONENT(FXPoisonRain)

void FXPoisonRain::Init() { Utils::StartNewEarthQuake(/*duration=*/.15f, /*delay=*/0, /*factor=*/.15f); }
}
