// The fade with which a panel appears, each time it is shown.
#pragma once
#include "engine/ui/group.h"

namespace Orvane {

class DialogFade : public Component {
protected:
    void OnEnabled() override;

private:
    Optional<Group> _cg;  // none: the one on its own node
    FIELDS(_cg)
};
}
