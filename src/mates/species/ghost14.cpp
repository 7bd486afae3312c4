#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "effects/fx_around_ice.h"
#include "effects/orv_sound.h"
#include "mates/ghost_entity.h"
#include "stats/cc_type.h"

namespace Orvane {

// The mate with the snowflake: a ring of ice around any enemy.
class Ghost14 : public GhostEntity {
    void OnAction() override;

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost14)

void Ghost14::OnAction() {
    Entity* enemy = ORVEntity::Instance()->GetRandomTarget(*_entity);
    if (!enemy) return;
    GhostEntity::OnAction();

    HitInfo hit = MateHit(100 + Percent(), Color::Hex(0x38FFE2));
    hit._ccData.push_back({eCCType::Freeze, 1});
    auto* ring = ORVObjectPool::Instance()->PopComponentFromPool<FXAroundIce>("FXAroundIce");
    if (!ring) return;

    ring->GetNode().SetWorldPosition(Scattered(enemy->GetPosition()));
    ring->Init(*this, std::move(hit));
    ORVSound::PlaySingleSound("yinxiao_gui_bingshang");
}
}
