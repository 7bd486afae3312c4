/*
 * Plays a fixed number of gusts, one attack each, then rolls for a free meteor and returns to the
 * pool.
 */
#include "orvane_staff_ability_4.h"

#include "battle/orv_pool.h"
#include "effects/orv_sound.h"
#include "falling_star.h"

namespace Orvane {
COMPONENT(Orvane_Staff_Ability_4)

void Orvane_Staff_Ability_4::Init(Entity& entity, HitInfo hitInfo, float interval, int times) {
    ORVSound::PlaySound("yinxiao_juese_zhongjixing_004");
    enabled.Start([&] { return ProcessHit(entity, hitInfo, interval, times); });
}

Routine Orvane_Staff_Ability_4::ProcessHit(Ref<Entity> entity, HitInfo hitInfo, float interval, int times) {
    for (int i = 0; i < times; ++i) {
        _collAtk->Attack(*entity, hitInfo, {.update = true});
        _gust->Play();
        // The wait also follows the last gust: 3 gusts at 0.5 s fall at 0, 0.5 and 1, and the end
        // comes at 1.5.
        co_await Seconds(interval);
    }

    RollFreeMeteor(*entity, MeteorAfterFrost);
    ORVPool::PushToPool(GetNode());
}
}
