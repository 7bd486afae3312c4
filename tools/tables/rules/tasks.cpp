// What the game relies on in the tables of tasks.
#include "../rules.h"
#include "missions/task_kinds.h"

namespace Orvane {

// Checks daily and weekly tasks, first cell by cell and then as two groups. In each group,
// milestones count finished tasks of that group, while other rows must be of a kind that is
// counted. The order of rows matters, because milestones are compared in the order they stand in
// the table.
void CheckTasks(Checks& check) {
    using Task = TaskSpecData;
    const auto& tasks = check.spec.spec_task;
    check.Unique<&Task::id>(tasks);
    check.Cells<&Task::group>(tasks, Between(1, 2), "must be 1 (daily) or 2 (weekly)");
    check.Cells<&Task::target>(tasks, AtLeast(1), "must be above 0");
    check.Cells<&Task::reward_type>(tasks, Among({"gold", "relic_stone", "gem", "ability_stone", "vipPoint", "cage"}),
                                    "is no reward of a task");
    auto isBox = RowOf<&CageSpecData::id>(check.spec.spec_cage);
    check.Rows<&Task::reward_id>(
        tasks, [&](auto& row) { return row.reward_type != "cage" || isBox(row.reward_id); }, "is no mate box");
    // Stages count for the season's event alone, and a daily task would be wrong about a week.
    const Words uncounted = {"stage_clear_count", "weekly_task_complete_count"};
    for (const auto& [group, rows] : GroupsOf(tasks, &Task::group)) {
        std::string_view milestone = group == 1 ? "daily_task_complete_count" : "weekly_task_complete_count";
        // Both start anew for each group, so the weekly targets may begin below the daily ones.
        int last = 0, milestones = 0;
        for (auto row : rows) {
            // The milestone is tested first. Otherwise the weekly one would be refused in its own
            // group, as it is among the uncounted kinds.
            if (row->task_type == milestone) {
                ++milestones;
                // Targets 3, 6, 6 report the third row. Tasks between the milestones do not
                // disturb the comparison.
                if (row->target <= last) check.Wrong(*row, row->target, "is not above the milestone before it");
                last = row->target;
            } else if (!taskKinds.contains(row->task_type) || uncounted.contains(row->task_type)) {
                check.Wrong(*row, row->task_type, "is nothing that is counted");
            }
            check.Text(*row, row->task_type, row->task_type, 1);
        }
        if (milestones != 3) check.Wrong(*rows[0], rows[0]->group, fmt::format("needs three rows of {}", milestone));
    }
}
}
