// What the game relies on in the tables of skins, titles and the clover.
#include "../rules.h"

namespace Orvane {
namespace {
// Titles know more than stats: bonuses by weapon class, by proficiency, and for single abilities.
bool IsTitleBonus(std::string_view key) {
    // Built on the first call and kept for later ones. std::less<> lets contains() take a
    // string_view without making a string of it first.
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
        // These keys join the same set, so single abilities need no case of their own below.
        for (const auto& key : Numbers("critical_damage_per_ability_{}", 17, 32)) keys.insert(key);
        return keys;
    }();
    return IsStat(key) || keys.contains(key);
}
}

void CheckSkinsTitlesAndClover(Checks& check) {
    const auto& spec = check.spec;
    using Skin = SkinSpecData;
    check.Numbered(spec.spec_skin);
    auto isSkinStat = IfAny([](std::string_view key) { return IsStat(key) || key.starts_with("ability_"); });
    check.Cells<&Skin::stat_key_1, &Skin::stat_key_2, &Skin::stat_key_3>(spec.spec_skin, isSkinStat, "is no stat");
    check.Cells<&Skin::weapon_type>(spec.spec_skin, Between(1, 4), "must be 1 to 4");
    check.Cells<&Skin::type>(spec.spec_skin, Between(1, 3), "must be 1 to 3");
    check.Cells<&Skin::price_type>(spec.spec_skin, Among({"gold", "gem"}), "must be gold or gem");
    // The pair has to be unique, not each half: set 4 may come up with types 1, 2 and 3, but not
    // twice with type 2.
    check.Unique<&Skin::set_id, &Skin::type>(spec.spec_skin);
    check.Cells<&Skin::stat_3_set_id>(spec.spec_skin, IfAny(RowOf<&Skin::set_id>(spec.spec_skin)), "is no set");
    for (const auto& row : spec.spec_skin) {
        check.Text(row, row.key, row.key);
        // An empty cell is passed over, or the bare "skin_" would be looked up as a text.
        for (auto stat : {&Skin::stat_key_1, &Skin::stat_key_2, &Skin::stat_key_3})
            if (!(row.*stat).empty()) check.Text(row, row.*stat, "skin_" + row.*stat, 1);
    }

    using Title = TitleSpecData;
    check.Unique<&Title::id>(spec.spec_title);
    // With the ranges below this leaves room for 4 * 15 = 60 titles at most.
    check.Unique<&Title::weapon_class, &Title::dungeon_level>(spec.spec_title);
    check.Cells<&Title::weapon_class>(spec.spec_title, Between(1, 4), "must be 1 to 4");
    check.Cells<&Title::dungeon_level>(spec.spec_title, Between(1, 15), "must be 1 to 15");
    check.Cells<&Title::stat_key_1>(spec.spec_title, IfAny(IsTitleBonus), "is nothing that a title can give");
    check.Cells<&Title::stat_value_1>(spec.spec_title, IfAny(IsNumber), "is no number");
    for (const auto& row : spec.spec_title) {
        check.Text(row, row.key, row.key);
        if (!row.stat_key_1.empty()) check.Text(row, row.stat_key_1, "stat_" + row.stat_key_1, 1);
    }

    using Clover = CloverSpecData;
    check.Cells<&Clover::slot>(spec.spec_clover, Between(1, 5), "must be 1 to 5");
    check.Cells<&Clover::stat_key>(spec.spec_clover, IsStat, "is no stat");
    // Comparing the two answers checks both directions at once: game_speed in slot 2 fails, and so
    // does another stat in slot 5.
    check.Rows<&Clover::stat_key>(
        spec.spec_clover, [](auto& row) { return (row.stat_key == "game_speed") == (row.slot == 5); },
        "is wrong here: the game's speed belongs to slot 5 and nothing else does");
    for (const auto& [slot, levels] : GroupsOf(spec.spec_clover, &Clover::slot))
        for (size_t i = 0; i < levels.size(); ++i) {
            const auto& row = *levels[i];
            // A level is judged by its place in its slot's group. Levels 1, 2, 4 report the 4,
            // which must be 3, and a level that comes twice is reported as well.
            if (row.lv != static_cast<int>(i) + 1)
                check.Wrong(row, row.lv, fmt::format("must be {}: no level may be left out", i + 1));
            // True means wrong here. The first level must need 0, each later one more than the
            // level before it: 0, 10, 10 reports the third, since equal is not enough.
            if (i ? row.need_exp <= levels[i - 1]->need_exp : row.need_exp != 0)
                check.Wrong(row, row.need_exp, "must start at 0 and rise");
            check.Text(row, row.stat_key, "clover_stat_" + row.stat_key, 1);
        }
    // The loop above sees only slots that have rows, so a slot left out altogether is caught here.
    check.Has<&Clover::slot>(spec.spec_clover, "spec_clover, slot", std::vector{1, 2, 3, 4, 5});
}
}
