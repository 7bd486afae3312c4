// The base of the mates that lay a poison area under the hero's target.
#pragma once
#include "mates/ghost_entity.h"

namespace Orvane {

class GhostPoisoner : public GhostEntity {
protected:
    void LayArea(const std::string& name, int percent, float defDecrease = 0);
};
}
