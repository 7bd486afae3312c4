// An icon that asks for attention: each time it is shown it pops in, then pulses. It joins the icon's node.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class UIIconNotification : public Component {
protected:
    void OnEnabled() override;
    void OnDisabled() override { Rest(); }

    void Rest();

    bool tween = true;
    Optional<Node> rect;  // what moves in place of its own node
    FIELDS(tween, rect)

private:
    Node& Icon() const { return rect ? *rect : GetNode(); }
};
}
