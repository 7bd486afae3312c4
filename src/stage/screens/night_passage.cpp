#include "night_passage.h"

#include "effects/orv_sound.h"
#include "engine/time/game_clock.h"
#include "engine/ui/image.h"
#include "stage/orv_game.h"

namespace Orvane {
COMPONENT(NightPassage)

namespace {
const char* CauseOf(std::string_view reason) {
    if (reason == FailReason::TimeOut) return "defeat_time_out";
    return reason == FailReason::StoneBroken ? "defeat_stone" : "defeat_fallen";
}
}

void NightPassage::TellDefeat(std::string_view reason, const std::string& advice) {
    _cause->SetKey(CauseOf(reason));
    _advice->Set(advice);
    _defeat->SetActive(true);
    if (reason == FailReason::TimeOut) ORVSound::PlaySingleSound("yinxiao_shijian_daole");
}

void NightPassage::OnDisabled() {
    _defeat->SetActive(false);
    _group->alpha = 0;
}

void NightPassage::OnLateFrame() {
    // It shows only in the fade's darker half, or its clouds would lie over the field. It also comes when day ends.
    constexpr float shortestDusk = .25f;
    auto* night = GetNode().FindAbove<Image>();
    float darkness = night ? night->color.a : 0;
    _group->alpha =
        std::min(std::max(0.f, darkness * 2 - 1), _group->alpha + GameClock::Get().RealDelta() / shortestDusk);

    for (const Ref<Node>& thing : _drifting) {
        Vec2 at = thing->Position();
        at.x -= speed * thing->Scale().x * GameClock::Get().Delta();
        if (at.x < -width / 2) at.x += width;
        thing->SetPosition(at);
    }
}
}
