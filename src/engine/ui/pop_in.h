// A small panel that pops in each time it is shown, and goes at a press outside it: filters, summaries, tooltips.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/time/event.h"

namespace Orvane::inline Engine {

class PopIn : public Component {
public:
    float popSeconds = .1f;
    bool closesOutside = true;
    FIELDS(popSeconds, closesOutside)
    Event<> onClosed;  // by a press outside

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    bool _isFresh = false;  // the press that opened it does not close it
};
}
