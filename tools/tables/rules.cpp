// What the game relies on between rows and tables. Who breaks a rule is told by the build.
#include <algorithm>

#include "checks.h"
#include "engine/base/enum_names.h"
#include "rewards/reward_data.h"
#include "stats/stat.h"

namespace Orvane {
namespace {
using Words = std::set<std::string_view>;

bool IsStat(std::string_view key) { return Stat::IsStatValue(key); }

bool IsReward(std::string_view word) { return Utils::GetStringToItemType(word) != eItemType::None; }

auto isNumber = [](std::string_view text) {
    float number;
    return !text.empty() && !ReadCell(text, number);
};
auto isWhole = [](std::string_view text) {
    int64_t number;
    return !text.empty() && !ReadCell(text, number);
};

// "2026/01/05 09:00:00": dates of one form can be compared as texts.
bool IsDate(std::string_view text) {
    constexpr std::string_view form = "dddd/dd/dd dd:dd:dd";
    return text.size() == form.size() && std::ranges::equal(text, form, [](char letter, char wanted) {
               return wanted == 'd' ? '0' <= letter && letter <= '9' : letter == wanted;
           });
}

constexpr auto dateForm = "is no date like 2026/01/05 00:00:00";

template <class Row, class Key>
std::map<Key, std::vector<const Row*>> GroupsOf(const std::vector<Row>& table, Key Row::* column) {
    std::map<Key, std::vector<const Row*>> groups;
    for (const auto& row : table) groups[row.*column].push_back(&row);
    return groups;
}

std::vector<std::string> Numbers(std::string_view name, int first, int last) {
    std::vector<std::string> names;
    for (int number = first; number <= last; ++number) names.push_back(fmt::format(fmt::runtime(name), number));
    return names;
}

// 27 series of ten rows each: grades 1 to 5, then grade 6 with its stars.
void Equipment(Checks& check) {
    using Row = EquipmentSpecData;
    const auto& table = check.spec.spec_equipment;
    check.Numbered(table);
    check.Cells<&Row::stat_key_1, &Row::stat_key_2, &Row::stat_key_3, &Row::stat_key_4, &Row::stat_key_5>(
        table, IfAny(IsStat), "is no stat");
    check.Cells<&Row::eq_type>(table, Between(1, 6), "must be 1 to 6");
    check.Rows<&Row::eq_class>(
        table, [](auto& row) { return row.eq_type == 1 ? Between(1, 4)(row.eq_class) : row.eq_class == 0; },
        "must be 1 to 4 for a weapon, and 0 for everything else");
    check.Rows<&Row::star_up_need_count>(
        table, [](auto& row) { return row.star_up_need_count > 0 || row.grade < 6 || row.star == 4; },
        "must be above 0 where a star can be gained");
    for (size_t i = 0; i < table.size(); ++i) {
        const auto& row = table[i];
        int series = static_cast<int>(i) / 10 + 1, step = static_cast<int>(i) % 10;
        if (row.group != series) check.Wrong(row, row.group, fmt::format("must be {}: a series has ten rows", series));
        if (row.grade != std::min(step + 1, 6) || row.star != std::max(step - 5, 0))
            check.Wrong(row, row.grade, "must be 1 to 5 without a star, then 6 with 0 to 4 stars, in this order");
        check.Text(row, row.key, row.key);
    }
    if (!table.empty() && (table[0].eq_type != 1 || table[0].eq_class != 1))
        check.Wrong(table[0], table[0].eq_class, "must be 1: this is the sword that everybody starts with");
    std::map<std::pair<int, int>, std::set<int>> kinds;
    for (const auto& row : table) kinds[{row.eq_type, row.eq_class}].insert(row.group);
    for (const auto& [kind, series] : kinds)
        if (series.size() != 3)
            check.Missing(fmt::format("spec_equipment: type {}, class {} has {} series, the smithy needs 3", kind.first,
                                      kind.second, series.size()));

    using Buff = EquipmentBuffSpecData;
    const auto& buffs = check.spec.spec_buff_equipment;
    check.Cells<&Buff::buff_type>(buffs, IsStat, "is no stat");
    for (size_t i = 0; i < buffs.size(); ++i)
        if (buffs[i].grade != static_cast<int>(i) + 2)
            check.Wrong(buffs[i], buffs[i].grade, fmt::format("must be {}: one row for each grade from 2 to 6", i + 2));

    using Roll = TranscendenceSpecData;
    const auto& rolls = check.spec.spec_transcendence;
    check.Unique<&Roll::id>(rolls);
    check.Unique<&Roll::stat_key, &Roll::grade>(rolls);
    check.Cells<&Roll::stat_key>(rolls, IsStat, "is no stat");
    check.Cells<&Roll::min_unit>(rolls, [](float unit) { return unit > 0; }, "must be above 0");
    check.Rows<&Roll::max_stat>(rolls, [](auto& row) { return row.min_stat <= row.max_stat; }, "is below min_stat");
    for (const auto& [stat, rows] : GroupsOf(rolls, &Roll::stat_key))
        if (rows.size() != 6) check.Wrong(*rows[0], rows[0]->stat_key, "needs one row for each grade from 1 to 6");

    using Rate = TranscendenceRateSpecData;
    const auto& rates = check.spec.spec_transcendence_grade_rate;
    check.Unique<&Rate::star>(rates);
    check.Has<&Rate::star>(rates, "spec_transcendence_grade_rate", std::vector{0, 1, 2, 3, 4});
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
    check.Neighbours<&Smithy::level>(
        smithy,
        [](auto& last, auto& row) {
            return last.eq_type != row.eq_type || last.eq_class != row.eq_class || last.level < row.level;
        },
        "is not above the level before it");
}

void Growth(Checks& check) {
    const auto& spec = check.spec;
    check.Numbered(spec.spec_ability);
    for (const auto& row : spec.spec_ability) {
        int owner = (row.id - 1) % 16 / 4 + 1;
        if (row.weapon_class != owner) check.Wrong(row, row.weapon_class, fmt::format("must be {}", owner));
        check.Text(row, row.key, row.key);
        check.Text(row, row.key, row.key + "_desc", 3);
    }
    if (!spec.spec_ability.empty() && spec.spec_ability.size() != 32)
        check.Missing(fmt::format("spec_ability: {} of 32 abilities", spec.spec_ability.size()));

    check.Numbered(spec.spec_rune);
    for (const auto& row : spec.spec_rune) {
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
    check.Neighbours<&Relic::grade>(
        spec.spec_relics, [](auto& last, auto& row) { return row.grade > 1 || last.grade == 1; },
        "comes too late: relics of grade 1 are the first rows");
    for (const auto& row : spec.spec_relics) {
        check.Text(row, row.id, fmt::format("relics_name_{}", row.id));
        check.Text(row, row.stats_1, fmt::format("relics_desc_{}", row.stats_1), 1);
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

// Titles know more than stats: bonuses by weapon class, by proficiency, and for single abilities.
bool IsTitleBonus(std::string_view key) {
    static const auto keys = [] {
        std::set<std::string, std::less<>> keys;
        for (std::string_view one : {"sword", "bow", "dagger", "staff"}) {
            keys.insert(fmt::format("attack_damage_per_by_{}_level", one));
            keys.insert(fmt::format("attack_damage_per_on_equip_{}", one));
            keys.insert(fmt::format("attack_damage_per_all_ability_cooltime_{}", one));
            keys.insert(fmt::format("critical_damage_per_on_equip_{}", one));
            for (std::string_view other : {"sword", "bow", "dagger", "staff"})
                if (one != other) keys.insert(fmt::format("{}_ability_damage_by_{}_level", one, other));
        }
        for (const auto& key : Numbers("critical_damage_per_ability_{}", 17, 32)) keys.insert(key);
        return keys;
    }();
    return IsStat(key) || keys.contains(key);
}

void SkinsTitlesAndClover(Checks& check) {
    const auto& spec = check.spec;
    using Skin = SkinSpecData;
    check.Numbered(spec.spec_skin);
    auto isSkinStat = IfAny([](std::string_view key) { return IsStat(key) || key.starts_with("ability_"); });
    check.Cells<&Skin::stat_key_1, &Skin::stat_key_2, &Skin::stat_key_3>(spec.spec_skin, isSkinStat, "is no stat");
    check.Cells<&Skin::weapon_type>(spec.spec_skin, Between(1, 4), "must be 1 to 4");
    check.Cells<&Skin::type>(spec.spec_skin, Between(1, 3), "must be 1 to 3");
    check.Cells<&Skin::price_type>(spec.spec_skin, Among({"gold", "gem"}), "must be gold or gem");
    check.Unique<&Skin::set_id, &Skin::type>(spec.spec_skin);
    check.Cells<&Skin::stat_3_set_id>(spec.spec_skin, IfAny(RowOf<&Skin::set_id>(spec.spec_skin)), "is no set");
    for (const auto& row : spec.spec_skin) {
        check.Text(row, row.key, row.key);
        for (auto stat : {&Skin::stat_key_1, &Skin::stat_key_2, &Skin::stat_key_3})
            if (!(row.*stat).empty()) check.Text(row, row.*stat, "skin_" + row.*stat, 1);
    }

    using Title = TitleSpecData;
    check.Unique<&Title::id>(spec.spec_title);
    check.Unique<&Title::weapon_class, &Title::dungeon_level>(spec.spec_title);
    check.Cells<&Title::weapon_class>(spec.spec_title, Between(1, 4), "must be 1 to 4");
    check.Cells<&Title::dungeon_level>(spec.spec_title, Between(1, 15), "must be 1 to 15");
    check.Cells<&Title::stat_key_1>(spec.spec_title, IfAny(IsTitleBonus), "is nothing that a title can give");
    check.Cells<&Title::stat_value_1>(spec.spec_title, IfAny(isNumber), "is no number");
    for (const auto& row : spec.spec_title) {
        check.Text(row, row.key, row.key);
        if (!row.stat_key_1.empty()) check.Text(row, row.stat_key_1, "stat_" + row.stat_key_1, 1);
    }

    using Clover = CloverSpecData;
    check.Cells<&Clover::slot>(spec.spec_clover, Between(1, 5), "must be 1 to 5");
    check.Cells<&Clover::stat_key>(spec.spec_clover, IsStat, "is no stat");
    check.Rows<&Clover::stat_key>(
        spec.spec_clover, [](auto& row) { return (row.stat_key == "game_speed") == (row.slot == 5); },
        "is wrong here: the game's speed belongs to slot 5 and nothing else does");
    for (const auto& [slot, levels] : GroupsOf(spec.spec_clover, &Clover::slot))
        for (size_t i = 0; i < levels.size(); ++i) {
            const auto& row = *levels[i];
            if (row.lv != static_cast<int>(i) + 1)
                check.Wrong(row, row.lv, fmt::format("must be {}: no level may be left out", i + 1));
            if (i ? row.need_exp <= levels[i - 1]->need_exp : row.need_exp != 0)
                check.Wrong(row, row.need_exp, "must start at 0 and rise");
            check.Text(row, row.stat_key, "clover_stat_" + row.stat_key, 1);
        }
    check.Has<&Clover::slot>(spec.spec_clover, "spec_clover, slot", std::vector{1, 2, 3, 4, 5});
}

void MonsterCards(Checks& check) {
    using Card = MonsterCardSpecData;
    const auto& cards = check.spec.spec_monster_card;
    const Words synergies = {"sword",  "bow",    "dagger", "staff",  "area_2",
                             "area_3", "area_4", "area_5", "area_6", "area_7"};
    check.Unique<&Card::id>(cards);
    check.Unique<&Card::monster_type, &Card::grade, &Card::star>(cards);
    check.Cells<&Card::monster_type>(cards, Between(1, 99), "must be 1 to 99");
    check.Cells<&Card::grade>(cards, Between(1, 5), "must be 1 to 5");
    check.Cells<&Card::star>(cards, Between(1, 3), "must be 1 to 3");
    check.Cells<&Card::synergy_1, &Card::synergy_2, &Card::synergy_3>(cards, IfAny(Among(synergies)), "is no synergy");
    check.Cells<&Card::stat_key_1, &Card::stat_key_2, &Card::stat_key_3>(cards, IfAny(IsStat), "is no stat");
    for (const auto& [type, rows] : GroupsOf(cards, &Card::monster_type)) {
        int lowest = 5;
        for (auto row : rows) {
            lowest = std::min(lowest, row->grade);
            for (auto stat : {&Card::stat_key_1, &Card::stat_key_2, &Card::stat_key_3})
                if (!(row->*stat).empty()) check.Text(*row, row->*stat, "stat_" + row->*stat, 1);
        }
        if (static_cast<int>(rows.size()) != (6 - lowest) * 3)
            check.Wrong(*rows[0], rows[0]->monster_type, "must have every star of every grade from its lowest to 5");
        for (size_t i = 1; i < rows.size(); ++i)
            if (rows[i]->stat_value_1 <= rows[i - 1]->stat_value_1)
                check.Wrong(*rows[i], rows[i]->stat_value_1, "is not above the step before: merging would weaken it");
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
    check.Has<&Option::key>(options, "spec_monster_card_option", lists);
    auto groups = GroupsOf(options, &Option::key);
    auto size = [&](const std::string& key, size_t wanted) {
        const auto& rows = groups[key];
        if (!rows.empty() && rows.size() != wanted)
            check.Wrong(*rows[0], rows[0]->key, fmt::format("has {} rows instead of {}", rows.size(), wanted));
        return rows.size() == wanted;
    };
    auto inOrder = [&](const std::string& key) {
        for (size_t i = 0; i < groups[key].size(); ++i)
            if (auto row = groups[key][i]; row->index != static_cast<int>(i) + 1)
                check.Wrong(*row, row->index, fmt::format("must be {}", i + 1));
    };
    auto whole = [&](const std::string& key, std::initializer_list<std::string Option::*> columns) {
        for (auto row : groups[key])
            for (auto column : columns)
                if (!isWhole(row->*column)) check.Wrong(*row, row->*column, "is no whole number");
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
    for (size_t i = 1; i < groups["card_point_stage_reward"].size(); ++i)
        if (auto row = groups["card_point_stage_reward"][i];
            row->index < groups["card_point_stage_reward"][i - 1]->index)
            check.Wrong(*row, row->index, "is below the stage before it");
    const Words prizes = {"monster_card_id", "monster_card_grade", "gem",
                          "card_point_1",    "card_point_2",       "card_point_3"};
    for (auto row : groups["monster_card_milage_reward"])
        if (!prizes.contains(row->val_2)) check.Wrong(*row, row->val_2, "is no reward of the mileage");

    if (size("synergy", 28))
        for (size_t i = 0; i < 28; ++i) {
            const auto& row = *groups["synergy"][i];
            static constexpr const char* weapons[] = {"sword", "bow", "dagger", "staff"};
            auto wanted = i < 16 ? std::string(weapons[i / 4]) : fmt::format("area_{}", (i - 16) / 2 + 2);
            if (row.val_1 != wanted) check.Wrong(row, row.val_1, "must be " + wanted + ": code counts these rows");
            if (i >= 16)
                check.Text(row, row.val_3, row.val_3, 2);
            else if (row.val_4 != std::to_string(17 + i))
                check.Wrong(row, row.val_4, fmt::format("must be {}, the ability that it wakes", 17 + i));
            if (i < 10) check.Text(row, row.val_1, fmt::format("synergy_name_{}", i + 1));
            if (i < 10) check.Text(row, row.val_1, fmt::format("synergy_desc_{}", i + 1));
        }
}

void Mates(Checks& check) {
    const auto& spec = check.spec;
    using Mate = MateSpecData;
    check.Numbered(spec.spec_mate);
    check.Rows<&Mate::region>(
        spec.spec_mate, [](auto& row) { return row.region == (row.id - 1) / 5 + 1; },
        "must be 1 for mates 1 to 5, 2 up to 10, 3 up to 15");
    for (const auto& row : spec.spec_mate) {
        check.Text(row, row.id, fmt::format("mate_name_{}", row.id));
        check.Text(row, row.id, fmt::format("mate_story_desc_{}", row.id));
    }

    using Ability = MateAbilitySpecData;
    check.Numbered(spec.spec_mate_ability);
    check.Rows<&Ability::grade>(
        spec.spec_mate_ability,
        [](auto& row) { return row.mate_id == (row.id - 1) / 5 + 1 && row.grade == (row.id - 1) % 5 + 1; },
        "is out of place: five rows a mate, grades 1 to 5");
    check.Cells<&Ability::stats_1>(spec.spec_mate_ability, IfAny(Between(1000, 1013)), "must be 1000 to 1013, or 0");
    // The first row of a mate tells its trigger, too, and some tell numbers of the row that follows.
    const std::map<int, int> moreValues = {{21, 4}, {31, 3}, {41, 3}, {46, 2}, {56, 3}, {71, 3}};
    for (const auto& row : spec.spec_mate_ability) {
        int values = row.grade == 1 && row.condition != 2 ? 2 : 1;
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
    const std::map<std::string_view, const Words&> elements = {
        {"DARKNESS", ofEnemies}, {"THUNDER", ofEnemies}, {"FLAME", ofEnemies},    {"ENERGY", ofEnemies},
        {"VISION", ofEnemies},   {"WINDY", ofEnemies},   {"LIGHTNESS", ofPlaces}, {"ACID", ofPlaces},
        {"VOIDNESS", ofPlaces},  {"EARTH", ofPlaces}};
    for (const auto& row : spec.spec_mate_element) {
        auto element = elements.find(row.element_type);
        if (element == elements.end())
            check.Wrong(row, row.element_type, "is no element");
        else if (!element->second.contains(row.target_type))
            check.Wrong(row, row.target_type, "is nothing that this element can strike");
        check.Text(row, row.id, fmt::format("mate_element_name_{}", row.id));
        check.Text(row, row.id, fmt::format("mate_element_desc_{}", row.id), 5);
    }
    if (!spec.spec_mate_element.empty() && spec.spec_mate_element.size() != elements.size())
        check.Missing("spec_mate_element: ten elements are needed");

    using Level = MateTaskLevelSpecData;
    const auto& levels = spec.spec_mate_task_level;
    check.Neighbours<&Level::min_stage>(
        levels, [](auto& last, auto& row) { return last.min_stage < row.min_stage; }, "is not above the row before it");
    check.Rows<&Level::grade_1>(
        levels, [](auto& row) { return row.grade_1 + row.grade_2 + row.grade_3 + row.grade_4 + row.grade_5 > 0; },
        "and the other weights are all 0");
    if (!levels.empty() && levels[0].min_stage != 0)
        check.Wrong(levels[0], levels[0].min_stage, "must be 0: the first level is open from the start");

    using Task = MateTaskSpecData;
    const auto& tasks = spec.spec_mate_task_item;
    check.Unique<&Task::id>(tasks);
    check.Cells<&Task::task_grade>(tasks, Between(1, 5), "must be 1 to 5");
    check.Cells<&Task::reward_type>(tasks, Among({"cage", "gem", "random_mate", "equipment"}),
                                    "must be cage, gem, random_mate or equipment");
    check.Cells<&Task::duration, &Task::probability>(tasks, [](auto number) { return number > 0; }, "must be above 0");
    auto isBox = RowOf<&CageSpecData::id>(spec.spec_cage);
    auto isEquipment = RowOf<&EquipmentSpecData::id>(spec.spec_equipment);
    check.Rows<&Task::reward_id>(
        tasks, [&](auto& row) { return row.reward_type != "cage" || isBox(row.reward_id); }, "is no mate box");
    check.Rows<&Task::reward_id>(
        tasks, [&](auto& row) { return row.reward_type != "equipment" || isEquipment(row.reward_id); },
        "is no equipment");
    check.Cells<&Task::area_image_id>(tasks, Between(1, 7), "must be 1 to 7, a land");
    for (const auto& row : tasks) check.Text(row, row.id, fmt::format("mate_task_item_name_{}", row.id));
    for (const auto& [grade, rows] : GroupsOf(tasks, &Task::task_grade))
        if (rows.size() < 10)
            check.Wrong(*rows[0], rows[0]->task_grade, "needs 10 expeditions, or a busy player runs out of new ones");

    using Box = CageSpecData;
    check.Unique<&Box::id>(spec.spec_cage);
    check.Cells<&Box::id>(spec.spec_cage, AtLeast(1001), "must be above 1000: smaller numbers are item types");
    check.Cells<&Box::time>(spec.spec_cage, Between(0, 86399), "must be less than a day, for the clock shows no days");
    check.Cells<&Box::reward_count>(spec.spec_cage, AtLeast(1), "must be above 0");
    check.Cells<&Box::probability_id>(
        spec.spec_cage, RowOf<&CageProbabilitySpecData::probability_id>(spec.spec_cage_probability), "has no odds");
    check.Has<&Box::id>(spec.spec_cage, "spec_cage", std::vector{1201, 1202, 1203, 1299, 9999});
    for (const auto& row : spec.spec_cage) {
        check.Text(row, row.id, fmt::format("mate_box_name_{}", row.id));
        check.Text(row, row.id, fmt::format("mate_box_desc_{}", row.id));
    }
    using Odds = CageProbabilitySpecData;
    check.Cells<&Odds::grade>(spec.spec_cage_probability, Between(1, 6), "must be 1 to 6");
    for (const auto& [set, rows] : GroupsOf(spec.spec_cage_probability, &Odds::probability_id)) {
        int sum = 0;
        for (size_t i = 0; i < rows.size(); ++i) {
            sum += rows[i]->probability;
            if (i && rows[i]->grade <= rows[i - 1]->grade) check.Wrong(*rows[i], rows[i]->grade, "is out of order");
        }
        if (sum <= 0) check.Wrong(*rows[0], rows[0]->probability, "and the rest of the set are all 0");
    }
}

int OptionOf(const Checks& check, std::string_view key) {
    int value = 0;
    for (const auto& option : check.spec.spec_option)
        if (option.option_id == key) value = option.option_value;
    return value;
}

void Stages(Checks& check) {
    const auto& spec = check.spec;
    using Wave = WaveSpecData;
    check.Numbered(spec.spec_wave);
    check.Rows<&Wave::wave>(spec.spec_wave, [](auto& row) { return row.wave == row.id; }, "must be the same as the id");
    check.Cells<&Wave::hp, &Wave::atk>(spec.spec_wave, AtLeast(1), "must be above 0");
    check.Neighbours<&Wave::hp>(
        spec.spec_wave, [](auto& last, auto& row) { return last.hp <= row.hp; }, "is less than in the wave before");

    using Map = WaveRewardSpecData;
    const auto& map = spec.spec_wave_reward;
    check.Numbered(map);
    check.Neighbours<&Map::wave>(
        map, [](auto& last, auto& row) { return last.wave < row.wave; }, "is not above the row before it");
    check.Cells<&Map::wave>(
        map, [](int wave) { return wave % 5 == 0; }, "must be a multiple of 5: others have no boss");
    check.Cells<&Map::monster_id>(map, Between(1, 7), "must be 1 to 7");
    check.Cells<&Map::hp, &Map::atk>(map, AtLeast(1), "must be above 0");
    auto isBox = RowOf<&CageSpecData::id>(spec.spec_cage);
    check.Cells<&Map::reward_1, &Map::reward_2, &Map::reward_3, &Map::reward_4>(
        map,
        [&](int reward) { return reward > 1000 ? isBox(reward) : !NameOf(static_cast<eItemType>(reward)).empty(); },
        "is neither an item type nor a mate box");
    if (int size = OptionOf(check, "WORLD_MAP_SIZE"); !map.empty() && size && std::ssize(map) < size)
        check.Missing(fmt::format("spec_wave_reward: {} rows, but WORLD_MAP_SIZE is {}", map.size(), size));
    check.Has<&Map::reward_2>(map, "spec_wave_reward, reward_2 (the box that introduces mates)", std::vector{9999});
}

// What a mission asks for has been opened by those before it.
void MissionOrder(Checks& check) {
    const std::map<std::string_view, std::string_view> dungeons = {{"1", "GOLD_DUNGEON_UNLOCK_LEVEL"},
                                                                   {"2", "JEWEL_DUNGEON_UNLOCK_LEVEL"},
                                                                   {"4", "SCROLL_DUNGEON_UNLOCK_LEVEL"},
                                                                   {"6", "EQUIPMENT_DUNGEON_UNLOCK_LEVEL"}};
    std::set<std::string> firstPieces;
    for (const auto& option : Numbers("FIRST_EQ_DRAW_TARGET_ID_{}", 1, 5))
        for (const auto& piece : check.spec.spec_equipment)
            if (piece.id == OptionOf(check, option)) firstPieces.insert(std::to_string(piece.group));

    int stage = 1, level = 1;
    bool isReborn = false;
    for (const auto& row : check.spec.spec_mission) {
        std::string_view kind = row.object_key;
        kind.remove_prefix(std::min(kind.size(), std::string_view("mission_").size()));
        int goal = 0;
        ReadCell(row.object_param_1, goal);
        bool isOpen = true;
        if (kind == "reach_stage") stage = std::max(stage, goal);
        if (kind == "role_level") level = std::max(level, goal);
        if (kind == "reinforce") isOpen = row.id > 2;
        if (kind == "ability_level") isOpen = stage >= OptionOf(check, "FIRST_BOSS_OPEN_STAGE");
        if (kind == "equip_equipment")
            isOpen = stage > OptionOf(check, "MIN_STAGE_SHOP_OPEN") &&
                     (firstPieces.empty() || firstPieces.contains(row.object_param_1));
        if (auto dungeon = dungeons.find(row.object_param_1); kind == "complete_dungeon" && dungeon != dungeons.end())
            isOpen = level >= OptionOf(check, dungeon->second);
        if (kind == "gather_relics" || kind == "rush") isOpen = isReborn;
        if (kind == "returning_count") {
            isOpen = stage >= OptionOf(check, "MIN_STAGE_FOR_RETURINING");
            isReborn = true;
        }
        if (!isOpen) check.Wrong(row, row.object_key, "comes too early: no mission before it opens what it asks for");
    }
}

void Tutorial(Checks& check) {
    const auto& spec = check.spec;
    using Mission = MissionSpecData;
    check.Numbered(spec.spec_mission);
    check.Cells<&Mission::object_key>(
        spec.spec_mission,
        Among({"mission_reinforce", "mission_use_ability", "mission_role_level", "mission_equip_equipment",
               "mission_acheive_gold", "mission_rush", "mission_activate_auto_play", "mission_reach_stage",
               "mission_enemy_kill", "mission_complete_dungeon", "mission_ability_proficiency", "mission_swap_count",
               "mission_ability_level", "mission_returning_count", "mission_gather_relics"}),
        "is no kind of mission");
    check.Cells<&Mission::reward_key_1>(spec.spec_mission, Among({"gold", "gem", "equipment", "vipPoint"}),
                                        "must be gold, gem, equipment or vipPoint");
    check.Cells<&Mission::reward_param_1>(spec.spec_mission, isWhole, "is no whole number");
    const Words trained = {"attack_damage", "ability_damage", "hp", "hp_recover_rate", "defense"};
    const Words dungeons = {"1", "2", "4", "6"};
    for (const auto& row : spec.spec_mission) {
        bool hasNoGoal = row.object_key == "mission_activate_auto_play";
        if (!hasNoGoal && !isWhole(row.object_param_1)) check.Wrong(row, row.object_param_1, "is no whole number");
        if (row.object_key == "mission_reinforce" && !trained.contains(row.object_param_2))
            check.Wrong(row, row.object_param_2, "cannot be trained");
        if (row.object_key == "mission_complete_dungeon" && !dungeons.contains(row.object_param_1))
            check.Wrong(row, row.object_param_1, "must be 1, 2, 4 or 6");
        check.Text(row, row.object_key, row.object_key, 3);
    }
    MissionOrder(check);

    using Line = DialogueSpecData;
    check.Unique<&Line::id>(spec.spec_dialogue);
    const Words talkers = {"fox",    "master", "boss_1", "boss_2", "boss_3", "boss_4",      "boss_5",
                           "boss_6", "boss_7", "boss_8", "boss_9", "sfx",    "elemental_1", "elemental_1_lock"};
    check.Cells<&Line::talker>(spec.spec_dialogue, IfAny(Among(talkers)), "is nobody who can talk");
    auto isPlace = IfAny([](std::string_view text) {
        auto comma = text.find(',');
        return comma != text.npos && isNumber(text.substr(0, comma)) && isNumber(text.substr(comma + 1));
    });
    check.Cells<&Line::left_image_pos, &Line::right_image_pos>(spec.spec_dialogue, isPlace,
                                                               "is no place like \"-25,93\"");
    std::vector<int> dialogues = {14, 16, 52, 53, 54, 55};
    for (auto [first, last] : {std::pair{1, 11}, {18, 39}})
        for (int number = first; number <= last; ++number)
            if (number != 17) dialogues.push_back(number);
    check.Has<&Line::group>(spec.spec_dialogue, "spec_dialogue, group", dialogues);
    for (const auto& row : spec.spec_dialogue) {
        check.Text(row, row.content_key, row.content_key);
        if (!row.talker.empty() && row.talker != "sfx") check.Text(row, row.talker, row.talker);
    }

    using Trigger = TriggerSpecData;
    check.Cells<&Trigger::action>(spec.spec_trigger, Among({"show_speech_balloon_role", "start_dialogue"}),
                                  "must be show_speech_balloon_role or start_dialogue");
    check.Cells<&Trigger::condition>(
        spec.spec_trigger,
        Among({"unlock_shop", "dialogue_end", "unlock_monster_card", "gather_same_grade_equpiment",
               "first_currency_acquisition", "returning_count", "first_enter_stage", "first_encounter_boss",
               "wave_fail_count", "middle_boss_kill_count", "first_equip_item", "role_level", "unlock_mate",
               "first_get_title", "mission_complete", "first_equipment_acquisition", "weapon_proficiency_level",
               "unlock_clover"}),
        "is no condition");
    const Words counted = {"returning_count",        "first_enter_stage", "wave_fail_count",
                           "middle_boss_kill_count", "first_equip_item",  "role_level",
                           "mission_complete",       "dialogue_end",      "first_equipment_acquisition"};
    check.Rows<&Trigger::condition_param_1>(
        spec.spec_trigger,
        [&](auto& row) { return !counted.contains(row.condition) || isWhole(row.condition_param_1); },
        "is no whole number");
    check.Rows<&Trigger::condition_param_1>(
        spec.spec_trigger,
        [&](auto& row) {
            int stage = 0;
            ReadCell(row.condition_param_1, stage);
            return row.condition != "first_enter_stage" || stage % 5 == 0 ||
                   stage < OptionOf(check, "FIRST_BOSS_OPEN_STAGE");
        },
        "may be leapt over: after a boss the hero can go on at the next multiple of 5");

    // Code starts a few dialogues by itself.
    std::set<std::string> groups, started = {"1", "2", "3", "4", "5", "24", "29", "52"};
    for (const auto& row : spec.spec_trigger) started.insert(row.action_param_1);
    for (const auto& line : spec.spec_dialogue) {
        bool isFirst = groups.insert(std::to_string(line.group)).second;
        if (isFirst && !spec.spec_trigger.empty() && !started.contains(std::to_string(line.group)))
            check.Wrong(line, line.group, "is a dialogue that nothing starts");
        if (isFirst && Between(6, 8)(line.group) && line.focus_element_id.empty())
            check.Wrong(line, line.focus_element_id, "may not be empty: dialogues 6 to 8 wait until it is pressed");
    }
    for (const auto& row : spec.spec_trigger) {
        if (row.action == "start_dialogue") {
            if (!groups.empty() && !groups.contains(row.action_param_1))
                check.Wrong(row, row.action_param_1, "is no dialogue");
            if (!row.action_param_2.empty() && row.action_param_2 != "update_lock")
                check.Wrong(row, row.action_param_2, "must be update_lock or empty");
        } else {
            check.Text(row, row.action_param_1, row.action_param_1);
            if (!isNumber(row.action_param_2)) check.Wrong(row, row.action_param_2, "must be a number of seconds");
        }
    }
}

const Words countedTasks = {"reinforce_count",
                            "enemy_kill_count",
                            "boss_kill_count",
                            "returning_count",
                            "dungeon_enter_count",
                            "rush_count",
                            "equipment_acquisition_count",
                            "purification_count"};

void Tasks(Checks& check) {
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
    for (const auto& [group, rows] : GroupsOf(tasks, &Task::group)) {
        std::string_view milestone = group == 1 ? "daily_task_complete_count" : "weekly_task_complete_count";
        int last = 0, milestones = 0;
        for (auto row : rows) {
            if (row->task_type == milestone) {
                ++milestones;
                if (row->target <= last) check.Wrong(*row, row->target, "is not above the milestone before it");
                last = row->target;
            } else if (!countedTasks.contains(row->task_type) && row->task_type != "daily_task_complete_count") {
                check.Wrong(*row, row->task_type, "is nothing that is counted");
            }
            check.Text(*row, row->task_type, row->task_type, 1);
        }
        if (milestones != 3) check.Wrong(*rows[0], rows[0]->group, fmt::format("needs three rows of {}", milestone));
    }
}

// What the product dispatcher can pay out, by key_name.
const std::set<std::string, std::less<>>& PaidProducts() {
    static const auto keys = [] {
        std::set<std::string, std::less<>> keys = {"gem1ad",
                                                   "google_only_package_gem_1",
                                                   "google_only_package_gem_2",
                                                   "eqDrawAd",
                                                   "eqGradeA_All",
                                                   "eqGradeA_Armor",
                                                   "levelPack",
                                                   "levelPack2",
                                                   "special_pack_vip_12_new",
                                                   "special_pack_vip_13",
                                                   "special_pack_vip_14",
                                                   "google_only_package_eq",
                                                   "google_only_package_mate",
                                                   "season_pass",
                                                   "package_card_point"};
        struct Family {
            const char* name;
            int first, last;
        };
        for (auto [name, first, last] : {Family{"gem{}", 2, 6},
                                         {"gold{}", 1, 3},
                                         {"eqScroll{}", 1, 3},
                                         {"abilityStone{}", 1, 3},
                                         {"relicStone{}", 1, 3},
                                         {"cardPoint{}", 1, 3},
                                         {"cage{}", 1, 3},
                                         {"eqDraw{}", 1, 3},
                                         {"special_package_{}", 1, 18},
                                         {"package_step_up_{}", 1, 5},
                                         {"package_grow_up_{}", 1, 3},
                                         {"package_daily_card_point_{}", 1, 3}})
            for (const auto& key : Numbers(name, first, last)) keys.insert(key);
        return keys;
    }();
    return keys;
}

void Shop(Checks& check) {
    using Product = ShopSpecData;
    const auto& spec = check.spec;
    const auto& shop = spec.spec_shop;
    check.Unique<&Product::id>(shop);
    check.Rows<&Product::pid>(shop, [](auto& row) { return !row.pid.empty(); }, "may not be empty");
    check.Unique<&Product::pid>(shop);
    check.Cells<&Product::price_type>(shop, Among({"iap", "gem", "gold", "ad"}), "must be iap, gem, gold or ad");
    check.Cells<&Product::kr>(
        shop,
        [](std::string_view tag) { return tag.find("vip") == tag.npos || (tag.size() > 4 && isWhole(tag.substr(4))); },
        "must be like vip_50");
    check.Cells<&Product::start_date, &Product::end_date>(shop, IfAny(IsDate), dateForm);
    check.Cells<&Product::ad_timer>(shop, Between(0, 86399), "must be less than a day, for the clock shows no days");

    auto isBox = RowOf<&CageSpecData::id>(spec.spec_cage);
    const std::pair<std::string Product::*, int Product::*> items[] = {{&Product::item_1, &Product::item_cnt_1},
                                                                       {&Product::item_2, &Product::item_cnt_2},
                                                                       {&Product::item_3, &Product::item_cnt_3},
                                                                       {&Product::item_4, &Product::item_cnt_4},
                                                                       {&Product::item_5, &Product::item_cnt_5}};
    for (const auto& row : shop) {
        bool countsStagesOrSeconds = row.item_1 == "stage" || row.key_name.starts_with("package_grow_up_");
        int boxes = 0, others = 0;
        for (auto [item, count] : items) {
            const auto& word = row.*item;
            if (!word.empty()) ++(word.starts_with("mateCage") ? boxes : others);
            if (word.empty() != (row.*count == 0) && !countsStagesOrSeconds)
                check.Wrong(row, row.*count, "does not fit its item: both or neither");
            if (auto at = word.find("mateCage"); at != word.npos) {
                int box = 0;
                if (ReadCell(std::string_view(word).substr(at + 8), box) || !isBox(box))
                    check.Wrong(row, word, "is no mate box");
            } else if (!word.empty() && !IsReward(word) && word != "stage" && !word.starts_with("selectable_") &&
                       !word.starts_with("card_daily_pack_time_")) {
                check.Wrong(row, word, "is no reward");
            }
        }
        if (boxes && others)
            check.Wrong(row, row.item_1, "is sold with other things: a package holds only boxes or none");
        if (!row.key_name.empty()) check.Text(row, row.key_name, row.key_name);
        if (row.reward < 0 || row.product_type == "timePack") check.Text(row, row.key_name, row.key_name + "_Title");
        if (!row.price_per_local_type.empty()) check.Text(row, row.price_per_local_type, row.price_per_local_type, 1);
    }

    // The event pass and the events' own shops pay by themselves.
    std::set<int> paidByScreens = {80};
    for (const auto& row : spec.spec_biweekly_event_shop) paidByScreens.insert(row.shop_id);
    check.Rows<&Product::key_name>(
        shop,
        [&](auto& row) {
            return !paidByScreens.contains(row.id) || (row.reward >= 0 && !PaidProducts().contains(row.key_name));
        },
        "would be paid twice: its screen pays it, and the shop does too");

    struct Fixed {
        int id;
        std::string name;
    };

    std::vector<Fixed> fixed;
    for (int i = 1; i <= 5; ++i) fixed.push_back({59 + i, fmt::format("package_step_up_{}", i)});
    for (int i = 1; i <= 3; ++i) fixed.push_back({64 + i, fmt::format("package_daily_card_point_{}", i)});
    for (const auto& [id, name] : fixed)
        check.Rows<&Product::key_name>(
            shop, [&](auto& row) { return (row.id == id) == (row.key_name == name); },
            fmt::format("is out of place: {} has the id {}", name, id));
    check.Has<&Product::id>(shop, "spec_shop, id", std::vector{33, 60, 61, 62, 63, 64, 65, 66, 67, 80});
    check.Rows<&Product::item_1>(
        shop, [](auto& row) { return row.id != 80 || row.item_1 == "biweeklyEventPass"; },
        "must be biweeklyEventPass: the pass of the event is nothing else than its items");
    std::vector<std::string> products = {"eqDraw1",
                                         "eqDraw2",
                                         "eqDraw3",
                                         "season_pass",
                                         "special_pack_vip_4",
                                         "special_pack_vip_6",
                                         "special_pack_vip_8",
                                         "special_pack_vip_10",
                                         "special_pack_vip_11",
                                         "special_pack_vip_12_new",
                                         "special_pack_vip_13",
                                         "special_pack_vip_14",
                                         "special_pack_season_pass",
                                         "special_pack_eq_1",
                                         "special_pack_eq_2",
                                         "special_pack_mate_1",
                                         "special_pack_mate_2",
                                         "google_only_package_eq",
                                         "google_only_package_mate"};
    std::ranges::move(Numbers("special_pack_gem_{}", 1, 7), std::back_inserter(products));
    check.Has<&Product::pid>(shop, "spec_shop, pid", products);
    if (auto offers = std::ranges::count_if(shop, [](auto& row) { return row.live && row.product_type == "timePack"; });
        !shop.empty() && offers < 3)
        check.Missing(fmt::format("spec_shop: {} live timePack products, three are needed", offers));
}

// A reward and its count as season pass and VIP rows write them: the count may be an id.
bool IsPassReward(const Checks& check, const std::string& word, int count) {
    if (word.starts_with("mateCage")) {
        int box = 0;
        return !ReadCell(std::string_view(word).substr(8), box) && RowOf<&CageSpecData::id>(check.spec.spec_cage)(box);
    }
    switch (Utils::GetStringToItemType(word)) {
        case eItemType::None:
        case eItemType::Cage:
            return false;
        case eItemType::Skin:
            return RowOf<&SkinSpecData::id>(check.spec.spec_skin)(count);
        case eItemType::Eq:
            return (count % 1000 == 0 && Between(1000, 5000)(count)) ||
                   RowOf<&EquipmentSpecData::id>(check.spec.spec_equipment)(count);
        default:
            return count > 0;
    }
}

void VipAndSeasons(Checks& check) {
    const auto& spec = check.spec;
    using Vip = VipSpecData;
    constexpr auto noReward = "is no reward with this count";
    check.Numbered(spec.spec_vip);
    check.Cells<&Vip::condition_1>(spec.spec_vip, AtLeast(1), "must be above 0");
    check.Cells<&Vip::stat_1, &Vip::stat_2, &Vip::stat_3>(
        spec.spec_vip, IfAny([](std::string_view key) { return IsStat(key) || key == "desc_preview_ad"; }),
        "is no stat");
    for (const auto& row : spec.spec_vip) {
        if (!IsPassReward(check, row.reward_1, row.reward_1_cnt)) check.Wrong(row, row.reward_1, noReward);
        if (!IsPassReward(check, row.reward_2, row.reward_2_cnt)) check.Wrong(row, row.reward_2, noReward);
        if (!IsPassReward(check, row.reward_3, row.reward_3_cnt)) check.Wrong(row, row.reward_3, noReward);
        for (auto [stat, value] : {std::pair{&Vip::stat_1, &Vip::stat_value_1},
                                   {&Vip::stat_2, &Vip::stat_value_2},
                                   {&Vip::stat_3, &Vip::stat_value_3}}) {
            if ((row.*stat).empty() != (row.*value == -999))
                check.Wrong(row, row.*value, "must be -999 where there is no benefit, and only there");
            bool isAttack = row.*stat == "attack_damage" || row.*stat == "attack_damage_per";
            if (!(row.*stat).empty()) check.Text(row, row.*stat, "vip_" + row.*stat + (isAttack ? "_vip" : ""), 1);
        }
    }
    if (!spec.spec_vip.empty() && spec.spec_vip.size() != 20)
        check.Missing(fmt::format("spec_vip: {} of 20 levels", spec.spec_vip.size()));
    if (!spec.spec_vip.empty() && std::ranges::none_of(spec.spec_vip, [](auto& row) {
            return row.stat_1 == "ad_remove" || row.stat_2 == "ad_remove" || row.stat_3 == "ad_remove";
        }))
        check.Missing("spec_vip: no level gives ad_remove, so no advertisement ever pays");

    using Step = SeasonPassSpecData;
    for (const auto& [season, steps] : GroupsOf(spec.spec_season_pass, &Step::sorting)) {
        if (steps.size() != 34)
            check.Wrong(*steps[0], steps[0]->sorting, fmt::format("has {} steps instead of 34", steps.size()));
        for (size_t i = 1; i < steps.size(); ++i)
            if (steps[i]->condition <= steps[i - 1]->condition)
                check.Wrong(*steps[i], steps[i]->condition, "is not above the step before it");
        for (auto step : steps) {
            if (!IsPassReward(check, step->free_reward, step->free_reward_cnt))
                check.Wrong(*step, step->free_reward, noReward);
            if (!IsPassReward(check, step->payed_reward, step->payed_reward_cnt))
                check.Wrong(*step, step->payed_reward, noReward);
        }
    }

    using Day = DailyRewardSpecData;
    check.Numbered(spec.spec_daily_reward);
    check.Cells<&Day::item_1>(spec.spec_daily_reward, IsReward, "is no reward");
    if (!spec.spec_daily_reward.empty() && spec.spec_daily_reward.size() != 7)
        check.Missing(fmt::format("spec_daily_reward: {} of 7 days", spec.spec_daily_reward.size()));

    using Note = NoteSpecData;
    check.Unique<&Note::id>(spec.spec_note);
    check.Cells<&Note::en_title, &Note::en_desc>(
        spec.spec_note, [](auto& text) { return !text.empty(); }, "may not be empty");
}

void SeasonEvent(Checks& check) {
    const auto& spec = check.spec;
    using Event = SeasonEventSpecData;
    check.Numbered(spec.spec_season_event);
    check.Cells<&Event::start_date, &Event::end_date>(spec.spec_season_event, IsDate, dateForm);
    check.Rows<&Event::end_date>(
        spec.spec_season_event, [](auto& row) { return row.start_date < row.end_date; }, "is before the start");
    auto isEvent = RowOf<&Event::id>(spec.spec_season_event);
    check.Cells<&SeasonEventTaskSpecData::event_id>(spec.spec_season_event_task, isEvent, "is no event");
    check.Cells<&SeasonEventExchangeSpecData::event_id>(spec.spec_season_event_exchange, isEvent, "is no event");
    check.Cells<&SeasonEventBoardSpecData::event_id>(spec.spec_season_event_board, isEvent, "is no event");

    using Task = SeasonEventTaskSpecData;
    check.Unique<&Task::id>(spec.spec_season_event_task);
    check.Cells<&Task::task_type>(spec.spec_season_event_task, Among(countedTasks), "is nothing that is counted");
    for (const auto& row : spec.spec_season_event_task) check.Text(row, row.task_type, row.task_type, 1);
    check.Cells<&Task::reward_type>(
        spec.spec_season_event_task,
        Among({"gold", "gem", "relic_stone", "ability_stone", "vipPoint", "cage", "equipment", "event_dice"}),
        "is no reward of an event's task");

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
    if (board.empty()) return;
    int size = static_cast<int>(board.size());
    if (size != 16) check.Missing(fmt::format("spec_season_event_board: {} of 16 cells", size));
    for (const auto& cell : board) {
        int at = cell.id - 1, steps = 0;
        for (; steps <= size; ++steps) {
            const auto& here = board[((at % size) + size) % size];
            if (here.reward_type == "FORWARD")
                at += here.reward_count;
            else if (here.reward_type == "BACK")
                at -= here.reward_count;
            else
                break;
        }
        if (steps > size) check.Wrong(cell, cell.reward_type, "leads round in a circle for ever");
    }
}

void BiweeklyEvents(Checks& check) {
    const auto& spec = check.spec;
    using Event = BiweeklyEventSpecData;
    const auto& events = spec.spec_biweekly_event;
    check.Unique<&Event::id>(events);
    check.Cells<&Event::event_id>(events, Between(1, 2), "must be 1 (equipment) or 2 (mates)");
    check.Cells<&Event::event_start, &Event::event_end>(events, IsDate, dateForm);
    check.Rows<&Event::event_end>(
        events, [](auto& row) { return row.event_start < row.event_end; }, "is before the start");
    check.Neighbours<&Event::event_start>(
        events, [](auto& last, auto& row) { return last.event_end <= row.event_start; },
        "is before the end of the event above");

    using Prize = BiweeklyEventMinigameSpecdata;
    const auto& prizes = spec.spec_biweekly_event_minigame;
    const Words ofEquipment = {"pick_ss_eq", "equipmentS"}, ofMates = {"pick_ss_mate", "mateS"};
    const Words drawn = {"randomCageG", "randomMonsterCardC3", "randomMonsterCardC2", "randomMateA"};
    check.Unique<&Prize::event_id, &Prize::reward_tier, &Prize::reward_id>(prizes);
    check.Cells<&Prize::probability>(prizes, [](float weight) { return weight > 0; }, "must be above 0");
    for (const auto& row : prizes) {
        bool isOther = (row.event_id == 1 ? ofMates : ofEquipment).contains(row.reward_type);
        bool isKnown = ofEquipment.contains(row.reward_type) || ofMates.contains(row.reward_type) ||
                       drawn.contains(row.reward_type) || IsReward(row.reward_type);
        if (isOther || !isKnown) check.Wrong(row, row.reward_type, "is no prize of this event");
    }
    std::map<std::pair<int, int>, int> tiers;
    for (const auto& row : prizes) ++tiers[{row.event_id, row.reward_tier}];
    if (!prizes.empty())
        for (int event : {1, 2})
            for (auto [tier, least] : {std::pair{1, 1}, {2, 4}, {3, 1}})
                if (tiers[{event, tier}] < least)
                    check.Missing(fmt::format("spec_biweekly_event_minigame: event {} needs {} prizes of tier {}",
                                              event, least, tier));

    // Days, steps and offers are counted by their place within the event.
    auto counted = [&](const auto& table, auto eventId) {
        for (const auto& [event, rows] : GroupsOf(table, eventId))
            for (size_t i = 0; i < rows.size(); ++i)
                if (rows[i]->id != static_cast<int>(i) + 1)
                    check.Wrong(*rows[i], rows[i]->id, fmt::format("must be {}, its place in the event", i + 1));
    };
    counted(spec.spec_biweekly_daily_reward, &BiweeklyEventDailyRewardSpecData::event_id);
    counted(spec.spec_biweekly_event_pass, &BiweeklyEventPassSpecData::event_id);
    counted(spec.spec_biweekly_event_shop, &BiweeklyEventShopSpecData::event_id);
    using Pass = BiweeklyEventPassSpecData;
    check.Cells<&Pass::free_reward_type, &Pass::payed_reward_type>(spec.spec_biweekly_event_pass, IsReward,
                                                                   "is no reward");
    check.Cells<&BiweeklyEventDailyRewardSpecData::reward_type>(spec.spec_biweekly_daily_reward, IsReward,
                                                                "is no reward");
    check.Cells<&BiweeklyEventShopSpecData::shop_id>(spec.spec_biweekly_event_shop,
                                                     RowOf<&ShopSpecData::id>(spec.spec_shop), "is no product");

    using Theme = BiweeklyEventLocalizeSpecData;
    check.Unique<&Theme::key_id>(spec.spec_biweekly_event_localize);
    check.Has<&Theme::key_id>(spec.spec_biweekly_event_localize, "spec_biweekly_event_localize",
                              std::vector<std::string>{"reward_title", "alert_chest_need_point",
                                                       "pass_chest_description", "billboard_alert_need_currency",
                                                       "dialog_board_info_description", "currency_name", "point_name"});
    for (const auto& row : spec.spec_biweekly_event_localize) {
        check.Text(row, row.key_stone, row.key_stone, 3);
        check.Text(row, row.key_firefly, row.key_firefly, 3);
    }
}
}

void CheckOptions(Checks& check);
void CheckTexts(Checks& check);

void CheckRules(Content& content) {
    Checks check(content);
    check.Texts();
    Equipment(check);
    Growth(check);
    SkinsTitlesAndClover(check);
    MonsterCards(check);
    Mates(check);
    Stages(check);
    Tutorial(check);
    Tasks(check);
    Shop(check);
    VipAndSeasons(check);
    SeasonEvent(check);
    BiweeklyEvents(check);
    CheckOptions(check);
    CheckTexts(check);
}
}
