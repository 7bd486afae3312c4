#include "pop_cell.h"

#include "engine/ui/motions.h"

namespace Orvane {

void PopCell(Component& cell) {
    constexpr float swollen = 1.18f, seconds = .3f;
    TweenId pop{"slot_pop_", cell.InstanceId()};

    Tweens::Get().Kill(pop);
    Animate(swollen, 1.f, seconds, [&cell](float factor) { cell.GetNode().Swell(factor); })
        .Ease(Ease::OutBack)
        .Real()
        .Of(cell)
        .Id(pop);
}
}
