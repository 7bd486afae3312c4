// What the game relies on in the tables of monster cards.
#include "../rules.h"

namespace Orvane {

// Checks the cards themselves first, then the table of options, which holds several lists in one
// and tells them apart by key. What the columns val_1 to val_5 mean depends on that key, so each
// list has its own rules.
void CheckMonsterCards(Checks& check) {
    using Card = MonsterCardSpecData;
    const auto& cards = check.spec.spec_monster_card;
    const Words synergies = {"sword",  "bow",    "dagger", "staff",  "area_2",
                             "area_3", "area_4", "area_5", "area_6", "area_7"};
    check.Unique<&Card::id>(cards);
    // No step may occur twice; the count of rows per monster type below relies on this.
    check.Unique<&Card::monster_type, &Card::grade, &Card::star>(cards);
    check.Cells<&Card::monster_type>(cards, Between(1, 99), "must be 1 to 99");
    check.Cells<&Card::grade>(cards, Between(1, 5), "must be 1 to 5");
    check.Cells<&Card::star>(cards, Between(1, 3), "must be 1 to 3");
    check.Cells<&Card::synergy_1, &Card::synergy_2, &Card::synergy_3>(cards, IfAny(Among(synergies)), "is no synergy");
    check.Cells<&Card::stat_key_1, &Card::stat_key_2, &Card::stat_key_3>(cards, IfAny(IsStat), "is no stat");
    for (const auto& [type, rows] : GroupsOf(cards, &Card::monster_type)) {
        // 5 is the highest grade allowed, so min can only bring it down.
        int lowest = 5;
        for (auto row : rows) {
            lowest = std::min(lowest, row->grade);
            for (auto stat : {&Card::stat_key_1, &Card::stat_key_2, &Card::stat_key_3})
                if (!(row->*stat).empty()) check.Text(*row, row->*stat, "stat_" + row->*stat, 1);
        }
        // Each grade has three stars, so a type whose lowest grade is 3 needs (6 - 3) * 3 = 9
        // rows. As steps are unique and within range, the right count means that none is missing.
        if (static_cast<int>(rows.size()) != (6 - lowest) * 3)
            check.Wrong(*rows[0], rows[0]->monster_type, "must have every star of every grade from its lowest to 5");
        // Compares the rows in the order of the table, so the cards of a type must be listed from
        // the weakest step to the strongest. Equal values are told too.
        for (size_t i = 1; i < rows.size(); ++i)
            if (rows[i]->stat_value_1 <= rows[i - 1]->stat_value_1)
                check.Wrong(*rows[i], rows[i]->stat_value_1, "is not above the step before: merging would weaken it");
        // One name serves all cards of a type, so it is looked up once and told at the first row.
        check.Text(*rows[0], rows[0]->monster_type, fmt::format("monster_card_name_{}", type));
    }

    using Option = MonsterCardOptionSpecData;
    const auto& options = check.spec.spec_monster_card_option;
    const Words lists = {"monster_pack",
                         "monster_pack_probabilty",
                         "monster_star_probabilty",
                         "monster_card_slot",
                         "monster_card_milage_reward",
                         "card_point_stage_reward",
                         "synergy"};
    check.Cells<&Option::key>(options, Among(lists), "is no list of the cards");
    // The check above refuses unknown keys; this one asks for each known key, so that no list can
    // be left out.
    check.Has<&Option::key>(options, "spec_monster_card_option", lists);
    auto groups = GroupsOf(options, &Option::key);
    // Tells a wrong count but keeps silent about an empty list, which Has deals with. The result
    // is still false then, so that callers can rely on the count before they use an index.
    auto size = [&](const std::string& key, size_t wanted) {
        const auto& rows = groups[key];
        if (!rows.empty() && rows.size() != wanted)
            check.Wrong(*rows[0], rows[0]->key, fmt::format("has {} rows instead of {}", rows.size(), wanted));
        return rows.size() == wanted;
    };
    // The index must be the row's place in its list, counted from 1.
    auto inOrder = [&](const std::string& key) {
        for (size_t i = 0; i < groups[key].size(); ++i)
            if (auto row = groups[key][i]; row->index != static_cast<int>(i) + 1)
                check.Wrong(*row, row->index, fmt::format("must be {}", i + 1));
    };
    auto whole = [&](const std::string& key, std::initializer_list<std::string Option::*> columns) {
        // The columns hold text, so numbers are checked here; an empty cell is no whole number
        // either. For an absent key, [] creates an empty list and nothing is checked.
        for (auto row : groups[key])
            for (auto column : columns)
                if (!IsWhole(row->*column)) check.Wrong(*row, row->*column, "is no whole number");
    };
    size("monster_pack", 3);
    inOrder("monster_pack");
    size("monster_card_slot", 8);
    inOrder("monster_card_slot");
    size("monster_star_probabilty", 3);
    whole("monster_pack", {&Option::val_2, &Option::val_4, &Option::val_5});
    whole("monster_star_probabilty", {&Option::val_1, &Option::val_2});
    whole("monster_pack_probabilty", {&Option::val_1, &Option::val_2});
    whole("monster_card_slot", {&Option::val_2, &Option::val_3});
    whole("monster_card_milage_reward", {&Option::val_1, &Option::val_4, &Option::val_5});
    whole("card_point_stage_reward", {&Option::val_2});
    const Words points = {"card_point_1", "card_point_2", "card_point_3"};
    for (const char* key : {"monster_pack", "card_point_stage_reward"})
        for (auto row : groups[key])
            if (!points.contains(row->val_1)) check.Wrong(*row, row->val_1, "must be card_point_1, _2 or _3");
    // Unlike the lists in inOrder, the index here may leave out numbers or repeat one; it just
    // must not fall.
    for (size_t i = 1; i < groups["card_point_stage_reward"].size(); ++i)
        if (auto row = groups["card_point_stage_reward"][i];
            row->index < groups["card_point_stage_reward"][i - 1]->index)
            check.Wrong(*row, row->index, "is below the stage before it");
    const Words prizes = {"monster_card_id", "monster_card_grade", "gem",
                          "card_point_1",    "card_point_2",       "card_point_3"};
    for (auto row : groups["monster_card_milage_reward"])
        if (!prizes.contains(row->val_2)) check.Wrong(*row, row->val_2, "is no reward of the mileage");

    // The loop reaches up to row 27 without looking at the size, so it runs only if the count is
    // right.
    if (size("synergy", 28))
        for (size_t i = 0; i < 28; ++i) {
            const auto& row = *groups["synergy"][i];
            static constexpr const char* weapons[] = {"sword", "bow", "dagger", "staff"};
            // Four weapons with four rows each fill places 0 to 15, six areas with two rows each
            // fill 16 to 27. Place 5 gives 5 / 4 = 1, "bow"; place 19 gives (19 - 16) / 2 + 2 = 3,
            // "area_3".
            auto wanted = i < 16 ? std::string(weapons[i / 4]) : fmt::format("area_{}", (i - 16) / 2 + 2);
            if (row.val_1 != wanted) check.Wrong(row, row.val_1, "must be " + wanted + ": code counts these rows");
            // The rows of areas name a text in val_3. The rows of weapons name an ability in
            // val_4, which runs from 17 at place 0 to 32 at place 15.
            if (i >= 16)
                check.Text(row, row.val_3, row.val_3, 2);
            else if (row.val_4 != std::to_string(17 + i))
                check.Wrong(row, row.val_4, fmt::format("must be {}, the ability that it wakes", 17 + i));
            // Four weapons and six areas make ten synergies, so ten names and ten descriptions are
            // looked for, numbered from 1.
            if (i < 10) check.Text(row, row.val_1, fmt::format("synergy_name_{}", i + 1));
            if (i < 10) check.Text(row, row.val_1, fmt::format("synergy_desc_{}", i + 1));
        }
}
}
