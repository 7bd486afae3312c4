#include "ghost_shooter.h"

#include "effects/orv_sound.h"

namespace Orvane {

void GhostShooter::OnAction() {
    constexpr float SecondsBetweenShots = .1f;
    if (!Target()) return;

    GhostEntity::OnAction();
    for (int shot = 0, shots = Shots(); shot < shots; ++shot)
        After(float(shot) * SecondsBetweenShots, [this] { ProcessAction(); }).Of(*this);
}

void GhostShooter::ProcessAction() {
    if (!IsActive() || !Target()) return;

    Shoot(Target()->GetCenterPos())._isSpear = true;
    ORVSound::PlaySingleSound("yinxiao_gui_jian");
}

RoleArrowEmissive& GhostShooter::CreateArrow(const std::string& name, Vec2 place) {
    return *Ref(CreateOwnFx(name, place).Find<RoleArrowEmissive>());
}
}
