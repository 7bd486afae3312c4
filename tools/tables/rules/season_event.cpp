// What the game relies on in the tables of the season's event.
#include "../rules.h"
#include "missions/task_kinds.h"

namespace Orvane {

// Checks the season's event: its dates, its tasks, its exchange and its board. Events come first,
// because the other three tables refer to them by event_id. The board is checked last by walking
// from each cell until the moves end, which finds chains that would never stop. An empty board
// ends the function early, so checks that do not concern the board belong above that point.
void CheckSeasonEvent(Checks& check) {
    const auto& spec = check.spec;
    using Event = SeasonEventSpecData;
    check.Numbered(spec.spec_season_event);
    check.Cells<&Event::start_date, &Event::end_date>(spec.spec_season_event, IsDate, dateForm);
    // The end must be later than the start; equal dates are reported as well.
    check.Rows<&Event::end_date>(
        spec.spec_season_event, [](auto& row) { return row.start_date < row.end_date; }, "is before the start");
    auto isEvent = RowOf<&Event::id>(spec.spec_season_event);
    check.Cells<&SeasonEventTaskSpecData::event_id>(spec.spec_season_event_task, isEvent, "is no event");
    check.Cells<&SeasonEventExchangeSpecData::event_id>(spec.spec_season_event_exchange, isEvent, "is no event");
    check.Cells<&SeasonEventBoardSpecData::event_id>(spec.spec_season_event_board, isEvent, "is no event");

    using Task = SeasonEventTaskSpecData;
    check.Unique<&Task::id>(spec.spec_season_event_task);
    // A quest begins anew each day, and would be wrong about a week.
    auto isCounted = [](auto& type) { return taskKinds.contains(type) && type != "weekly_task_complete_count"; };
    check.Cells<&Task::task_type>(spec.spec_season_event_task, isCounted, "is nothing that is counted");
    for (const auto& row : spec.spec_season_event_task) check.Text(row, row.task_type, row.task_type, 1);
    check.Cells<&Task::reward_type>(
        spec.spec_season_event_task,
        Among({"gold", "gem", "relic_stone", "ability_stone", "vipPoint", "cage", "equipment", "event_dice"}),
        "is no reward of an event's task");
    // For equipment, count and id are judged together. Other rewards pass here whatever their
    // numbers are.
    check.Rows<&Task::reward_count>(
        spec.spec_season_event_task,
        [&](auto& row) { return row.reward_type != "equipment" || IsPiece(check, row.reward_count, row.reward_id); },
        noPiece);

    using Offer = SeasonEventExchangeSpecData;
    check.Cells<&Offer::price>(spec.spec_season_event_exchange, AtLeast(1), "must be above 0");
    auto isSkin = RowOf<&SkinSpecData::id>(spec.spec_skin);
    check.Rows<&Offer::reward_id>(
        spec.spec_season_event_exchange, [&](auto& row) { return row.reward_type != "skin" || isSkin(row.reward_id); },
        "is no skin");

    // Whoever lands on FORWARD or BACK is moved on; the way has to end somewhere.
    using Cell = SeasonEventBoardSpecData;
    const auto& board = spec.spec_season_event_board;
    check.Numbered(board);
    check.Cells<&Cell::reward_type>(board,
                                    Among({"START", "BACK", "FORWARD", "GEM", "SCROLL", "RELIC_STONE", "ABILITY_POINT",
                                           "EVENT_COIN", "CARD_POINT_1", "CARD_POINT_2", "CARD_POINT_3", "VIP"}),
                                    "is nothing that a cell can hold");
    // The walk below divides by the number of cells, which must not be 0.
    if (board.empty()) return;
    // The size is made signed, since BACK can lead to a position below 0.
    int size = static_cast<int>(board.size());
    if (size != 16) check.Missing(fmt::format("spec_season_event_board: {} of 16 cells", size));
    for (const auto& cell : board) {
        // Cell ids start at 1 and positions at 0.
        int at = cell.id - 1, steps = 0;
        // A walk that is still moving after as many moves as there are cells has met a cell twice
        // and will repeat itself. FORWARD 2 on cell 3 and BACK 2 on cell 5 make such a circle.
        for (; steps <= size; ++steps) {
            // In C++ the remainder of a negative number is not positive. With 16 cells, -1 stays
            // -1, and adding 16 turns it into 15, the last cell. The second remainder brings
            // positions that were already positive back into range.
            const auto& here = board[((at % size) + size) % size];
            if (here.reward_type == "FORWARD")
                at += here.reward_count;
            else if (here.reward_type == "BACK")
                at -= here.reward_count;
            else
                break;
        }
        // Only a walk that never reached a break gets past size.
        if (steps > size) check.Wrong(cell, cell.reward_type, "leads round in a circle for ever");
    }
}
}
