#include "point_gauge.h"

#include "core/count_text.h"
#include "core/texts.h"
#include "gain_queue.h"
#include "ui/flourishes.h"

namespace Orvane {
namespace {
constexpr float GainSeconds = 1, GradeSeconds = .5f, GradeDelay = .1f, PopSeconds = .2f;
constexpr float LingerSeconds = 2.5f, LeaveSeconds = 1;
}

void PointGauge::OnMade() {
    Button::OnMade();
    OnClick([this] { Close(); });
}

void PointGauge::NoteGain(const std::string& deed, int amount) {
    Standing now{CurrentGrade(), CurrentPoint()};
    std::optional<Standing> before = std::exchange(_noted, now);
    // It is less once a chest was opened, or in a new season.
    if (before && *before < now)
        GainQueue::Instance()->Add({*this, *before, now, deed, amount, GameClock::Get().RealNow()});
}

float PointGauge::Proportion(Standing standing) const {
    return float(standing.point) / float(std::max(Need(standing.grade), 1));
}

void PointGauge::Show(const Gain& gain) {
    int gained = gain.to.point - gain.from.point;
    for (int grade = gain.from.grade; grade < gain.to.grade; ++grade) gained += Need(grade);

    animating = true;
    _end = gain.to;
    if (!GetNode().IsSwitchedOn()) {
        GetNode().SetActive(true);
        SpringFrom(GetNode(), 0, PopSeconds);
    }

    auto write = [](int points) { return "+" + Utils::GetThousandCommaText(points); };
    _gainCount.Kill();
    increasedText->Set(write(0));
    _gainCount = DOTextInt(*increasedText, 0, gained, GainSeconds, write).Ease(Ease::OutCirc).Real();
    OnGain(gain);

    // What an earlier gain has still to show would lead back to a lower grade.
    _steps.Kill();
    UpdateUI(gain.from);

    Sequence steps;
    for (int grade = gain.from.grade + 1; grade <= gain.to.grade; ++grade) {
        steps.InsertCall(GradeSeconds * float(grade - gain.from.grade) + GradeDelay, [this, grade] {
            UpdateUI({.grade = grade});
            fxLevelUp->Play();
            OnGradeReached(grade);
        });
    }
    _steps = steps.Real().Of(*this);
}

void PointGauge::UpdateUI(Standing from) {
    int need = Need(from.grade);
    Standing to{from.grade, from.grade < _end.grade ? need : _end.point};
    ShowGrade(from.grade);

    auto write = [need](int points) {
        return Utils::GetThousandCommaText(points) + "/" + Utils::GetThousandCommaText(need);
    };
    _pointCount.Kill();
    pointValueText->Set(write(from.point));
    _pointCount = DOTextInt(*pointValueText, from.point, to.point, GradeSeconds, write).Real();

    gaugeBar->SetValue(Proportion(from));
    MoveBar(Proportion(to));
    _leavesAt = GameClock::Get().RealNow() + LingerSeconds;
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

void PointGauge::OnFrame() {
    if (GameClock::Get().RealNow() >= _leavesAt) Leave();
}

bool PointGauge::IsRead() const { return GameClock::Get().RealNow() >= _leavesAt - LeaveSeconds; }

void PointGauge::Leave() {
    animating = false;
    _steps.Kill();
    GetNode().SetActive(false);
}

void PointGauge::Close() {
    if (!std::exchange(animating, false)) return Leave();

    // It ends on where the gain has led.
    _steps.Kill();
    UpdateUI(_end);
    _pointCount.Complete();
    gaugeBar->SetValue(Proportion(_end));
    _leavesAt = GameClock::Get().RealNow() + LeaveSeconds;
}
}
