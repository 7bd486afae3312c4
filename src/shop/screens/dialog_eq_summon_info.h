// The popup with the odds of the equipment draw.
#pragma once
#include "engine/ui/button.h"
#include "grade_odds.h"

namespace Orvane {

class DialogEqSummonInfo : public Component {
protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    std::vector<Ref<GradeOdds>> _chances;  // from the best grade down
    std::vector<Ref<Button>> _close;       // its key, and all around it
    FIELDS(_chances, _close)
};
}
