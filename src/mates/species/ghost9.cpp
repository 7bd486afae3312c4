#include "ghost_poisoner.h"

namespace Orvane {

// The mate with the skull: a bog, which at last also weakens whoever stands in it.
class Ghost9 : public GhostPoisoner {
    void OnAction() override { LayArea("FXAroundPoison", Row(1).n_value_1, float(Bonus(5)) / 100); }

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost9)
}
