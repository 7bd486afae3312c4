// What the reports say about the player, and when.
#include "analytics/game_event_manager.h"
#include "analytics/orv_network.h"
#include "analytics/orvane_game_event.h"
#include "analytics/thinking_analytice_custom.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "engine/net/http_client.h"
#include "offline/recorded_services.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using Lines = std::vector<std::string>;

// Runs a game with its reporting managers and checks what the player's actions send out. Reports
// leave on two ways: posts to "offline", which are parsed into posted, and lines that the recorded
// services keep until Told() takes them. Posts arrive only while the loop runs, so Posted() and
// Told() advance it before they look. Told() empties both records, so a test that wants both has
// to ask Posted() first.
struct PlayerReports : RunningGame {
    HttpClient& http = HttpClient::Get();
    RecordedServices& services = program.services;

    // An event as it reached our service
    struct Record {
        struct Parameters {
            // Starts at -1, which is no step that a test expects, so a record without a step would
            // show up in the list of steps.
            int step = -1;
            std::string history;
            FIELDS(step, history)
        };

        std::string event_name;
        Parameters event_params;
        FIELDS(event_name, event_params)
    };

    std::vector<Record> posted;

    PlayerReports() {
        http.Serve("offline", [this](const HttpRequest& request) {
            JsonProblems problems;
            // The record joins the list before it is parsed, so a body that cannot be read fails
            // the test and still leaves an entry.
            EXPECT_TRUE(FromJson(request.body, posted.emplace_back(), problems));
            return HttpAnswer();
        });
        Make<OrvaneGameEvent>();
        Make<GameEventManager>();
        Make<ThinkingAnalyticeCustom>();
        Play();
        player->UID = "anna";
        // Opens the client, for events wait until then. Told() afterwards drops everything that
        // the start has reported.
        OrvaneGameEvent::Initialize("", "");
        Told();
    }

    Lines Told() {
        loop.Advance(.1);
        posted.clear();
        return services.TakeTold();
    }

    // Gives the history of the first event of that name, and "" both when none came and when it
    // had no history. Nothing is cleared here, so a second event of the same name needs a Told()
    // in between.
    std::string Posted(const std::string& event) {
        loop.Advance(.1);
        for (const Record& record : posted)
            if (record.event_name == event) return record.event_params.history;
        return "";
    }
};

TEST_F(PlayerReports, AnOptionThatTheTablesLackIsToldOnce) {
    for (int i = 0; i < 3; ++i) EXPECT_EQ(SpecDataController::GetOptionValue("NO_SUCH_OPTION"), 0);
    loop.Advance(.1);
    // Counted in the list itself, because Posted() would not show a second event.
    EXPECT_EQ(std::ranges::count(posted, "SPEC_OPTION_NULL", &Record::event_name), 1);
}

