/*
 * Checks how experience, stages and rushes move the player's progress, and which events are told
 * on the way. The fixture starts the game and gathers milestones; tests then set a level or stage
 * directly and call the Add methods, comparing results and events. Several cases sit just before,
 * on or past a limit.
 */
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct PlayerProgress : RunningGame {
    PlayerProgress() { Play(); }

    std::vector<std::string> told;
    // Members are set up before the constructor's body runs, so milestones told during Play are
    // heard too. told stands first because the callback writes into it.
    Subscription heard =
        player->OnMilestone.Subscribe([this](auto milestone) { told.emplace_back(NameOf(milestone)); });
};

TEST_F(PlayerProgress, LevelsTakeMoreAndMoreExperience) {
    SetOptions({{"ROLE_LEVEL_UP_NEED_EXP_MULT_120", 7}, {"ROLE_LEVEL_UP_NEED_EXP_MULT_140", 0}});

    struct Case {
        int level;
        int64_t need;
    };

    // From level 2 on the need is the level times a factor: 60 at level 4 gives 240, 150 at level
    // 5 gives 750, 100 at level 10 gives 1000. Level 125 takes the option's 7 and needs 875; at
    // 200 the factor is 550 as at 99, despite the option of 0.
    for (auto [level, need] : {Case{1, 78},
                               {2, 120},
                               {4, 240},
                               {5, 750},
                               {6, 360},
                               {9, 540},
                               {10, 1000},
                               {16, 2560},
                               {19, 3040},
                               {20, 4400},
                               {99, 54450},
                               {125, 875},
                               {200, 110000}}) {
        player->SetLevel(level);
        EXPECT_EQ(player->GetNeedExp(), need) << level;
    }
}

TEST_F(PlayerProgress, OneLevelAtATime) {
    EXPECT_TRUE(player->AddExp(200));
    EXPECT_EQ(player->GetLevel(), 2);
    // 200 less the 78 of level 1 leaves 122. That would pay for level 2 as well, but one call
    // raises one level, so AddExp(0) takes the next 120. Then 3 times 1.5 on top of the remaining
    // 2 gives 6, without the fraction.
    EXPECT_EQ(player->GetExp(), 122);
    EXPECT_TRUE(player->AddExp(0));
    Data().ExpFigure = 1.5f;
    EXPECT_FALSE(player->AddExp(3));
    EXPECT_EQ(player->GetExp(), 6);
    EXPECT_TRUE(main->GetNotification("role")->Value());
    EXPECT_EQ(told, std::vector<std::string>{"Level3"});

    SetOptions({{"MAX_ROLE_LEVEL", 3}});
    EXPECT_TRUE(player->AddExp(1000));
    EXPECT_EQ(player->GetLevel(), 3);
}

TEST_F(PlayerProgress, StagesEndWhereTheMapEnds) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_wave_reward = {{.id = 1, .wave = 500}, {.id = 2, .wave = 900}};
        spec.spec_option.push_back({0, "WORLD_MAP_SIZE", 2});
    });

    struct Case {
        uint64_t from, add, to;
        std::vector<std::string> told;
    };

    // The milestone is told when 200 is reached or jumped over, not when the player moves on from
    // it.
    for (auto& [from, add, to, milestones] : {Case{199, 1, 200, {"StageClear200"}},
                                              {200, 1, 201, {}},
                                              {150, 300, 450, {"StageClear200"}},
                                              {499, 3, 499, {}}}) {
        told.clear();
        player->SetStage(from);
        player->AddStage(add);
        EXPECT_EQ(player->GetStage(), to) << from;
        EXPECT_EQ(told, milestones) << from;
    }
    player->SetStage(501);
    size_t mails = Data().localPostList.size();
    // Past the end both calls count as repeats and the stage settles at 500, but the mail is sent
    // once.
    player->AddStage(1);
    player->AddStage(1);
    EXPECT_EQ(player->GetStage(), 500u);
    EXPECT_EQ(Data().RepeatBestLevelNumber, 2);
    EXPECT_EQ(Data().localPostList.size(), mails + 1);
    EXPECT_EQ(Data().localPostList.back().message, "lastLevel");
    player->SetStage(0);
    EXPECT_EQ(player->GetStage(), 1u);

    Data()._stageObscured = UINT64_MAX;  // a save changed by hand
    // Adding 1 to the largest value would wrap to 0; the result must be the last stage instead.
    player->AddStage(1);
    EXPECT_EQ(player->GetStage(), 500u);
    EXPECT_EQ(player->GetBestStage(), 500u);
}

TEST_F(PlayerProgress, VipCountsFromItsStageOn) {
    SetOptions({{"SEASONPASS_OPEN_STAGE", 10}});
    uint64_t seen = 0;
    auto stats = player->OnUpdateVipStats.Subscribe([&]() -> Task<> {
        // Reading 13 here shows that the best stage is already raised when the event is sent.
        seen = player->GetBestStage();
        return []() -> Task<> { co_return; }();
    });
    player->SetStage(8);
    player->AddStage(5);  // past it, not onto it
    EXPECT_EQ(seen, 13u);
}

TEST_F(PlayerProgress, ADayBeginsItsCountsAnew) {
    for (int rushes : {3, 2}) {
        EXPECT_EQ(player->GetRushCount(), 0);
        for (int i = 0; i < rushes; ++i) player->AddRushCount();
        EXPECT_EQ(player->GetRushCount(), rushes);
        // An earlier date makes the next pass a new day, so its count starts at 0. AddRushCount
        // must have run before, as it fills the record changed here.
        Data().todayRushCountRushInfo->DateTime = "25-12-31";
    }
    EXPECT_EQ(player->GetMaxCountOfRushAlready(), 3);
}

TEST_F(PlayerProgress, OnlyABestStageThatWasFoughtCountsForRankings) {
    std::vector<uint64_t> reached, fought;
    auto onReached = player->OnNewBestStage.Subscribe([&](uint64_t stage) { reached.push_back(stage); });
    auto onFought = player->OnBestStageFought.Subscribe([&](uint64_t stage) { fought.push_back(stage); });
    player->SetStage(5);
    player->AddStage(1);
    EXPECT_EQ(reached, (std::vector<uint64_t>{5, 6}));
    EXPECT_EQ(fought, std::vector<uint64_t>{6});
}
}
}
