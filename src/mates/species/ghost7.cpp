#include "ghost_poisoner.h"

namespace Orvane {

// The mate with the toadstool: a ring of them sprouts, and sheds its spores.
class Ghost7 : public GhostPoisoner {
    void OnAction() override { LayArea("FXAroundPoison1", Percent()); }

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost7)
}
