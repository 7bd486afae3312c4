#include "player.h"

#include "engine/application.h"
#include "engine/base/log.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "support/pupil.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"

namespace Orvane {
namespace {
constexpr double Glance = .5, BetweenTaps = .15;  // seconds
constexpr int MostDialogsInARow = 30;

// The game may close a dialog under his finger. What fails so often is no such accident.
constexpr int MostFailures = 3;

Node* Shown(std::string_view path, size_t place) {
    std::vector<Node*> found = GameDriver::FindAll(path);
    return place < found.size() ? found[place] : nullptr;
}

DialogModel* TopDialog() { return DialogManager::Instance()->LastOpened(); }

DialogModel* DialogOver(const Node& node) {
    DialogModel* top = TopDialog();
    return top && !node.IsIn(top->GetNode()) ? top : nullptr;
}

void RollIntoSight(const Node& node) {
    auto* list = node.FindAbove<ScrollArea>();
    if (!list) return;

    Rect window = AreaOnScreen(list->GetNode());
    Vec2 middle = AreaOnScreen(node).Centre(), way = middle - window.Centre();
    if (!window.Holds(middle)) Player::RollTo(*list, list->Offset() + (list->sideways ? way.x : -way.y));
}
}

void Player::TakeTurn() {
    for (const Habit& habit : HabitsInTurn()) {
        if (habit.urge == Urge::Bedtime) break;
        if (habit.urge != Urge::AtOnce && DialogManager::IsAnyOpened())
            return Try("leaves a dialog", [this] { LeaveDialogs(); });

        double& nextThought = _memories[habit.name].nextThought;
        if (chronicle.Seconds() < nextThought) continue;

        nextThought = chronicle.Seconds() + habit.everySeconds;
        if (habit.isDue(*this)) return Try(habit.name, [&] { habit.follow(*this); });
    }
    PlayFor(Glance);
}

void Player::EndDay() {
    for (const Habit& habit : AllLessons().habits) {
        if (habit.urge != Urge::Bedtime || !habit.isDue(*this)) continue;

        Try(habit.name, [&] {
            LeaveDialogs();
            habit.follow(*this);
        });
    }
}

// Of the ways to grow, the one that has waited longest comes first: else a rich player never gets to the last ones.
std::vector<std::reference_wrapper<const Habit>> Player::HabitsInTurn() {
    std::vector<std::reference_wrapper<const Habit>> habits(AllLessons().habits.begin(), AllLessons().habits.end());
    if (isGuideOnly)
        std::erase_if(habits, [](const Habit& habit) { return habit.urge > Urge::Fight && !habit.isGuided; });
    auto growing = std::ranges::equal_range(habits, Urge::Grow, {}, [](const Habit& habit) { return habit.urge; });
    std::ranges::stable_sort(growing, {}, [this](const Habit& habit) { return _memories[habit.name].nextThought; });
    return habits;
}

void Player::Try(const std::string& what, const std::function<void()>& deed) {
    int& failures = _memories[what].failures;
    bool wasTalkedTo = UIElementTutorial::IsTalking();
    try {
        LogInfo("In minute {:.1f} the player {}", chronicle.Seconds() / 60, what);
        deed();
        failures = 0;
    } catch (const std::runtime_error& error) {
        if (Application::Get().IsQuitting()) return;
        if (!wasTalkedTo && UIElementTutorial::IsTalking()) return;  // a dialogue has come in between

        LogLevel level = ++failures == MostFailures && !isExcused ? LogLevel::Error : LogLevel::Info;
        WriteLog(level,
                 fmt::format("In minute {:.1f} the player {}, but {}", chronicle.Seconds() / 60, what, error.what()));
    }
    PlayFor(BetweenTaps);
}

bool Player::CanTap(std::string_view path, size_t place) {
    Node* node = Shown(path, place);
    if (!node || !WhyUnreachable(*node).empty()) return false;

    auto* button = node->Find<Button>();
    return !button || !button->LooksGrey();
}

void Player::Tap(std::string_view path, size_t place) {
    std::string obstacle;
    std::optional<Vec2> lastSeen;

    for (double waited = 0; waited < Patience; waited += BetweenTaps) {
        if (UIElementTutorial::IsTalking()) throw std::runtime_error("somebody talks to him");

        Node* node = Shown(path, place);
        obstacle = node ? WhyUnreachable(*node) : "is not shown";

        if (obstacle.empty()) {
            // What still slides would be gone from under the finger.
            Vec2 middle = AreaOnScreen(*node).Centre();
            auto before = std::exchange(lastSeen, middle);
            if (before && (middle - *before).Length() < Touches::Slack) {
                Click(*node);
                return CountTap();
            }
            obstacle = "does not keep still";
        } else if (DialogModel* dialog = node ? DialogOver(*node) : nullptr) {
            Leave(*dialog);
        } else if (node) {
            RollIntoSight(*node);
        }
        PlayFor(BetweenTaps);
    }
    throw std::runtime_error(fmt::format("{} {}", path, obstacle));
}

void Player::CountTap() {
    if (tapsLeft && --*tapsLeft == 0) throw std::runtime_error("somebody takes over");
}

void Player::GoTo(DialogType type) {
    for (const std::string& path : AllLessons().ways.at(type)) Tap(path);
    Await(fmt::format("{} does not open", NameOf(type)), [type] { return DialogManager::IsOpened(type); });

    // The keys of VIP and the season pass lay their offer over the dialog.
    constexpr DialogType offer = DialogType::DialogSpecialPackage;
    if (type != offer && DialogManager::IsOpened(offer)) Leave(*TopDialog());
    PlayFor(Glance);
}

void Player::Await(const std::string& complaint, const std::function<bool()>& holds, double seconds) {
    if (!PlayUntil(holds, seconds)) throw std::runtime_error(complaint);
}

void Player::ClickCell(CellList& list, int place) {
    auto* cell = list.CellOf(place);
    if (!cell) throw std::runtime_error(fmt::format("{} shows no cell {}", list.GetNode().name, place));
    Click(*cell);
}

void Player::RollTo(ScrollArea& list, float offset) {
    constexpr double rollSeconds = .6;
    float way = std::clamp(offset, 0.f, list.MaxOffset()) - list.Offset();
    Touches::Get().Scroll(AreaOnScreen(list.GetNode()).Centre(), -way / list.wheelStep);
    PlayFor(rollSeconds);
}

void Player::LeaveDialogs() {
    for (int left = MostDialogsInARow; DialogModel* dialog = TopDialog(); --left) {
        if (UIElementTutorial::IsTalking()) return;
        if (left == 0) throw std::runtime_error(dialog->DialogKey() + " does not close");
        Leave(*dialog);
    }
}

void Player::Leave(DialogModel& dialog) {
    PlayFor(Glance);
    if (TopDialog() != &dialog) return;

    const auto& exits = AllLessons().exits;
    auto exit = exits.find(ValueOf<DialogType>(dialog.DialogKey()).value_or(DialogType::None));
    if (exit != exits.end()) return exit->second(*this);
    if (!TutorialController::HoldsKeys()) return Press(Key::Escape);
    CloseByTouch(dialog);
}
}