TEST_F(PlayerReports, FactsStandInFrontOfAnEventsOwnWords) {
    // Play time is told in whole minutes, rounded down: 119 / 60 gives the 1 expected below.
    Data().gamePlayData.playtime = 119;
    GameEventManager::StageFailed(7, "time_out");
    std::string said = Posted("STAGE_FAILED");
    EXPECT_TRUE(said.starts_with(R"({"ID":"anna","TOTAL_PLAY_TIME":1,"CURRENT_TIME":"2026/01/05 09:00:0)")) << said;
    EXPECT_NE(said.find(R"(,"GOLD":1000,"JEWEL":0,"VISIT_COUNT":)"), said.npos) << said;
    EXPECT_NE(said.find(R"(,"STAT_POWER":332,"EQ_WEAPON_TYPE_1":"Greatsword","FAIL_STAGE":7,)"
                        R"("FAIL_STAGE_REASON":"time_out","STAT_ATTCK_DAMAGE":60,)"),
              said.npos)
        << said;

    const TitleSpecData title{.weapon_class = 2};
    // The session keeps the address alone, so title has to outlive the reports below. Its
    // weapon_class 2 becomes the "master_2" of the event.
    main->session._sellectedDungeonMasterTitleSpec = &title;
    Data().profile.lastDay = "soon";  // no report fails for a date that cannot be read
    GameEventManager::DUNGEON_END(eStageType::Master, 3, "clear", "NO");
    said = Posted("DUNGEON_END");
    EXPECT_NE(said.find(R"("at":"master_2","level":"3","type":"clear","ad":"NO","equip_weapon_1":"Greatsword_1_1_)"),
              said.npos)
        << said;
    // An empty weapon slot is told as the word null in quotes, not as a JSON null.
    EXPECT_NE(said.find(R"("equip_weapon_2":"null")"), said.npos) << said;
    GameEventManager::SessionStart();
    // This event carries no facts about the player. The empty object also proves that it was sent,
    // since Posted() gives "" for a missing one.
    EXPECT_EQ(Posted("SESSION_START"), "{}");
}

TEST_F(PlayerReports, ChangesOfTheSaveAreTold) {
    // The gems go from 0 to 50 and then to 30, which are the before and after values of the two
    // item_change lines. For spending, the reason is the first two words joined without a gap:
    // "shop" and "relic" give "shoprelic".
    player->AddGem(50, "mission", "reward");
    player->SubCurrency(CurrencyType::GEM, 20, "shop", "relic", "item");
    EXPECT_NE(
        Posted("GET_JEWEL").find(R"("ACQUISITION_ROUTE":"mission","ACQUISITION_QUANTITY":50,"CATEGORY":"reward"})"),
        std::string::npos);
    EXPECT_NE(Posted("USE_JEWEL").find(R"("ITEM_ID":"shop","ITEM_DETAIL":"relic","AMOUNT":20,"CATEGORY":"item"})"),
              std::string::npos);
    Lines told = Told();
    // Other services may have spoken too, so only the track lines are compared, in their order.
    std::erase_if(told, [](const std::string& line) { return !line.starts_with("track"); });
    EXPECT_EQ(told, (Lines{R"(track item_change {"item_id":2,"item_name":"Gem","obtainorconsume":"increase",)"
                           R"("change_num":50,"change_before":0,"change_after":50,"change_reason":"mission"})",
                           R"(track item_change {"item_id":2,"item_name":"Gem","obtainorconsume":"reduce",)"
                           R"("change_num":20,"change_before":50,"change_after":30,"change_reason":"shoprelic"})"}));
    // With this option the same gain posts no GET_JEWEL. The Told() above has removed the earlier
    // event, which Posted() would otherwise find.
    SetOptions({{"MISSION_CLEAR_BLOCKING", 1}});
    player->AddGem(50, "mission", "reward");
    EXPECT_EQ(Posted("GET_JEWEL"), "");
}

TEST_F(PlayerReports, AnAbilitysNewLevelIsToldOnce) {
    // An assertion that ends the test, because without a new level the count below would say
    // nothing.
    ASSERT_TRUE(Data().abilityDataSet.GetAbility(1)->TryLevelUpAbility());
    auto isTheReport = [](const std::string& line) {
        return line.starts_with(R"(track upgrade_skill {"skill_id":"1")");
    };
    EXPECT_EQ(std::ranges::count_if(Told(), isTheReport), 1);
}

TEST_F(PlayerReports, FollowTheGameWhileItRuns) {
    GameEventManager::Instance()->UpdateAppEventSystem();
    EXPECT_NE(Posted("TRAINING_INFO"), "");
    GameEventDataContainer::LogButtonInteractionDetail("use_ability", "main_ui", "ability");
    // Presses are gathered and sent together after two minutes. Counting the .1 that each Posted()
    // adds, the first look comes at a little over 119 seconds and the second just after 120.
    loop.Advance(119);
    EXPECT_EQ(Posted("BUTTON_CLICKED_MIN"), "");
    loop.Advance(1);
    EXPECT_NE(Posted("BUTTON_CLICKED_MIN").find("use_ability"), std::string::npos);

    // Clears the record, so that the two events below can only come from the pause and the return.
    Told();
    loop.SetPaused(true);
    loop.SetPaused(false);
    EXPECT_NE(Posted("LOSE_FOCUS"), "");
    EXPECT_NE(Posted("SESSION_START"), "");
    EXPECT_EQ(Data().LastOnlineTime, Data().MaxOnlineTime);
    // The game has run for 119 + 1 seconds and a few tenths by now.
    EXPECT_GE(Data().MaxOnlineTime, 120);
}

TEST_F(PlayerReports, ADayBeginsWithItsFirstLogin) {
    auto has = [](const Lines& told, const std::string& line) { return std::ranges::count(told, line) > 0; };
    const std::string newDay = R"(user add {"total_login_day":1})";
    // A last login that cannot be read as a date counts as another day. Login() then writes
    // today's date over it, so the second login adds no day.
    Data().LastLoginTimeStr = "soon";
    ThinkingAnalyticeCustom::Login();
    Lines told = Told();
    EXPECT_TRUE(has(told, newDay));
    EXPECT_TRUE(has(told, "login anna"));
    EXPECT_EQ(Data().LastLoginTimeStr.substr(0, 10), "2026/01/05");
    ThinkingAnalyticeCustom::Login();
    EXPECT_FALSE(has(Told(), newDay));
}

TEST_F(PlayerReports, SomeStagesCountOnceAnInstallation) {
    // Looks at the last line only, so it shows which report closed each call.
    auto told = [this] {
        ThinkingAnalyticeCustom::Stage_Progress13();
        return Told().back();
    };
    // The first call ends with the milestone. The second ends with the plain track line, because
    // the milestone is not told again.
    EXPECT_EQ(told(), "milestone stage_progress13");
    EXPECT_EQ(told(), R"(track stage_progress13 {"stage_id13":1})");
}

TEST_F(PlayerReports, StrongerEquipmentIsToldByItsKind) {
    EquipmentItem item(1, 1, 0);
    // Sets the level from which the next call climbs: 2 before and 3 after, as the report has to
    // say.
    item.SetTranscendence(2);
    item.TranscendenceUp();
    std::string told = Told().back();
    EXPECT_TRUE(told.starts_with(R"(track weapon_strengthen {"weapon_id":1,"weapon_name":")")) << told;
    EXPECT_TRUE(told.ends_with(R"("weapon_type":"Greatsword","weapon_level_before":2,"weapon_level_after":3,)"
                               R"("strengthen_type":"Transcendence"})"))
        << told;
}

TEST_F(PlayerReports, NewEquipmentIsToldByItsRow) {
    auto helmet = std::make_shared<EquipmentItem>(13, 2, 0);
    player->GetEquipmentInventory().Add(helmet);
    std::string told = Told().back();
    // The id comes from the item's own row, so the test does not depend on its value in the table.
    // The doubled brace is how fmt writes a single one.
    EXPECT_TRUE(told.starts_with(fmt::format(R"(track get_equipment {{"equipment_id":"{}")", helmet->Spec()->id)))
        << told;
    EXPECT_TRUE(told.ends_with(R"("equipment_type":"Helmet"})")) << told;
}

TEST_F(PlayerReports, EachStepOfTheWayCountsOnceADevice) {
    Make<ORVNetwork>();
    std::string steps;
    for (int stage : {1, 5, 6, 9, 21, 249, 250, 300}) {
        // Empties posted before each stage, so every record is added to steps once. Eight stages
        // yield four steps, and a step that was sent again would appear twice.
        Told();
        ORVNetwork::StepCheck(stage);
        loop.Advance(.1);
        for (const Record& record : posted) steps += std::to_string(record.event_params.step) + " ";
    }
    EXPECT_EQ(steps, "2 4 11 12 ");
    EXPECT_EQ(Data().stepPlayTimeNew, -1);
}

TEST(MemoryClass, IsTheNextLargerSize) {
    // Each limit belongs to its own class: 1536 is 1.5 * 1024 and gives 1.5G, and 32768 is 32 *
    // 1024 and still gives 32G. 5000 is rounded up to 6G, and one megabyte above the largest class
    // gives an empty text.
    const std::pair<int, const char*> sizes[] = {
        {1536, "1.5G"}, {3500, "3.5G"}, {5000, "6G"}, {32768, "32G"}, {32769, ""}};
    for (auto [megabytes, text] : sizes) EXPECT_EQ(MemoryClass(megabytes), text);
}
}
}
