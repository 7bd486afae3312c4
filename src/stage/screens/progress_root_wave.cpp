#include "progress_root_wave.h"

namespace Orvane {

void ProgressRootWave::RefreshUI() {
    // TODO: show the stages and both gauges.
}
}
