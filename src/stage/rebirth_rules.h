// The rules of a rebirth: when the hero may begin anew, and at which stage.
#pragma once
#include <cstdint>

namespace Orvane::Utils {

uint64_t RebirthMinStage();
bool IsFarEnoughForRebirth();  // in this run
double RebirthWaitSeconds();   // since the last one; 0 once they are over
bool MayBeReborn();            // far enough, and past the wait
uint64_t RebirthStartStage();
}
