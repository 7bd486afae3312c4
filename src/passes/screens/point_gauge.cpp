#include "point_gauge.h"

#include "core/count_text.h"
#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "missions/tutorial_controller.h"
#include "rewards/screens/dialog_reward.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr float GainSeconds = 1, GradeSeconds = .5f, GradeDelay = .1f, PopSeconds = .2f;
constexpr float LingerSeconds = 2.5f, LeaveSeconds = 1;

// A lit row of tabs, a note, and the keys for further draws leave no room below a window. A draw that is still running
// keeps its prize to itself.
bool IsBottomFree(const DialogModel& window) {
    bool offersMore = DialogManager::IsOpened(DialogType::DialogReward) && DialogReward::Get().OffersMore();
    return !window.StaysBelowBars() && !offersMore && !GameUIController::IsNoteShown() &&
           !BiweeklyEventDataSet::OfPlayer().isPlaying;
}

// Where it hides nothing; from the middle of the canvas's lower edge.
std::optional<Vec2> FreePlace() {
    constexpr Vec2 amongBattleKeys{-93, 396}, belowWindow{0, 4};
    if (GameUIController::IsSafeMode() || TutorialController::HoldsKeys()) return {};
    if (const DialogModel* window = DialogManager::Instance()->LastOpened())
        return IsBottomFree(*window) ? std::optional(belowWindow) : std::nullopt;

    bool isBattleShown = ORVGame::StageType() == eStageType::Wave && !ORVGame::IsHeroAway();
    return isBattleShown ? std::optional(amongBattleKeys) : std::nullopt;
}

// How far it has to rise above the keys that the player has enlarged or moved.
float RiseAboveKeys(const Node& gauge) {
    Vec2 foot = PlaceOnScreen(gauge);
    Rect area = gauge.Area();  // in full size, also while it springs up
    area.x += foot.x;
    area.y += foot.y;

    std::vector<Rect> keys;
    for (const auto& key : GameController::Instance()->_tsRealBtnList)
        if (key->IsActive()) keys.push_back(AreaOnScreen(*key));
    std::ranges::sort(keys, {}, &Rect::Top);

    float lowest = area.y;
    for (const Rect& key : keys)
        if (key.Meets(area)) area.y = key.Top();
    return area.y - lowest;
}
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

// A purchase pays its points before it shows its goods: only the next frame knows whether a window is open.
void PointGauge::ShowIncrease() {
    if (!_last) return Compare();
    if (Standing now = Now(); now < *_last) _last = now;  // a chest was opened since, or a new season has begun

    _cameAt = GameClock::Get().RealNow();
    LookAfter(0);
}

void PointGauge::LookAfter(float seconds) {
    constexpr float lookAgainSeconds = .1f;
    auto look = [this] { HasRoom() ? Compare() : LookAfter(lookAgainSeconds); };

    _waiting.Kill();
    _waiting = After(seconds, look).Real().Of(*this);
}

// What came a while ago would seem to come of the window that has opened since: it waits for the battle.
bool PointGauge::HasRoom() const {
    constexpr float freshSeconds = 6;
    bool isFresh = GameClock::Get().RealNow() < _cameAt + freshSeconds;
    return FreePlace() && (isFresh || !DialogManager::IsAnyOpened()) && !IsOtherShown();
}

bool PointGauge::IsOtherShown() const {
    auto isOther = [this](const Node* gauge) { return gauge != &GetNode() && gauge->IsSwitchedOn(); };
    return std::ranges::any_of(GetNode().Parent()->Children(), isOther);
}

// What can hardly have been read comes again as soon as there is room.
void PointGauge::OnFrame() {
    if (FreePlace() == _place) return;

    bool isRead = !animating || !(_gainCount.IsRunning() || _steps.IsRunning());
    Leave();
    if (isRead) return;

    _last = _from;
    LookAfter(0);
}

float PointGauge::Proportion(Standing standing) const {
    return float(standing.point) / float(std::max(Need(standing.grade), 1));
}

void PointGauge::TakePlace() {
    _place = FreePlace();
    GetNode().EditPlacement([this](Placement& place) { place.at = _place.value_or(Vec2{}); });
    if (!DialogManager::IsAnyOpened())
        GetNode().EditPlacement([rise = RiseAboveKeys(GetNode())](Placement& place) { place.at.y += rise; });
}

void PointGauge::ShowGain(Standing from, Standing to) {
    int gained = to.point - from.point;
    for (int grade = from.grade; grade < to.grade; ++grade) gained += Cost(grade);

    animating = true;
    _from = from;
    TakePlace();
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
    LeaveAfter(LingerSeconds);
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

void PointGauge::LeaveAfter(float seconds) {
    _closing.Kill();
    _closing = After(seconds, [this] { Leave(); }).Real().Of(*this);
}

void PointGauge::Leave() {
    animating = false;
    _steps.Kill();
    _closing.Kill();
    GetNode().SetActive(false);
}

void PointGauge::Close() {
    if (!std::exchange(animating, false)) return GetNode().SetActive(false);

    // It ends on where the player stands.
    _steps.Kill();
    UpdateUI(*_last);
    _pointCount.Complete();
    gaugeBar->SetValue(Proportion(*_last));
    LeaveAfter(LeaveSeconds);
}
}
