// The fade with which a panel appears, each time it is shown.
#pragma once
#include "engine/ui/group.h"

namespace Orvane {

class DialogFade : public Component {
protected:
    void OnEnabled() override;

private:
    Optional<Group> _cg;  // none: the one on its own node
    float delay = 0;      // seconds; what is hidden again before is not seen at all
    FIELDS(_cg, delay)
};
}
