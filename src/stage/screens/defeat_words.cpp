#include "defeat_words.h"

#include <algorithm>

#include "core/texts.h"
#include "effects/orv_sound.h"
#include "engine/time/game_clock.h"
#include "missions/screens/ui_element_tutorial.h"
#include "stage/orv_game.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DefeatWords)

namespace {
constexpr float FadeSeconds = .35f, ReadingSeconds = 3.85f;
constexpr Vec2 BelowHero{0, -275}, AtHisFeet{0, -380};  // the one while he only stands there, above other words

const char* CauseOf(std::string_view reason) {
    return reason == FailReason::StoneBroken ? "defeat_stone" : "defeat_fallen";
}
}

void DefeatWords::Tell(std::string_view reason, const std::string& advice) {
    bool hasHeldOut = reason == FailReason::TimeOut;  // the boss, and his fight says so itself
    // Who is in a window hears it there at once.
    if (DialogManager::IsAnyOpened() && !GameUIController::IsSafeMode() && !hasHeldOut)
        return GameUIController::ShowAlertText(ToLocalizedString(CauseOf(reason)) + " " + advice);

    _cause->SetKey(CauseOf(reason));
    _cause->GetNode().SetActive(!hasHeldOut);
    _advice->Set(advice);
    if (hasHeldOut) ORVSound::PlaySingleSound("yinxiao_shijian_daole");

    GetNode().SetPosition(BelowHero);
    GetNode().SetActive(true);
    GetNode().SetScale(1);
    _group->alpha = 0;
    _unread = ReadingSeconds;
}

// Nobody reads them behind a window, a talk or the idle screen, so they wait. Once they go on, the next fight may have
// begun, and they are not about that.
void DefeatWords::OnFrame() {
    constexpr float hardlyAny = 1.5f, overFight = .8f;
    float seconds = GameClock::Get().RealDelta();
    bool isTalking = UIElementTutorial::IsTalking();
    bool isInSight = !isTalking && !DialogManager::IsAnyOpened() && !GameUIController::IsSafeMode();
    if (isInSight)
        _unread -= seconds;
    else if (_unread < hardlyAny)
        _unread = 0;

    bool isWanted = _unread > 0 && !isTalking;
    _group->alpha = std::clamp(_group->alpha + (isWanted ? seconds : -seconds) / FadeSeconds, 0.f, 1.f);
    if (_unread <= 0 && _group->alpha == 0) return GetNode().SetActive(false);

    if (isInSight || _unread <= 0 || !ORVGame::IsPlaying() || (isTalking && _group->alpha > 0)) return;
    _cause->SetKey("defeat_before");
    _cause->GetNode().SetActive(true);
    GetNode().SetPosition(AtHisFeet);
    GetNode().SetScale(overFight);
}
}
