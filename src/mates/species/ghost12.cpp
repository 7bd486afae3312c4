#include "battle/fight.h"
#include "effects/fx_wheel_wave.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "mates/ghost_entity.h"

namespace Orvane {

// The mate with the wheel: it rolls from enemy to enemy, one at a time.
class Ghost12 : public GhostEntity {
    void OnAction() override;

    Lease<Node> _goFx;  // the one that rolls
    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost12)

void Ghost12::OnAction() {
    constexpr float GrowSeconds = .5f;
    if (!Target() || _goFx) return;
    if (!Fight::IsPlaying()) return;  // between stages a wheel would go back at once
    GhostEntity::OnAction();
    _actionDelay = 0;  // after the first wheel, the next comes as soon as the last has gone

    _goFx = CreateOwnFx("FXWheelWave", Target()->GetPosition());
    if (auto* wheel = _goFx->Find<FXWheelWave>())
        wheel->Init(*_entity, MateHit(Percent(), Color::Hex(0xC2FFF9)), /*cc=*/HasGrade(5), Row(2).condition_value);

    _goFx->SetScale(0);
    ScaleTo(*_goFx, AreaScale(), GrowSeconds);
    ORVSound::PlaySingleSound("yinxiao_gui_lunbo");
}
}
