// What the game relies on in the tables of the hero's growth.
#include "../rules.h"

namespace Orvane {

// Checks the tables of abilities, runes, relics and the elite nodes, one after the other, and
// hands each finding to the Checks object. Abilities and runes follow fixed patterns, so their
// owner is computed from the id and compared with the column. An empty table is not reported for
// its number of rows, while a partly filled one is.
void CheckGrowth(Checks& check) {
    const auto& spec = check.spec;
    check.Numbered(spec.spec_ability);
    for (const auto& row : spec.spec_ability) {
        // Four ids in a row belong to one class, and the pattern starts again after 16: ids 1 to 4
        // give class 1, 13 to 16 give class 4, and 17 gives class 1 again.
        int owner = (row.id - 1) % 16 / 4 + 1;
        if (row.weapon_class != owner) check.Wrong(row, row.weapon_class, fmt::format("must be {}", owner));
        check.Text(row, row.key, row.key);
        check.Text(row, row.key, row.key + "_desc", 3);
    }
    if (!spec.spec_ability.empty() && spec.spec_ability.size() != 32)
        check.Missing(fmt::format("spec_ability: {} of 32 abilities", spec.spec_ability.size()));

    check.Numbered(spec.spec_rune);
    for (const auto& row : spec.spec_rune) {
        // Four runes in a row belong to one ability, and the pattern starts again after 64: runes
        // 61 to 64 give ability 16, and rune 65 gives ability 1.
        int ability = (row.id - 1) % 64 / 4 + 1;
        if (row.ability_id != ability) check.Wrong(row, row.ability_id, fmt::format("must be {}", ability));
        check.Text(row, row.id, fmt::format("rune_{}", row.id));
        check.Text(row, row.id, fmt::format("rune_desc_{}", row.id), 2);
    }
    if (!spec.spec_rune.empty() && spec.spec_rune.size() != 128)
        check.Missing(fmt::format("spec_rune: {} of 128 runes", spec.spec_rune.size()));

    using Relic = RelicsSpecData;
    check.Numbered(spec.spec_relics);
    check.Cells<&Relic::grade>(spec.spec_relics, Between(1, 5), "must be 1 to 5");
    check.Has<&Relic::grade>(spec.spec_relics, "spec_relics, grade", std::vector{1, 2, 3, 4, 5});
    check.Cells<&Relic::stats_1, &Relic::need_stone, &Relic::max_level>(spec.spec_relics, AtLeast(1),
                                                                        "must be above 0");
    // Grades 1, 1, 3, 2 pass, for only grade 1 has a fixed place. In 1, 2, 1 the last row is
    // reported.
    check.Neighbours<&Relic::grade>(
        spec.spec_relics, [](auto& last, auto& row) { return row.grade > 1 || last.grade == 1; },
        "comes too late: relics of grade 1 are the first rows");
    for (const auto& row : spec.spec_relics) {
        check.Text(row, row.id, fmt::format("relics_name_{}", row.id));
        // The text is found by the stat and not by the relic, so relics with the same stat share
        // it.
        check.Text(row, row.stats_1, fmt::format("relics_desc_{}", row.stats_1), 1);
        // A second stat is optional, and 0 stands for none.
        if (row.stats_2) check.Text(row, row.stats_2, fmt::format("relics_desc_{}", row.stats_2), 1);
    }

    using Node = MarsterySpecData;
    check.Unique<&Node::id>(spec.spec_elite);
    check.Cells<&Node::id>(
        spec.spec_elite,
        [](int id) {
            return Between(6, 8)(id) || Between(100, 109)(id) || Between(200, 206)(id) || Between(300, 308)(id) ||
                   Between(400, 406)(id);
        },
        "is a node that does nothing");
    check.Cells<&Node::icon_id>(spec.spec_elite, AtLeast(1), "must be above 0");
    for (const auto& row : spec.spec_elite) {
        check.Text(row, row.id, fmt::format("elite_name_{}", row.id));
        check.Text(row, row.id, fmt::format("elite_desc_{}", row.id), 1);
    }
}
}
