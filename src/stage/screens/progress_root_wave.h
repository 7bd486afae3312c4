// The stage panel of the HUD: the stage, the best one, and the way to the next king.
#pragma once
#include "core/mono_singleton.h"

namespace Orvane {

class ProgressRootWave : public MonoSingleton<ProgressRootWave> {
public:
    void RefreshUI();

    bool emphasizeIncrease = false;  // the next refresh counts up the stages that were jumped

private:
    FIELDS()
};
}
