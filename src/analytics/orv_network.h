// Opens our event service once the game has started, and reports how far players come: thirteen steps by their stage,
// each once a device, with the play time since the last one and the save.
#pragma once
#include "core/mono_singleton.h"
#include "engine/base/fields.h"

namespace Orvane {

class ORVNetwork : public MonoSingleton<ORVNetwork> {
public:
    static void StepCheck(int64_t stage);  // after each clear

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    Routine Wait();
    FIELDS()
};
}
