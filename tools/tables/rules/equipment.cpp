// What the game relies on in the tables of equipment and its smithy.
#include "../rules.h"

namespace Orvane {

// 27 series of ten rows each: grades 1 to 5, then grade 6 with its stars.
void CheckEquipment(Checks& check) {
    using Row = EquipmentSpecData;
    const auto& table = check.spec.spec_equipment;
    // The series and the grade are worked out below from a row's position in the table, so the
    // order of the rows matters as much as what they hold.
    check.Numbered(table);
    check.Cells<&Row::stat_key_1, &Row::stat_key_2, &Row::stat_key_3, &Row::stat_key_4, &Row::stat_key_5>(
        table, IfAny(IsStat), "is no stat");
    check.Cells<&Row::eq_type>(table, Between(1, 6), "must be 1 to 6");
    // Type 1 is the weapon. The fixed 0 for the other types lets type and class together name a
    // kind of equipment further down.
    check.Rows<&Row::eq_class>(
        table, [](auto& row) { return row.eq_type == 1 ? Between(1, 4)(row.eq_class) : row.eq_class == 0; },
        "must be 1 to 4 for a weapon, and 0 for everything else");
    // Only grade 6 with 0 to 3 stars needs a count. Lower grades have no stars yet, and 4 stars
    // are the last, so those rows may hold 0.
    check.Rows<&Row::star_up_need_count>(
        table, [](auto& row) { return row.star_up_need_count > 0 || row.grade < 6 || row.star == 4; },
        "must be above 0 where a star can be gained");
    for (size_t i = 0; i < table.size(); ++i) {
        const auto& row = table[i];
        // Row index 27 gives series 3 and step 7, which has to be grade 6 with 2 stars. Step 4 is
        // grade 5, step 5 is grade 6 without a star, and step 9 is grade 6 with 4 stars.
        int series = static_cast<int>(i) / 10 + 1, step = static_cast<int>(i) % 10;
        if (row.group != series) check.Wrong(row, row.group, fmt::format("must be {}: a series has ten rows", series));
        if (row.grade != std::min(step + 1, 6) || row.star != std::max(step - 5, 0))
            check.Wrong(row, row.grade, "must be 1 to 5 without a star, then 6 with 0 to 4 stars, in this order");
        check.Text(row, row.key, row.key);
    }
    // The test for an empty table comes first, because table[0] does not exist there.
    if (!table.empty() && (table[0].eq_type != 1 || table[0].eq_class != 1))
        check.Wrong(table[0], table[0].eq_class, "must be 1: this is the sword that everybody starts with");
    // A set counts the ten rows of a series once. Four weapon classes and five other types make
    // nine kinds, and three series of each make the 27.
    std::map<std::pair<int, int>, std::set<int>> kinds;
    for (const auto& row : table) kinds[{row.eq_type, row.eq_class}].insert(row.group);
    for (const auto& [kind, series] : kinds)
        if (series.size() != 3)
            check.Missing(fmt::format("spec_equipment: type {}, class {} has {} series, the smithy needs 3", kind.first,
                                      kind.second, series.size()));

    using Buff = EquipmentBuffSpecData;
    const auto& buffs = check.spec.spec_buff_equipment;
    check.Cells<&Buff::buff_type>(buffs, IsStat, "is no stat");
    // The grade follows from the position: index 0 must be grade 2, and index 4 must be grade 6.
    for (size_t i = 0; i < buffs.size(); ++i)
        if (buffs[i].grade != static_cast<int>(i) + 2)
            check.Wrong(buffs[i], buffs[i].grade, fmt::format("must be {}: one row for each grade from 2 to 6", i + 2));

    using Roll = TranscendenceSpecData;
    const auto& rolls = check.spec.spec_transcendence;
    check.Unique<&Roll::id>(rolls);
    check.Unique<&Roll::stat_key, &Roll::grade>(rolls);
    check.Cells<&Roll::stat_key>(rolls, IsStat, "is no stat");
    check.Cells<&Roll::min_unit>(rolls, [](float unit) { return unit > 0; }, "must be above 0");
    // Equal bounds are allowed, and such a roll has just one value.
    check.Rows<&Roll::max_stat>(rolls, [](auto& row) { return row.min_stat <= row.max_stat; }, "is below min_stat");
    // No pair of stat and grade may repeat, so six rows of a stat mean six different grades.
    for (const auto& [stat, rows] : GroupsOf(rolls, &Roll::stat_key))
        if (rows.size() != 6) check.Wrong(*rows[0], rows[0]->stat_key, "needs one row for each grade from 1 to 6");

    using Rate = TranscendenceRateSpecData;
    const auto& rates = check.spec.spec_transcendence_grade_rate;
    check.Unique<&Rate::star>(rates);
    // These are the same 0 to 4 stars that equipment of grade 6 can have.
    check.Has<&Rate::star>(rates, "spec_transcendence_grade_rate", std::vector{0, 1, 2, 3, 4});
    // The six rates are parts of a thousand: 500, 300, 150, 40, 9 and 1 would fit.
    check.Rows<&Rate::grade_1>(
        rates,
        [](auto& row) {
            return row.grade_1 + row.grade_2 + row.grade_3 + row.grade_4 + row.grade_5 + row.grade_6 == 1000;
        },
        "and the other grades do not add up to 1000");

    using Smithy = SmithySpecData;
    const auto& smithy = check.spec.spec_smithy;
    check.Unique<&Smithy::id>(smithy);
    check.Cells<&Smithy::stat_key>(smithy, IsStat, "is no stat");
    check.Cells<&Smithy::need_scroll>(smithy, AtLeast(1), "must be above 0");
    // Levels are compared only while type and class stay the same, so each kind may start low
    // again. A repeated level is reported too.
    check.Neighbours<&Smithy::level>(
        smithy,
        [](auto& last, auto& row) {
            return last.eq_type != row.eq_type || last.eq_class != row.eq_class || last.level < row.level;
        },
        "is not above the level before it");
}
}
