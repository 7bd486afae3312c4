#include "defeat_words.h"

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

const char* CauseOf(std::string_view reason) {
    if (reason == FailReason::TimeOut) return "defeat_time_out";
    return reason == FailReason::StoneBroken ? "defeat_stone" : "defeat_fallen";
}
}

void DefeatWords::Tell(std::string_view reason, const std::string& advice, bool isLasting) {
    constexpr float readingSeconds = 3.5f;
    _cause->SetKey(CauseOf(reason));
    _cause->GetNode().SetActive(true);
    _advice->Set(advice);
    _isLasting = isLasting;
    if (reason == FailReason::TimeOut) ORVSound::PlaySingleSound("yinxiao_shijian_daole");

    GetNode().SetActive(true);
    _group->alpha = 0;
    _showing.Kill();
    _showing = Sequence()
                   .Append(FadeTo(*_group, 1, FadeSeconds))
                   .AppendInterval(readingSeconds)
                   .Append(FadeTo(*_group, 0, FadeSeconds))
                   .Real()
                   .Of(*this)
                   .OnComplete([this] { GetNode().SetActive(false); });
}

// Nobody reads them behind a window. Once it is closed, the next fight may have a clock of its own.
void DefeatWords::OnFrame() {
    if (!UIElementTutorial::IsTalking()) {
        if (!DialogManager::IsAnyOpened()) return;
        bool hasGoneOn = ORVGame::IsPlaying();
        if (hasGoneOn && !_isLasting) return GetNode().SetActive(false);
        _showing.GoTo(FadeSeconds);
        if (hasGoneOn) _cause->GetNode().SetActive(false);
        return;
    }
    _showing.Kill();
    _group->alpha -= GameClock::Get().RealDelta() / FadeSeconds;
    if (_group->alpha <= 0) GetNode().SetActive(false);
}
}
