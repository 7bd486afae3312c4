// The element of acid: a pool that strikes again and again.
#pragma once
#include "mate_element_base.h"

namespace Orvane {

class MateElementAcid : public MateElementBase {
    void UseAbility(Vec2 pos, float size) override;
    bool IsBusy() const override { return _series.IsRunning(); }

    Tween _series;
};
}
