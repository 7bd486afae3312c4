#include "lesson.h"

#include <algorithm>

namespace Orvane {
namespace {
Lesson& Learned() {
    static Lesson all;
    return all;
}
}

Taught::Taught(Lesson lesson) {
    Lesson& all = Learned();
    all.ways.merge(lesson.ways);
    all.detours.merge(lesson.detours);
    all.exits.merge(lesson.exits);
    all.milestones.merge(lesson.milestones);

    // The order in which files are linked must not change a game.
    all.habits.insert(all.habits.end(), lesson.habits.begin(), lesson.habits.end());
    std::ranges::sort(all.habits, {}, [](const Habit& habit) { return std::pair(habit.urge, habit.name); });
}

const Lesson& AllLessons() { return Learned(); }
}
