#include "collapse.h"

#include "battle/orv_pool.h"
#include "effects/camera_shake.h"
#include "effects/orv_sound.h"
#include "effects/strike_all.h"
#include "master_band.h"

namespace Orvane {
COMPONENT(Collapse)

void Collapse::Init(Entity& entity) {
    _entity = entity;
    _atkColl->Init(entity);
    fx->SetActive(false);

    HitInfo hit = entity.GetHitInfo();
    hit._damage = Utils::PercentOf(hit._damage, Utils::GetMasterOption("MASTER_COW_STONE_SUMMON_DAMAGE"));
    enabled.Start([&] { return Fall(hit); });
}

// The mark stays until the stone is down.
Routine Collapse::Fall(HitInfo hit) {
    constexpr float warningSeconds = .5f, fallSeconds = .85f, rubbleSeconds = 2.65f;
    range->Show(warningSeconds + fallSeconds);
    co_await Seconds(warningSeconds);
    if (!IsOwnerAlive()) {
        ORVPool::PushToPool(GetNode());
        co_return;
    }

    fx->SetActive(true);
    co_await Seconds(fallSeconds);
    if (IsOwnerAlive()) {
        Utils::StartNewEarthQuakeRepeat(1, /*delay=*/0, .2f, .01f);
        ORVSound::PlaySingleSound("yinxiao_laoban_gongniu_taxian");
        StrikeAll(*_atkColl, hit);
    }

    co_await Seconds(rubbleSeconds);
    ORVPool::PushToPool(GetNode());
}
}
