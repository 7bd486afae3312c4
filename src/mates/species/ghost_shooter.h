// The base of the mates that shoot a volley at the hero's target.
#pragma once
#include "battle/role_arrow_emissive.h"
#include "mates/ghost_entity.h"

namespace Orvane {

class GhostShooter : public GhostEntity {
protected:
    static constexpr float ArrowSpeed = 38;

    void OnAction() override;
    virtual int Shots() const = 0;
    virtual RoleArrowEmissive& Shoot(Vec2 aim) = 0;

    RoleArrowEmissive& CreateArrow(const std::string& name, Vec2 place);

private:
    void ProcessAction();
};
}
