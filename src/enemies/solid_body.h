// A unit that is too large to stand in. Whoever dashes into it, or has it land on him, backs out while he strikes on:
// sideways, and only so far that his blade still reaches it. Until then his figure is drawn beside it. Nobody stands on
// its head either. The player may steer him wherever he likes.
//
//   <UnitParts><SolidBody/></UnitParts>
#pragma once
#include "battle/entity.h"

namespace Orvane {

class SolidBody : public Component {
public:
    Vec2 KeepOut(const Entity& hero, Vec2 shift) const;  // of his figure from his place, so that it is beside this unit

private:
    void OnEnabled() override;
    void OnStep() override;
    Vec2 WayTo(const Entity& hero, Vec2 shift = {}) const;

    Ref<Entity> _unit;
    bool _backsOut = false;
    FIELDS()
};
}
