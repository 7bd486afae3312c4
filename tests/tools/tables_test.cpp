// What the people who write tables and texts are told, and what becomes of their files.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "../../tools/tables/checks.h"

namespace Orvane {
namespace {
namespace fs = std::filesystem;

// A content folder of this test's own; the program runs inside it, so that messages name files as people see them.
struct TablesTest : testing::Test {
    // The process id keeps test programs that run at the same time out of each other's files.
    // Tests within one process share the name, so each has to leave nothing behind.
    fs::path folder = fs::temp_directory_path() / ("tables_test_" + std::to_string(getpid()));

    TablesTest() {
        fs::create_directories(folder);
        // The working folder belongs to the whole process. From here on all relative paths of the
        // test and of the program under test lead into this folder.
        fs::current_path(folder);
    }

    ~TablesTest() override {
        // Steps out before the folder goes, so that the process is not left in a place that no
        // longer exists.
        fs::current_path("/");
        fs::remove_all(folder);
    }

    // Writes the given files over any of the same name, then reads everything that lies in the
    // three folders, not just these files. What an earlier call wrote is therefore read again
    // unless the test removes it: one test relies on that, another has to clean up.
    GameContent Read(const std::map<std::string, std::string>& files) {
        for (const auto& [name, text] : files) {
            fs::create_directories(fs::path(name).parent_path());
            // The stream lives for this statement only, so the text is written out and the file
            // closed before the reading starts.
            std::ofstream(name) << text;
        }
        GameContent content;
        content.Read({"tables", "made"}, "texts");
        return content;
    }

