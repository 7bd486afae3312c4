// What the game relies on in the tables of the missions and the tutorial.
#include "../rules.h"
#include "core/texts.h"
#include "data/tables/dialogues.h"
#include "missions/mission_kinds.h"

namespace Orvane {
namespace {
// The highest stage or level that the missions up to this one have asked for.
int ReachedBy(const Checks& check, int mission, std::string_view kind) {
    // Without a mission of this kind so far, stage or level 1 counts as reached.
    int most = 1;
    for (const auto& row : check.spec.spec_mission) {
        int goal = 0;
        ReadCell(row.object_param_1, goal);
        // Goes by id, not by place in the table, and counts the mission itself. The kind is the
        // full key, with its "mission_" in front.
        if (row.id <= mission && row.object_key == kind) most = std::max(most, goal);
    }
    return most;
}

// What a mission asks for has been opened by those before it.
void MissionOrder(Checks& check) {
    // From a mission's object_param_1 to the option with the level that opens that dungeon.
    // CheckTutorial accepts the same four numbers, and the two lists have to change together: a
    // number missing here counts as open.
    const std::map<std::string_view, std::string_view> dungeons = {{"1", "GOLD_DUNGEON_UNLOCK_LEVEL"},
                                                                   {"2", "JEWEL_DUNGEON_UNLOCK_LEVEL"},
                                                                   {"4", "SCROLL_DUNGEON_UNLOCK_LEVEL"},
                                                                   {"6", "EQUIPMENT_DUNGEON_UNLOCK_LEVEL"}};
    // Equipment groups, kept as text because they are compared with the cells of missions. It
    // starts with the groups of the pieces that the draw options name and grows with the rewards
    // below.
    std::set<std::string> paidPieces;
    for (const auto& option : Numbers("FIRST_EQ_DRAW_TARGET_ID_{}", 1, 5))
        for (const auto& piece : check.spec.spec_equipment)
            if (piece.id == OptionOf(check, option)) paidPieces.insert(std::to_string(piece.group));

    // This and paidPieces carry over from row to row, so for them the order of the table decides
    // what came before.
    bool isReborn = false;
    for (const auto& row : check.spec.spec_mission) {
        std::string_view kind = row.object_key;
        // Cuts off as many characters as "mission_" has, so "mission_rush" becomes "rush". The min
        // is needed because remove_prefix may not cut more than there is.
        kind.remove_prefix(std::min(kind.size(), std::string_view("mission_").size()));
        int stage = ReachedBy(check, row.id, "mission_reach_stage");
        int level = ReachedBy(check, row.id, "mission_role_level");
        // Kinds that no line below names stay open from the start.
        bool isOpen = true;
        if (kind == "reinforce") isOpen = row.id > 2;
        if (kind == "ability_level") isOpen = stage >= OptionOf(check, "FIRST_BOSS_OPEN_STAGE");
        // More than the option is needed here, not just as much: with an option of 10, stage 10 is
        // too early and 11 is enough. If no paid piece is known yet, the piece itself is not
        // judged.
        if (kind == "equip_equipment")
            isOpen = stage > OptionOf(check, "MIN_STAGE_SHOP_OPEN") &&
                     (paidPieces.empty() || paidPieces.contains(row.object_param_1));
        // Other kinds use object_param_1 for other things, so a match counts only together with
        // the kind.
        if (auto dungeon = dungeons.find(row.object_param_1); kind == "complete_dungeon" && dungeon != dungeons.end())
            isOpen = level >= OptionOf(check, dungeon->second);
        if (kind == "gather_relics" || kind == "rush") isOpen = isReborn;
        if (kind == "returning_count") {
            isOpen = stage >= OptionOf(check, "MIN_STAGE_FOR_RETURINING");
            // Set even if this mission itself comes too early, so the relic and rush missions
            // after it are not reported for the same mistake.
            isReborn = true;
        }
        if (!isOpen) check.Wrong(row, row.object_key, "comes too early: no mission before it opens what it asks for");
        // Only after the check, since a reward comes with completing the mission and cannot open
        // the mission that pays it.
        if (row.reward_key_1 == "equipment") paidPieces.insert(row.reward_param_1);
    }
}

// What a dialogue speaks of is open by then. Where its opening starts the dialogue, as for mates, nothing can be wrong.
void DialogueOrder(Checks& check) {
    // One thing that a dialogue speaks of: the trigger condition that counts towards it and the
    // option with the number at which it opens.
    struct Opening {
        int dialogue;
        std::string_view reached, option;
        int delay = 0;  // of the opening, after what the option says
    };

    using namespace Dialogue;
    constexpr std::string_view stage = "first_enter_stage", level = "role_level", mission = "mission_complete";
    // A dialogue may stand here twice, like Mastery, and then has to satisfy both rows, so the
    // later opening decides. The 1 at Mail matches the shop rule in MissionOrder, where the stage
    // must be above the option.
    constexpr Opening openings[] = {
        {DailyGift, level, "DAILY_REWARD_UNLOCK_LEVEL"},
        {TimeAway, mission, "MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS", -1},  // that mission is the next one by then
        {Dungeons, level, "GOLD_DUNGEON_UNLOCK_LEVEL"},
        {SeasonPass, stage, "SEASONPASS_OPEN_STAGE"},
        {Mastery, level, "ROLE_TAP_UNLOCK_LV"},
        {Mastery, level, "ELITE_UNLOCK_LV_1"},
        {Costumes, level, "UNLOCK_COSTUME_LEVEL"},
        {Masters, stage, "UNLOCK_DUNGEON_MASTER_STAGE"},
        {MastersAgain, stage, "UNLOCK_DUNGEON_MASTER_STAGE"},
        {Mail, stage, "MIN_STAGE_SHOP_OPEN", 1},
        {SleepOnIt, stage, "MIN_STAGE_FOR_RETURINING"},
        {EquipmentDungeon, level, "EQUIPMENT_DUNGEON_UNLOCK_LEVEL"},
        {GemDungeon, level, "JEWEL_DUNGEON_UNLOCK_LEVEL"},
    };
    for (const auto& row : check.spec.spec_trigger) {
        for (const auto& [dialogue, reached, option, delay] : openings) {
            if (ToNumber(row.action_param_1) != dialogue) continue;
            // A trigger can be judged if it counts the same thing as the opening, or if it waits
            // for a mission, whose number can be turned into a stage or level.
            if (row.condition != reached && row.condition != mission) {
                check.Wrong(
                    row, row.condition,
                    fmt::format("says nothing of {}, which opens what dialogue {} speaks of", option, dialogue));
                // The parameter of another condition counts something else, so comparing it with
                // the option would mean nothing.
                continue;
            }

            int value = 0;
            ReadCell(row.condition_param_1, value);
            // Turns a mission into what it proves. If the trigger waits for mission 7 and the
            // opening goes by level, value becomes the highest level asked for by missions with
            // ids up to 7. An opening that goes by missions keeps the number as it is.
            if (row.condition != reached)
                value = ReachedBy(check, value, reached == stage ? "mission_reach_stage" : "mission_role_level");
            // With an option of 20 and a delay of -1, 19 is enough; with a delay of 1 it takes 21.
            if (value < OptionOf(check, option) + delay)
                check.Wrong(row, row.condition_param_1,
                            fmt::format("is too early: {} opens what dialogue {} speaks of", option, dialogue));
        }
    }
}
}

// Takes missions first, then dialogues, then triggers, each cell by cell before the order is
// judged. The last two loops compare dialogues and triggers with each other in both directions.
void CheckTutorial(Checks& check) {
    const auto& spec = check.spec;
    using Mission = MissionSpecData;
    check.Numbered(spec.spec_mission);
    check.Cells<&Mission::object_key>(spec.spec_mission, FindMissionKind, "is no kind of mission");
    check.Cells<&Mission::reward_key_1>(spec.spec_mission, Among({"gold", "gem", "equipment", "vipPoint"}),
                                        "must be gold, gem, equipment or vipPoint");
    check.Cells<&Mission::reward_param_1>(spec.spec_mission, IsWhole, "is no whole number");
    check.Rows<&Mission::reward_param_1>(
        spec.spec_mission,
        [&](auto& row) {
            // For equipment the two parameters name a piece only together, so they are checked as
            // a pair. Other rewards pass.
            return row.reward_key_1 != "equipment" ||
                   IsPiece(check, ToNumber(row.reward_param_1), ToNumber(row.reward_param_2));
        },
        noPiece);
    const Words trained = {"attack_damage", "ability_damage", "hp", "hp_recover_rate", "defense"};
    const Words dungeons = {"1", "2", "4", "6"};
    for (const auto& row : spec.spec_mission) {
        // This kind has nothing to count, so its object_param_1 may be anything.
        bool hasNoGoal = row.object_key == "mission_activate_auto_play";
        if (!hasNoGoal && !IsWhole(row.object_param_1)) check.Wrong(row, row.object_param_1, "is no whole number");
        if (row.object_key == "mission_reinforce" && !trained.contains(row.object_param_2))
            check.Wrong(row, row.object_param_2, "cannot be trained");
        if (row.object_key == "mission_complete_dungeon" && !dungeons.contains(row.object_param_1))
            check.Wrong(row, row.object_param_1, "must be 1, 2, 4 or 6");
        check.Text(row, row.object_key, row.object_key, 3);
    }
    MissionOrder(check);

    using namespace Dialogue;
    using Line = DialogueSpecData;
    check.Unique<&Line::id>(spec.spec_dialogue);
    const Words talkers = {"fox",    "master", "boss_1", "boss_2", "boss_3", "boss_4",      "boss_5",
                           "boss_6", "boss_7", "boss_8", "boss_9", "sfx",    "elemental_1", "elemental_1_lock"};
    check.Cells<&Line::talker>(spec.spec_dialogue, IfAny(Among(talkers)), "is nobody who can talk");
    auto isPlace = IfAny([](std::string_view text) {
        auto comma = text.find(',');
        // The npos test has to come first. Without a comma, comma + 1 would wrap round to 0, both
        // halves would be the whole text, and a plain "25" would pass as a place.
        return comma != text.npos && IsNumber(text.substr(0, comma)) && IsNumber(text.substr(comma + 1));
    });
    check.Cells<&Line::left_image_pos, &Line::right_image_pos>(spec.spec_dialogue, isPlace,
                                                               "is no place like \"-25,93\"");
    std::vector<int> dialogues = {Merge, Swap, PickUps, Cards, Clovers, FirstTitle};
    // Both ends are included, and the numbers between them count too, so a dialogue added inside a
    // range is asked for without being named here.
    for (auto [first, last] : {std::pair{Greeting, TimeAway}, {Dungeons, MastersAgain}})
        for (int number = first; number <= last; ++number) dialogues.push_back(number);
    check.Has<&Line::group>(spec.spec_dialogue, "spec_dialogue, group", dialogues);
    for (const auto& row : spec.spec_dialogue) {
        check.Text(row, row.content_key, row.content_key);
        // Sound effects and lines without a talker need no name to show.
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
    // The conditions whose first parameter has to be a whole number. Any other condition passes
    // the check below whatever its parameter holds.
    const Words counted = {"returning_count",        "first_enter_stage", "wave_fail_count",
                           "middle_boss_kill_count", "first_equip_item",  "role_level",
                           "mission_complete",       "dialogue_end",      "first_equipment_acquisition"};
    check.Rows<&Trigger::condition_param_1>(
        spec.spec_trigger,
        [&](auto& row) { return !counted.contains(row.condition) || IsWhole(row.condition_param_1); },
        "is no whole number");
    check.Rows<&Trigger::condition_param_1>(
        spec.spec_trigger,
        [&](auto& row) {
            int stage = 0;
            ReadCell(row.condition_param_1, stage);
            // Only stages from the first boss on can be leapt over, so earlier ones need no second
            // trigger.
            if (row.condition != "first_enter_stage" || stage < OptionOf(check, "FIRST_BOSS_OPEN_STAGE")) return true;

            // Rounds up to a multiple of 5: 23 gives 27 / 5 * 5 = 25, and 25 gives 29 / 5 * 5 =
            // 25. A trigger that already stands on a multiple therefore finds itself and passes.
            std::string landing = std::to_string((stage + 4) / 5 * 5);
            return std::ranges::any_of(spec.spec_trigger, [&](const Trigger& other) {
                return other.condition == row.condition && other.condition_param_1 == landing &&
                       other.action_param_1 == row.action_param_1;
            });
        },
        "may be leapt over: after a boss the hero can go on at the next multiple of 5, where the same has to come");

    DialogueOrder(check);

    // Code starts a few dialogues by itself.
    std::set<int> groups;
    // A dialogue that code starts has to be listed here, or it is reported below unless a trigger
    // starts it too.
    std::set<int> started = {Greeting, Fall, Introduction, Exercise, Farewell, Rebirth, FirstBoss, PickUps, Leap};
    for (const auto& row : spec.spec_trigger) started.insert(ToNumber(row.action_param_1));
    for (const auto& line : spec.spec_dialogue) {
        // insert tells whether the group is new, so a dialogue is judged once, at its first line
        // in the table. The loop over triggers below needs the full set, so this one has to run
        // before it.
        bool isFirst = groups.insert(line.group).second;
        // With no triggers at all, every dialogue that code does not start would be reported, so
        // the check is left out.
        if (isFirst && !spec.spec_trigger.empty() && !started.contains(line.group))
            check.Wrong(line, line.group, "is a dialogue that nothing starts");
        // Between makes a test that is called at once with the group. The dialogues from
        // MissionCard to DailyGift are meant by number, both by their place in the enumeration and
        // here.
        if (isFirst && Between(MissionCard, DailyGift)(line.group) && line.focus_element_id.empty())
            check.Wrong(line, line.focus_element_id, "may not be empty: this dialogue waits until it is pressed");
    }
    for (const auto& row : spec.spec_trigger) {
        if (row.action == "start_dialogue") {
            // Without any dialogue lines there is nothing to compare with, and each trigger would
            // be reported.
            if (!groups.empty() && !groups.contains(ToNumber(row.action_param_1)))
                check.Wrong(row, row.action_param_1, "is no dialogue");
            if (!row.action_param_2.empty() && row.action_param_2 != "update_lock")
                check.Wrong(row, row.action_param_2, "must be update_lock or empty");
        } else {
            // For a speech balloon the first parameter is the key of a text, not the number of a
            // dialogue.
            check.Text(row, row.action_param_1, row.action_param_1);
            if (!IsNumber(row.action_param_2)) check.Wrong(row, row.action_param_2, "must be a number of seconds");
        }
    }
}
}
