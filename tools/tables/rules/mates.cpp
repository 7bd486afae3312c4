// What the game relies on in the tables of mates.
#include "../rules.h"
#include "engine/base/enum_names.h"

namespace Orvane {

// Checks the tables around mates: the mates and their abilities, the elements, the expeditions
// with their levels, and the boxes with their odds. Mates and abilities lie in blocks of five, so
// region, owner and grade are computed from the id. The later tables refer to one another:
// expeditions name boxes and equipment, and boxes name a set of odds. Findings are only collected
// in the Checks object, so one wrong row does not stop the checks after it.
void CheckMates(Checks& check) {
    const auto& spec = check.spec;
    using Mate = MateSpecData;
    check.Numbered(spec.spec_mate);
    // The division drops the remainder: id 5 gives region 1, and id 6 gives region 2.
    check.Rows<&Mate::region>(
        spec.spec_mate, [](auto& row) { return row.region == (row.id - 1) / 5 + 1; },
        "must be 1 for mates 1 to 5, 2 up to 10, 3 up to 15");
    for (const auto& row : spec.spec_mate) {
        check.Text(row, row.id, fmt::format("mate_name_{}", row.id));
        check.Text(row, row.id, fmt::format("mate_story_desc_{}", row.id));
    }

    using Ability = MateAbilitySpecData;
    check.Numbered(spec.spec_mate_ability);
    // Id 7 must be mate 2 with grade 2, as (7 - 1) / 5 + 1 is 2 and (7 - 1) % 5 + 1 is 2.
    check.Rows<&Ability::grade>(
        spec.spec_mate_ability,
        [](auto& row) { return row.mate_id == (row.id - 1) / 5 + 1 && row.grade == (row.id - 1) % 5 + 1; },
        "is out of place: five rows a mate, grades 1 to 5");
    check.Cells<&Ability::stats_1>(spec.spec_mate_ability, IfAny(Between(1000, 1013)), "must be 1000 to 1013, or 0");
    // The first row of a mate tells its trigger, too, and some tell numbers of the row that follows.
    const std::map<int, int> moreValues = {{21, 4}, {31, 3}, {41, 3}, {46, 2}, {56, 3}, {71, 3}};
    for (const auto& row : spec.spec_mate_ability) {
        // A row normally tells one value. The first row of a mate tells two, except where its
        // condition is 2.
        int values = row.grade == 1 && row.condition != 2 ? 2 : 1;
        // The exceptions replace the usual number and are keyed by row id. All of them are first
        // rows of a mate: 21 belongs to mate 5 and 71 to mate 15. If rows are moved, these ids
        // have to move along.
        if (auto more = moreValues.find(row.id); more != moreValues.end()) values = more->second;
        check.Text(row, row.id, fmt::format("mate_stats_desc_{}", row.id), values);
    }

    // Each element strikes either enemies that were picked, or a place.
    using Element = MateElementSpecData;
    check.Unique<&Element::element_type>(spec.spec_mate_element);
    check.Cells<&Element::condition_type>(
        spec.spec_mate_element, [](auto& name) { return ValueOf<eMateElemCondition>(name); }, "is no condition");
    const Words ofEnemies = {"RANDOM_TARGET", "RANDOM_DIRECTION", "MOST_HP_TARGET"};
    const Words ofPlaces = {"AROUND_PLAYER", "RANDOM_RANGE", "RANDOM_TARGET_RANGE"};
    // The map holds references to the two lists above and no copies, so the lists must live as
    // long as it does.
    const std::map<std::string_view, const Words&> elements = {
        {"DARKNESS", ofEnemies}, {"THUNDER", ofEnemies}, {"FLAME", ofEnemies},    {"ENERGY", ofEnemies},
        {"VISION", ofEnemies},   {"WINDY", ofEnemies},   {"LIGHTNESS", ofPlaces}, {"ACID", ofPlaces},
        {"VOIDNESS", ofPlaces},  {"EARTH", ofPlaces}};
    for (const auto& row : spec.spec_mate_element) {
        // The element is looked up first, since its targets can only be judged once it is known.
        auto element = elements.find(row.element_type);
        if (element == elements.end())
            check.Wrong(row, row.element_type, "is no element");
        else if (!element->second.contains(row.target_type))
            check.Wrong(row, row.target_type, "is nothing that this element can strike");
        check.Text(row, row.id, fmt::format("mate_element_name_{}", row.id));
        check.Text(row, row.id, fmt::format("mate_element_desc_{}", row.id), 5);
    }
    // Element types are unique and must be in the map, so an equal number of rows means that each
    // element has its row.
    if (!spec.spec_mate_element.empty() && spec.spec_mate_element.size() != elements.size())
        check.Missing("spec_mate_element: ten elements are needed");

    using Level = MateTaskLevelSpecData;
    const auto& levels = spec.spec_mate_task_level;
    check.Neighbours<&Level::min_stage>(
        levels, [](auto& last, auto& row) { return last.min_stage < row.min_stage; }, "is not above the row before it");
    // The grades are weights and need no fixed sum, but at least one has to count for something.
    check.Rows<&Level::grade_1>(
        levels, [](auto& row) { return row.grade_1 + row.grade_2 + row.grade_3 + row.grade_4 + row.grade_5 > 0; },
        "and the other weights are all 0");
    // The stages rise from row to row, so the first row holds the lowest. If it were above 0, no
    // level would fit the stages before it.
    if (!levels.empty() && levels[0].min_stage != 0)
        check.Wrong(levels[0], levels[0].min_stage, "must be 0: the first level is open from the start");

    using Task = MateTaskSpecData;
    const auto& tasks = spec.spec_mate_task_item;
    check.Unique<&Task::id>(tasks);
    check.Cells<&Task::task_grade>(tasks, Between(1, 5), "must be 1 to 5");
    check.Cells<&Task::reward_type>(tasks, Among({"cage", "gem", "random_mate", "equipment"}),
                                    "must be cage, gem, random_mate or equipment");
    check.Cells<&Task::duration, &Task::probability>(tasks, [](auto number) { return number > 0; }, "must be above 0");
    // These two lookups are made once and shared by the row checks below.
    auto isBox = RowOf<&CageSpecData::id>(spec.spec_cage);
    auto isEquipment = RowOf<&EquipmentSpecData::id>(spec.spec_equipment);
    // The id is tested only if the reward is a cage; for other rewards the condition holds at
    // once.
    check.Rows<&Task::reward_id>(
        tasks, [&](auto& row) { return row.reward_type != "cage" || isBox(row.reward_id); }, "is no mate box");
    check.Rows<&Task::reward_id>(
        tasks, [&](auto& row) { return row.reward_type != "equipment" || isEquipment(row.reward_id); },
        "is no equipment");
    check.Cells<&Task::area_image_id>(tasks, Between(1, 7), "must be 1 to 7, a land");
    for (const auto& row : tasks) check.Text(row, row.id, fmt::format("mate_task_item_name_{}", row.id));
    // Only grades that occur among the tasks form a group here.
    for (const auto& [grade, rows] : GroupsOf(tasks, &Task::task_grade))
        if (rows.size() < 10)
            check.Wrong(*rows[0], rows[0]->task_grade, "needs 10 expeditions, or a busy player runs out of new ones");

    using Box = CageSpecData;
    check.Unique<&Box::id>(spec.spec_cage);
    // The rewards of boss waves rely on this border: they read numbers above 1000 as boxes, and
    // the rest as item types.
    check.Cells<&Box::id>(spec.spec_cage, AtLeast(1001), "must be above 1000: smaller numbers are item types");
    // A day has 86400 seconds, so 86399 is the longest time that still shows as hours, minutes and
    // seconds.
    check.Cells<&Box::time>(spec.spec_cage, Between(0, 86399), "must be less than a day, for the clock shows no days");
    check.Cells<&Box::reward_count>(spec.spec_cage, AtLeast(1), "must be above 0");
    check.Cells<&Box::probability_id>(
        spec.spec_cage, RowOf<&CageProbabilitySpecData::probability_id>(spec.spec_cage_probability), "has no odds");
    // Box 9999 is also demanded as a reward in spec_wave_reward.
    check.Has<&Box::id>(spec.spec_cage, "spec_cage", std::vector{1201, 1202, 1203, 1299, 9999});
    for (const auto& row : spec.spec_cage) {
        check.Text(row, row.id, fmt::format("mate_box_name_{}", row.id));
        check.Text(row, row.id, fmt::format("mate_box_desc_{}", row.id));
    }
    using Odds = CageProbabilitySpecData;
    check.Cells<&Odds::grade>(spec.spec_cage_probability, Between(1, 6), "must be 1 to 6");
    // The odds of a set are weights, so 70 and 30 mean the same as 7 and 3, and no total is asked
    // for.
    for (const auto& [set, rows] : GroupsOf(spec.spec_cage_probability, &Odds::probability_id)) {
        int sum = 0;
        for (size_t i = 0; i < rows.size(); ++i) {
            sum += rows[i]->probability;
            // The first row has none before it, hence the test of i. Grades must rise strictly,
            // which also rules out the same grade twice in a set.
            if (i && rows[i]->grade <= rows[i - 1]->grade) check.Wrong(*rows[i], rows[i]->grade, "is out of order");
        }
        if (sum <= 0) check.Wrong(*rows[0], rows[0]->probability, "and the rest of the set are all 0");
    }
}
}
