#include "fx_archer_ability.h"

#include "abilities/archer/swallows.h"
#include "abilities/cast_effects.h"
#include "orv_sound.h"

namespace Orvane {
COMPONENT(FXArcherAbility)

namespace {
constexpr RuneBonus HailSwallows{31};
constexpr SkinBonus SkinHailSwallows{15};
constexpr float DrawingSeconds = 1;
}

void FXArcherAbility::Init(Entity& entity, HitInfo hitInfo, float rotate) {
    ORVSound::PlaySound("yinxiao_juese_zhongjixing_003");
    _tsFire->SetRotation(rotate);
    Channel(entity, std::move(hitInfo), DrawingSeconds);
    enabled.Start([&] { return Loose(entity); });

    After(ChannelSeconds, [hero = Ref(entity)] {
        hero->SetAnimation(eState::Idle, {.force = true});
        hero->LetGo();
    }).Of(entity);
}

Routine FXArcherAbility::Loose(Ref<Entity> entity) {
    co_await Seconds(DrawingSeconds);
    if (!entity->IsSpeeching()) ShoutName(*entity, eAbilityType::AroundShot, /*seconds=*/.7f);

    for (int left = SkinHailSwallows.Count() + HailSwallows.Count(); left > 0; --left) {
        SendEscort(*entity, "RoleArrowEmissive");
        co_await Seconds(EscortSeconds);
    }
}
}
