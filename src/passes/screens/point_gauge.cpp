#include "point_gauge.h"

#include "core/count_text.h"
#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/ui_power_text.h"

namespace Orvane {
namespace {
constexpr float GainSeconds = 1, GradeSeconds = .5f, GradeDelay = .1f, PopSeconds = .2f;
constexpr float LingerSeconds = 2.5f, LeaveSeconds = 1;
}

void PointGauge::OnMade() {
    Button::OnMade();
    OnClick([this] { Close(); });
}

void PointGauge::Compare() {
    Standing now = Now();
    std::optional<Standing> before = std::exchange(_last, now);
    if (before && *before < now) ShowGain(*before, now);
}

// A purchase pays its points before it shows its goods: only the next frame knows whether a reward is on the screen.
void PointGauge::ShowIncrease() {
    if (!_last) return Compare();
    if (Standing now = Now(); now < *_last) _last = now;  // a chest was opened since, or a new season has begun

    _waiting.Kill();
    _waiting = After(0, [this] { WaitForRewards(); }).Real().Of(*this);
}

void PointGauge::WaitForRewards() {
    constexpr float lookAgainSeconds = .1f;
    bool isDrawPlaying = BiweeklyEventDataSet::OfPlayer().isPlaying;
    bool isRewardShown = DialogManager::IsOpened(DialogType::DialogReward) || UIPowerText::IsShown();
    if (!isDrawPlaying && !isRewardShown) return Compare();

    _waiting = After(lookAgainSeconds, [this] { WaitForRewards(); }).Real().Of(*this);
}

float PointGauge::Proportion(Standing standing) const {
    return float(standing.point) / float(std::max(Need(standing.grade), 1));
}

void PointGauge::ShowGain(Standing from, Standing to) {
    int gained = to.point - from.point;
    for (int grade = from.grade; grade < to.grade; ++grade) gained += Cost(grade);

    animating = true;
    if (!GetNode().IsSwitchedOn()) {
        GetNode().SetActive(true);
        SpringFrom(GetNode(), 0, PopSeconds);
    }

    auto write = [](int points) { return "+" + Utils::GetThousandCommaText(points); };
    _gainCount.Kill();
    increasedText->Set(write(0));
    _gainCount = DOTextInt(*increasedText, 0, gained, GainSeconds, write).Ease(Ease::OutCirc).Real();
    OnGain();

    // What an earlier gain has still to show would lead back to a lower grade.
    _steps.Kill();
    UpdateUI(from);

    Sequence steps;
    for (int grade = from.grade + 1; grade <= to.grade; ++grade) {
        steps.InsertCall(GradeSeconds * float(grade - from.grade) + GradeDelay, [this, grade] {
            UpdateUI({.grade = grade});
            fxLevelUp->Play();
            OnGradeReached(grade);
        });
    }
    _steps = steps.Real().Of(*this);
}

void PointGauge::UpdateUI(Standing from) {
    int need = Need(from.grade);
    Standing to{from.grade, from.grade < _last->grade ? need : _last->point};
    ShowGrade(from.grade);

    auto write = [need](int points) {
        return Utils::GetThousandCommaText(points) + "/" + Utils::GetThousandCommaText(need);
    };
    _pointCount.Kill();
    pointValueText->Set(write(from.point));
    _pointCount = DOTextInt(*pointValueText, from.point, to.point, GradeSeconds, write).Real();

    gaugeBar->SetValue(Proportion(from));
    MoveBar(Proportion(to));
    HideAfter(LingerSeconds);
}

// The fuller the bar, the less time it takes.
void PointGauge::MoveBar(float to) {
    constexpr float haste = .9f;
    float seconds = (1 - haste * gaugeBar->Value()) * GradeSeconds - GradeDelay;
    if (seconds > 0)
        gaugeBar->SetValue(to, seconds).Ease(Ease::Linear).Real();
    else
        gaugeBar->SetValue(to);
}

void PointGauge::HideAfter(float seconds) {
    _closing.Kill();
    _closing = After(seconds,
                     [this] {
                         animating = false;
                         GetNode().SetActive(false);
                     })
                   .Real()
                   .Of(*this);
}

void PointGauge::Close() {
    if (!std::exchange(animating, false)) return GetNode().SetActive(false);

    // It ends on where the player stands.
    _steps.Kill();
    UpdateUI(*_last);
    _pointCount.Complete();
    gaugeBar->SetValue(Proportion(*_last));
    HideAfter(LeaveSeconds);
}
}
