// A column in the cow's arena. It falls from the sky, ends every dash and knock-back, and breaks under her rush.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class ArenaColumn : public Component {
public:
    static std::vector<Lease<ArenaColumn>> GetColumns();  // those that stand

    void RefreshOrder();  // it drops onto its place
    void BreakColumn();   // and goes back to its pool

private:
    Routine Drop();
    Routine Crumble();

    bool _stands = false;
    Ref<PuppetView> _pillar;  // the look that is shown

    std::vector<Ref<PuppetView>> pillars;
    std::vector<Ref<AttackCollider>> walls;  // one for each side
    FIELDS(pillars, walls)
};
}
