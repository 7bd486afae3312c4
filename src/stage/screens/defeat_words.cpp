#include "defeat_words.h"

#include <algorithm>

#include "effects/orv_sound.h"
#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"
#include "missions/screens/ui_element_tutorial.h"
#include "stage/orv_game.h"
#include "ui/dialog_manager.h"

namespace Orvane {
COMPONENT(DefeatWords)

namespace {
constexpr float FadeSeconds = .35f;
constexpr Vec2 BelowHero{0, -280}, AtHisFeet{0, -420};  // the one while he only stands there

const char* CauseOf(std::string_view reason) {
    if (reason == FailReason::TimeOut) return "defeat_time_out";
    return reason == FailReason::StoneBroken ? "defeat_stone" : "defeat_fallen";
}
}

void DefeatWords::Tell(std::string_view reason, const std::string& advice) {
    constexpr float readingSeconds = 3.5f;
    _cause->SetKey(CauseOf(reason));
    _advice->Set(advice);
    if (reason == FailReason::TimeOut) ORVSound::PlaySingleSound("yinxiao_shijian_daole");

    GetNode().SetPosition(BelowHero);
    GetNode().SetActive(true);
    _group->alpha = 0;
    _showing.Kill();
    _showing = Sequence()
                   .Append(FadeTo(*_group, 1, FadeSeconds).Ease(Ease::Linear))
                   .AppendInterval(readingSeconds)
                   .Append(FadeTo(*_group, 0, FadeSeconds))
                   .Real()
                   .Of(*this)
                   .OnComplete([this] { GetNode().SetActive(false); });
}

// Nobody reads them behind a window or a talk, so they begin anew. By then the next fight may have begun, and they are
// not about that.
void DefeatWords::OnLateFrame() {
    bool isTalking = UIElementTutorial::IsTalking();
    if (!isTalking && !DialogManager::IsAnyOpened()) {
        _shownFor = FadeSeconds * _group->alpha;
        return;
    }

    _shownFor = isTalking ? std::max(0.f, _shownFor - GameClock::Get().RealDelta()) : FadeSeconds;
    _showing.GoTo(_shownFor);
    if (!ORVGame::IsPlaying() || (isTalking && _shownFor > 0)) return;
    _cause->SetKey("defeat_before");
    GetNode().SetPosition(AtHisFeet);
}
}
