#include "gain_queue.h"

#include "data/save/events/biweekly_event_data_set.h"
#include "missions/tutorial_controller.h"
#include "stage/orv_game.h"
#include "ui/game_ui_controller.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(GainQueue)

namespace {
// The power's rise and a note have the same place, and a flight has no HUD.
bool IsPlaceFree() {
    return !UIPowerText::IsShown() && !GameUIController::IsRewardAlertShown() && !TutorialController::HoldsKeys() &&
           !ORVGame::IsHeroAway();
}

// What comes during a draw may be its prize.
bool IsDrawPlaying() { return BiweeklyEventDataSet::OfPlayer().isPlaying; }
}

void GainQueue::Add(PointGauge::Gain gain) {
    // All pieces of one draw are one gain.
    auto isStarted = [&](const PointGauge::Gain& other) {
        return other.cameAt == gain.cameAt && other.IsOfSameDeed(gain) && other.to == gain.from;
    };
    if (auto started = std::ranges::find_if(_waiting, isStarted); started != _waiting.end()) {
        started->to = gain.to;
        started->amount += gain.amount;
    } else {
        _waiting.push_back(std::move(gain));
    }
}

void GainQueue::OnFrame() {
    if (!IsTaken() && _waiting.empty()) return;

    if (!IsPlaceFree()) {
        if (IsTaken()) PutBack();
    } else if (!_waiting.empty() && !IsDrawPlaying() && (!IsTaken() || GivesWayTo(_waiting.front()))) {
        ShowNext();
    }
}

// What can hardly have been read comes again.
void GainQueue::PutBack() {
    if (!_shown.gauge->IsRead()) _waiting.push_front(_shown);
    _shown.gauge->Leave();
}

// A deed that is done once more shows at once what it has earned now.
bool GainQueue::GivesWayTo(const PointGauge::Gain& next) const {
    return _shown.gauge->IsRead() || (next.cameAt > _shownAt && next.IsOfSameDeed(_shown));
}

void GainQueue::ShowNext() {
    const PointGauge::Gain& next = _waiting.front();
    _shownAt = GameClock::Get().RealNow();
    if (!IsTaken())
        Touches::Get().Startle(GetNode());
    else if (_shown.gauge != next.gauge)
        _shown.gauge->Leave();

    _shown = next;
    _waiting.pop_front();
    _shown.gauge->Show(_shown);
}

bool GainQueue::Opens(Vec2) const { return !Touches::Get().IsUnseen(GetNode()); }
}