    // Returns the names of all that lies in the folder after writing, so a bundle left over from
    // an earlier call would be counted too.
    std::vector<fs::path> Bundles(GameContent& content) {
        content.WriteBundles("bundles");
        std::vector<fs::path> names;
        for (const auto& file : fs::directory_iterator("bundles")) names.push_back(file.path().filename());
        // A folder is listed in no fixed order; sorted names can be compared by place.
        std::ranges::sort(names);
        return names;
    }
};

// Makes a table of a single row from a struct, so that a test need not spell out every column.
// Names and cells come from the same walk and so stay in step. The first cell must not print as
// empty, since its text decides whether the next one gets a comma, and no value may hold a comma,
// since nothing is quoted.
template <class Row> std::string TableOf(const Row& row) {
    std::string columns, cells;
    FieldAccess::Walk<Row>(row, [&](std::string_view name, const auto& cell) {
        columns += (columns.empty() ? "" : ",") + std::string(name);
        cells += fmt::format("{}{}", cells.empty() ? "" : ",", cell);
    });
    return columns + "\n" + cells + "\n";
}

// A key and nine languages: each row below it needs ten cells, the empty ones included.
const std::string languages = "key,en,kr,de,es,pt,ru,cn_s,cn_t,jp\n";

TEST_F(TablesTest, MistakesAreToldWithTheirPlace) {
    auto content = Read({{"tables/spec_wave.csv", "id,wave,hp,atk,#why\n1,1,many,5,first\n2,2,9,9\n"},
                         {"made/spec_wave.csv", "id,wave,hp,atk\n"},
                         {"tables/spec_waves.csv", "id\n"}});
    ASSERT_EQ(content.mistakes, (Mistakes{"tables/spec_wave.csv: this table also stands in made/spec_wave.csv",
                                          "tables/spec_wave.csv:2, hp: \"many\" is not a whole number",
                                          "tables/spec_wave.csv:3: 4 cells, but 5 columns",
                                          "tables/spec_waves.csv: the game has no table of this name"}));
}

// A gap is noted but is no mistake. The line break in quotes belongs to the text and goes into the
// Korean one with it. In the last row the cells of de and jp are empty, which is what the note
// names. Index 2 is that row, since the rows of a.csv come before the two of b.csv.
TEST_F(TablesTest, EmptyTranslationsShowEnglish) {
    auto content = Read({{"texts/a.csv", languages + "one,\"On\ne\",,b,c,d,e,f,g,h\n"},
                         {"texts/b.csv", languages + "two,Two,a,b,c,d,e,f,g,h\nthree,Three,a,,c,d,e,f,g,\n"}});
    ASSERT_EQ(content.mistakes, Mistakes{});
    ASSERT_EQ(content.gaps.back(), "texts/b.csv:3, de jp: no text, en is shown");
    ASSERT_EQ(content.spec.spec_localizing[0].kr, "On\ne");
    ASSERT_EQ(content.spec.spec_localizing[2].jp, "Three");
}

// Each case stands alone: its files are written, read and checked, must yield exactly the one
// mistake given, and are removed again. Many cases put a sound row before the wrong one, so that
// the line number also shows that the sound one has passed.
TEST_F(TablesTest, RulesBetweenRowsAndTables) {
    const std::string events = "id,event_id,event_start,event_end\n1,1,2026/01/05 00:00:00,2026/01/19 00:00:00\n";
    // The id stands last here. The row of the case has 500 + 300 + 150 + 40 + 9 + 2 = 1001, one
    // more than the 1000 it must come to.
    const std::string odds = "star,grade_1,grade_2,grade_3,grade_4,grade_5,grade_6,id\n";
    // The last cell is the reference: the box asks for odds 7, and the other table has only 6. If
    // that table is not there at all, the same row passes.
    const std::string boxes = "id,resource_key,region,grade,time,reward_count,probability_id\n";
    // For equipment the two reward parameters are group and grade. The sword exists as 1, 1, so
    // the first mission of that case passes and the second, which asks for grade 3, does not.
    const std::string missions =
        "id,object_key,object_param_1,object_param_2,object_param_3,reward_key_1,reward_param_1,reward_param_2,"
        "is_dialogue_exist\n";
    const std::string quests = "id,event_id,task_type,target,reward_type,reward_id,reward_count\n";
    // Group 6 has a trigger in that case and passes; 60 has none and is reported.
    const std::string lines =
        "id,group,focus_element_id,content_key,talker,curtain,pos_y,left_image_pos,right_image_pos\n";
    // The limits differ by condition. A stage of 550 is late enough for an opening at 550. Mission
    // 13 is late enough for a minimum step of 14, and 12 is not. A mission that reaches stage 11
    // is too early for a shop that opens at 11, while the next one, for stage 12, will do.
    const std::string triggers = "action,action_param_1,action_param_2,condition,condition_param_1,condition_param_2\n";
    const EquipmentSpecData sword{
        .id = 1, .group = 1, .grade = 1, .star_up_need_count = 1, .eq_type = 1, .eq_class = 1};

    // An empty mistake means that the files must pass without any.
    struct Case {
        std::map<std::string, std::string> files;
        std::string mistake;
    };

    for (const auto& [files, mistake] : std::vector<Case>{
             // a row that is asked for by its place
             {{{"tables/spec_wave.csv", "id,wave,hp,atk\n1,1,5,5\n3,3,5,5\n"}},
              "tables/spec_wave.csv:3, id: \"3\" must be 2, its place in the table"},
             // a word that the game does not know
             {{{"tables/spec_buff_equipment.csv", "id,grade,buff_type,buff_value\n1,2,hp_pre,1\n"}},
              "tables/spec_buff_equipment.csv:2, buff_type: \"hp_pre\" is no stat"},
             // a deed that nobody counts
             {{{"tables/spec_season_event_task.csv", quests + "1,1,stage_clear_count,5,gem,0,1\n"
                                                              "2,1,stage_skip_count,5,gem,0,1\n"}},
              "tables/spec_season_event_task.csv:3, task_type: \"stage_skip_count\" is nothing that is counted"},
             // one that a day's quest cannot tell
             {{{"tables/spec_season_event_task.csv", quests + "1,1,weekly_task_complete_count,5,gem,0,1\n"}},
              "tables/spec_season_event_task.csv:2, task_type: \"weekly_task_complete_count\" is nothing that is "
              "counted"},
             // a reference into nowhere; without the other table nothing is expected
             {{{"tables/spec_cage.csv", boxes + "1201,box,1,1,60,1,7\n"}}, ""},
             {{{"tables/spec_cage.csv", boxes + "1201,box,1,1,60,1,7\n"},
               {"tables/spec_cage_probability.csv", "probability_id,grade,probability\n6,1,100\n"}},
              "tables/spec_cage.csv:2, probability_id: \"7\" has no odds"},
             // a reward that would pay nothing
             {{{"tables/spec_equipment.csv", TableOf(sword)},
               {"tables/spec_mission.csv", missions + "1,mission_reach_stage,5,,,equipment,1,1,0\n"
                                                      "2,mission_reach_stage,6,,,equipment,1,3,0\n"}},
              "tables/spec_mission.csv:3, reward_param_1: \"1\" is no equipment of this grade"},
             // a phone's word
             {{{"texts/a.csv", languages + "one,Press it,,Tippe es an,c,d,e,f,g,h\n"}},
              "texts/a.csv:2, de: \"Tippe es an\" has a word that is not for this game: Tippe"},
             // a unit that a line's end would part from its number
             {{{"texts/a.csv", languages + "one,{0}\u00A0min,{0},{0} min,{0},{0},{0},{0},{0},{0}\n"}},
              "texts/a.csv:2, de: \"{0} min\" parts a number from its unit: a no-break space keeps them together"},
             // the same thing twice
             {{{"tables/spec_biweekly_event.csv", events + "1,2,2026/01/19 00:00:00,2026/02/02 00:00:00\n"}},
              "tables/spec_biweekly_event.csv:3, id: \"1\" is there already: tables/spec_biweekly_event.csv:2"},
             // an order that the game relies on
             {{{"tables/spec_biweekly_event.csv", events + "2,2,2026/01/18 00:00:00,2026/02/02 00:00:00\n"}},
              "tables/spec_biweekly_event.csv:3, event_start: \"2026/01/18 00:00:00\" is before the end of the event "
              "above"},
             // a mission that cannot be done yet, and a dialogue that nobody would hear
             {{{"tables/spec_mission.csv",
                missions + "1,mission_returning_count,1,,,gold,5,,0\n2,mission_rush,1,,,gold,5,,0\n"}},
              ""},
             {{{"tables/spec_mission.csv", missions + "1,mission_rush,1,,,gold,5,,0\n"}},
              "tables/spec_mission.csv:2, object_key: \"mission_rush\" comes too early: no mission before it opens "
              "what "
              "it asks for"},
             {{{"tables/spec_dialogue.csv", lines + "1,6,mission_ui,a,fox,0,0,,\n2,60,,b,fox,0,0,,\n"},
               {"tables/spec_trigger.csv", triggers + "start_dialogue,6,,role_level,5,\n"}},
              "tables/spec_dialogue.csv:3, group: \"60\" is a dialogue that nothing starts"},
             // one that speaks of what is still shut, by its own trigger or by the missions before it
             {{{"tables/spec_option.csv", "id,option_id,option_value\n1,UNLOCK_DUNGEON_MASTER_STAGE,550\n"},
               {"tables/spec_trigger.csv",
                triggers + "start_dialogue,38,,first_enter_stage,550,\nstart_dialogue,38,,first_enter_stage,500,\n"}},
              "tables/spec_trigger.csv:3, condition_param_1: \"500\" is too early: UNLOCK_DUNGEON_MASTER_STAGE opens "
              "what dialogue 38 speaks of"},
             {{{"tables/spec_option.csv", "id,option_id,option_value\n1,MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS,14\n"},
               {"tables/spec_trigger.csv",
                triggers + "start_dialogue,11,,mission_complete,13,\nstart_dialogue,11,,mission_complete,12,\n"}},
              "tables/spec_trigger.csv:3, condition_param_1: \"12\" is too early: "
              "MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS opens what dialogue 11 speaks of"},
             {{{"tables/spec_option.csv", "id,option_id,option_value\n1,MIN_STAGE_SHOP_OPEN,11\n"},
               {"tables/spec_mission.csv", missions + "1,mission_reach_stage,11,,,gold,5,,0\n"
                                                      "2,mission_reach_stage,12,,,gold,5,,0\n"},
               {"tables/spec_trigger.csv",
                triggers + "start_dialogue,59,,mission_complete,1,\nstart_dialogue,59,,mission_complete,2,\n"}},
              "tables/spec_trigger.csv:2, condition_param_1: \"1\" is too early: MIN_STAGE_SHOP_OPEN opens what "
              "dialogue 59 speaks of"},
             {{{"tables/spec_option.csv", "id,option_id,option_value\n1,DAILY_REWARD_UNLOCK_LEVEL,5\n"},
               {"tables/spec_trigger.csv", triggers + "start_dialogue,8,,wave_fail_count,9,\n"}},
              "tables/spec_trigger.csv:2, condition: \"wave_fail_count\" says nothing of DAILY_REWARD_UNLOCK_LEVEL, "
              "which opens what dialogue 8 speaks of"},
             // odds
             {{{"tables/spec_transcendence_grade_rate.csv", odds + "0,500,300,150,40,9,2,1\n"}},
              "tables/spec_transcendence_grade_rate.csv:2, grade_1: \"500\" and the other grades do not add up to "
              "1000"},
             // an option that would stop the game, and one with a slip of the pen
             {{{"tables/spec_option.csv", "id,option_id,option_value\n1,MASTER_BOSS_TIMER,0\n"}},
              "tables/spec_option.csv:2, option_value: \"0\" would stop the game: it must be above 0"},
             {{{"tables/spec_option.csv", "id,option_id,option_value\n1,MASTER_BOSS_TIME,60\n"}},
              "tables/spec_option.csv:2, option_id: \"MASTER_BOSS_TIME\" is not entered in tools/tables/options.cpp, "
              "among the options that the game reads"},
             // two limits of one roll: the grades may well come to 101 together
             {{{"tables/spec_option.csv",
                "id,option_id,option_value\n1,DUNGEON_EQ_GRADE_A_PER_1,34\n2,DUNGEON_EQ_GRADE_B_PER_1,67\n"
                "3,DUNGEON_EQ_GRADE_A_PER_2,34\n4,DUNGEON_EQ_GRADE_B_PER_2,33\n"}},
              "tables/spec_option.csv:4, option_value: \"34\" must not be above the limit of grade B"},
             // texts
             {{{"texts/a.csv", languages + "one,{0} of {1},{1}/{0},{0},{0}{1},{0}{1},{0}{1},{0}{1},{0}{1},{0}{1}\n"}},
              "texts/a.csv:2, de: \"{0}\" has other places for values than en"},
             {{{"texts/a.csv", languages + "ranking_day,{1},{1},{1},{1},{1},{1},{1},{1},{1}\n"}},
              "texts/a.csv:2, en: \"{1}\" has {1}, but only 1 values are given"},
             {{{"texts/a.csv", languages + "one,A,A,A,A,A,A,A,A,A\n"},
               {"texts/b.csv", languages + "one,B,B,B,B,B,B,B,B,B\n"}},
              "texts/b.csv:2, key: \"one\" is there already: texts/a.csv:2"},
         }) {
        auto content = Read(files);
        CheckRules(content);
        // Mistakes found while reading stand in the same list as those of the rules, so a case
        // whose files cannot be read as meant fails here too.
        ASSERT_EQ(content.mistakes, mistake.empty() ? Mistakes{} : Mistakes{mistake});
        // Read takes in whatever lies in the folders. Without this the next case would also be
        // checked against the tables of this one.
        for (const auto& [name, text] : files) fs::remove(name);
    }
}

// The item is the event's pass both times; id and name differ. Each row must draw the same single
// complaint, with its own name in it.
TEST_F(TablesTest, ProductsArePaidOnce) {
    constexpr int eventPass = 80, gems = 2;
    for (auto [id, name] : {std::pair{eventPass, "gem2"}, {gems, "gem_2"}}) {
        const ShopSpecData product{.id = id,
                                   .key_name = name,
                                   .pid = "pid",
                                   .price_type = "iap",
                                   .item_1 = "biweeklyEventPass",
                                   .item_cnt_1 = 1};
        // The second turn overwrites the file of the first, so nothing has to be removed in
        // between.
        auto content = Read({{"tables/spec_shop.csv", TableOf(product)}});
        CheckRules(content);
        ASSERT_EQ(content.mistakes, Mistakes{fmt::format("tables/spec_shop.csv:2, key_name: \"{}\" must be paid by one "
                                                         "of them: the rules of its event, or the shop",
                                                         name)});
    }
}

// A bundle carries its version in its name, so comparing names is enough. Writing the same content
// twice must give the same names.
TEST_F(TablesTest, OnlyWhatChangedGetsAnotherVersion) {
    auto wave = [](int hp) { return "id,wave,hp,atk\n1,1," + std::to_string(hp) + ",5\n"; };
    auto content = Read({{"tables/spec_wave.csv", wave(1)}, {"texts/a.csv", languages + "one,One,a,b,c,d,e,f,g,h\n"}});
    auto first = Bundles(content);
    ASSERT_EQ(first.size(), 3u);
    ASSERT_EQ(Bundles(content), first);
    // Only the wave table is written anew. The text file of the first call still lies in its
    // folder and is read again, unchanged.
    auto changed = Read({{"tables/spec_wave.csv", wave(2)}});
    auto second = Bundles(changed);
    // Still three, although one name is new: the bundle it replaces must be gone from the folder.
    ASSERT_EQ(second.size(), 3u);
    // In sorted order the first bundle is the one that follows the wave table, and the second must
    // keep its name. Nothing is asked of the third.
    ASSERT_NE(second[0], first[0]);
    ASSERT_EQ(second[1], first[1]);
}
}
}
