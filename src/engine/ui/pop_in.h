// A popover: it pops in each time it is shown, above all else on its canvas, and goes at a press outside it. For
// filters, summaries, tooltips. The button that has opened it may close it too; a press on that one is left to it.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane::inline Engine {

class PopIn : public Component {
public:
    float popSeconds = .1f;
    bool closesOutside = true;
    FIELDS(popSeconds, closesOutside)
    Event<> onClosed;  // by a press outside

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void HearPress(Vec2 at, Node* hit);
    void SkipSecondClick();
    Ref<Node> _opener;
};
}
