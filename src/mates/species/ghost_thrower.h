// The base of the mates that throw a mark onto each of the enemies nearest to them. It hurts only later.
#pragma once
#include "mates/ghost_entity.h"

namespace Orvane {

class GhostThrower : public GhostEntity {
protected:
    void OnAction() override;
    virtual std::string MarkName() const = 0;
    virtual void Land(Entity& target) = 0;

    static void Mark(Entity& target, eCCType kind, int count, HitInfo hit);

private:
    void Throw(Entity& enemy);
};
}
