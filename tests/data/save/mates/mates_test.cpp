/*
 * Checks how a player in a running game owns and equips mates, how mate boxes wait for a slot and
 * how expeditions are dealt out by the day. The fixture sets the slot options and starts the game;
 * its Add puts a mate straight into the player's list. Tests needing other data replace tables
 * first, then call the player and read the results from its save data and from the mates, boxes
 * and tasks it shares with them. Countdowns are tried by advancing the loop, a new day by setting
 * the last reset back.
 */
#include "core/dates.h"
#include "core/timer.h"
#include "data/save/game_play_data.h"
#include "data/save/mates/mate.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/mates/mate_task.h"
#include "data/tables/spec_data_controller.h"
#include "stats/role_stat_system.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct PlayerMates : RunningGame {
    PlayerMates() {
        SetOptions({{"PET_EQ_SLOT_UNLOCK_CONDITION_1", 3}, {"PET_EQ_SLOT_UNLOCK_CONDITION_2", 5}});
        Play();
    }

    std::shared_ptr<Mate> Add(int id, int grade = 1) {
        auto mate = Mate::Create(id, grade);
        player->AddMate(mate);
        return mate;
    }
};

TEST_F(PlayerMates, EachKindHasOnePlace) {
    auto shown = Mate::Create(7, 1);
    EXPECT_TRUE(!shown->IsEquipped(1) && shown->EqIndex(1) == 99);

    auto first = Add(7), other = Add(8);
    // Slots are counted from one here, while EqIndex counts them from zero and gives 99 for a mate
    // that the preset does not hold. An answer of -1 means that no slot is open to this id.
    EXPECT_EQ(player->GetEquipableMateSlotIndex(1, 7), 1);
    EXPECT_TRUE(player->TryEquipMate(*first, 1, 1));
    EXPECT_EQ(player->GetEquipableMateSlotIndex(1, 8), -1);  // the second slot opens with the third mate
    auto twin = Add(7);
    EXPECT_EQ(player->GetEquipableMateSlotIndex(1, 8), 2);
    EXPECT_TRUE(player->TryEquipMate(*other, 2, 1));
    // The twin shares id 7 with the first mate, which sits in slot 1, so slot 2 is refused
    // although the twin is another object. It may take over slot 1, and doing so puts the first
    // mate out.
    EXPECT_FALSE(player->TryEquipMate(*twin, 2, 1));
    EXPECT_EQ(player->GetEquipableMateSlotIndex(1, 7), 1);
    EXPECT_TRUE(player->TryEquipMate(*twin, 1, 1));
    EXPECT_TRUE(!first->IsEquipped(1) && twin->EqIndex(1) == 0 && other->EqIndex(1) == 1 && other->EqIndex(2) == 99);
    EXPECT_EQ(player->GetCurrentEquippedMateDatas(), (std::vector{twin, other}));

    player->TryEquipMate(*twin, 3, 2);
    player->RemoveMate(twin);
    EXPECT_EQ(player->GetMatePreset(1)->equippedMateUIDs, (std::array{0, other->uid, 0}));
    EXPECT_FALSE(player->IsEquippedMate(*twin));
    EXPECT_EQ(player->GetMateListById(7), std::vector{first});
    // The count goes by mates added, so it stays at 3 after the removal, while the history notes
    // id 7 once for both of its mates.
    EXPECT_EQ(player->GetMateDataSet().acquiredMateCount, 3);
    EXPECT_EQ(player->GetGamePlayData().mateAcquisitionHistory, (std::vector{7, 8}));
}

TEST_F(PlayerMates, TheHighestGradeBringsAnElement) {
    auto mate = Add(7, 5);
    EXPECT_FALSE(mate->IsMaxGrade());
    // The step from grade 5 to 6, the highest, gives the mate an element from 1 to 10, which is
    // also entered in the history. A mate created at grade 6 gets one too, unless the caller names
    // it, as with 3 below.
    mate->Upgrade();
    EXPECT_TRUE(mate->IsMaxGrade() && mate->element >= 1 && mate->element <= 10);
    EXPECT_EQ(player->GetGamePlayData().mateElementAccHistory, std::vector{mate->element});
    EXPECT_NE(Mate::Create(7, 6)->element, 0);
    EXPECT_EQ(Mate::Create(7, 6, 3)->element, 3);
    EXPECT_EQ(Mate::GetSpriteId(12, 4), "banlü_12_2");
    EXPECT_EQ(Mate::GetSpriteId(0, 6), "banlü_0_0");
}

TEST_F(PlayerMates, TextsTakeTheirNumbersFromTheTable) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_mate_ability.resize(24);
        for (int id = 1; id <= 24; ++id) spec.spec_mate_ability[id - 1].id = id;
        spec.spec_mate_ability[20] = {.id = 21, .mate_id = 5, .grade = 1, .condition_value = 1.5f, .n_value_1 = 20};
        spec.spec_mate_ability[21] = {
            .id = 22, .mate_id = 5, .grade = 2, .condition = 3, .condition_value = 4, .n_value_1 = 50};
        spec.spec_mate_ability[22] = {.id = 23, .mate_id = 5, .grade = 3, .n_value_1 = 60};
        spec.spec_localizing = {{.key = "mate_stats_desc_21", .en = "{0} {1} {2} {3}"},
                                {.key = "mate_stats_desc_22", .en = "{0}"}};
    });
    auto green = [](std::string text) { return "<color=#056c0c>" + text + "</color>"; };
    // At grade 2 the mate shows the texts of rows 21 and 22, but none for the grade 3 row 23. The
    // first text takes 1.5 and 20 from its own row, then 3 and 4, the condition and
    // condition_value of row 22; in the second text {0} is the n_value_1 of 50.
    EXPECT_EQ(Mate::Create(5, 2)->Desc(),
              (std::vector{green("1.5") + " " + green("20") + " " + green("3") + " " + green("4"), green("50")}));
}

TEST_F(PlayerMates, BoxesWaitForASlot) {
    std::vector<uint64_t> counts;
    auto heard = player->OnItemChange.Subscribe([&](const ItemChange& change) { counts.push_back(change.after); });
    auto box = player->AddMateBox(9999, "test");
    EXPECT_TRUE(main->GetNotification("shop/matePackOpen")->Value());
    EXPECT_EQ(box->State(), CountDownState::WAIT);
    box->slotIndex = player->GetAvailablePurificationSlotIndex();
    EXPECT_EQ(player->GetPurifyingSlot(1), box);
    // The box holds slot 1 by its slotIndex, and there is no other slot at first. Capacity can
    // grow once, to slot 2; the second request is refused.
    EXPECT_EQ(player->GetAvailablePurificationSlotIndex(), -1);
    EXPECT_TRUE(player->TryAddSlotCapacity());
    EXPECT_FALSE(player->TryAddSlotCapacity());
    EXPECT_EQ(player->GetAvailablePurificationSlotIndexes(), std::vector{2});
    box->targetDateTimeString = Utils::ConvertDateTimeToString(Timer::Time() + std::chrono::seconds(5));
    EXPECT_EQ(box->State(), CountDownState::UPDATE);
    loop.Advance(6);
    EXPECT_EQ(box->State(), CountDownState::EXPIRE);
    player->RemoveMateBox(box, "test");
    EXPECT_EQ(counts, (std::vector<uint64_t>{1, 0}));
}

TEST_F(PlayerMates, EveryDayBringsExpeditions) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_mate_task_level = {{.level = 1, .grade_1 = 1}, {.level = 2, .min_stage = 50, .grade_5 = 1}};
        spec.spec_mate_task_item.clear();
        // Ids 1 to 6 carry task grade 1 and 7 to 12 grade 2, so an id tells below whether a task
        // was drawn before stage 50 or after.
        for (int id = 1; id <= 12; ++id)
            spec.spec_mate_task_item.push_back(
                {.id = id, .task_grade = id <= 6 ? 1 : 2, .duration = 60, .fairy_grade_1 = 1, .probability = 1});
        spec.spec_option.push_back({0, "PET_QUEST_DAILY_RESET_MAX", 3});
    });
    auto ids = [&] {
        std::set<int> all;
        for (auto& task : player->GetMateTasks()) all.insert(task->taskId);
        return all;
    };
    player->UpdateMateTask();
    EXPECT_EQ(ids().size(), 3u);
    EXPECT_LE(*ids().rbegin(), 6);
    EXPECT_EQ(player->GetTimeRemainedForMateTaskReset().substr(0, 4), "14:5");  // it is nine o'clock
    auto sent = player->GetMateTasks()[0];
    sent->startTimeString = Timer::TimeString();
    sent->inProgress = {{1, 1, 1}};
    EXPECT_EQ(sent->TaskState(), MateTask::State::InProgress);

    main->GetRoleStatSystem().SetCachedValue({.add_mate_task_count = 1});
    player->UpdateMateTask();
    EXPECT_EQ(player->GetMateTaskCount(), 4);
    player->SetStage(50);
    // With the last reset on an earlier day, the update replaces the waiting tasks but keeps the
    // one in progress at the front. The day's number is 3 plus 1 from the stat, so 1 kept and 4
    // new make 5.
    player->GetMateTaskDataSet().lastResetDateString = "2026/01/04 00:00:00";
    EXPECT_TRUE(player->IsMateTaskResetTimeOver());
    player->UpdateMateTask();
    EXPECT_EQ(player->GetMateTaskCount(), 5);
    EXPECT_EQ(player->GetMateTasks()[0], sent);
    EXPECT_GT(player->GetMateTasks()[1]->taskId, 6);
    sent->inProgress.clear();  // the table asks for one
    EXPECT_EQ(sent->TaskState(), MateTask::State::Wait);
    player->CompleteMateTask(sent);
    EXPECT_EQ(player->GetMateTaskCount(), 4);

    player->GetMateTaskDataSet().AddNewTask();  // as many wait as a day brings
    EXPECT_EQ(player->GetMateTaskCount(), 4);
    sent->taskId = 99;
    EXPECT_THROW(sent->TargetTime(), std::out_of_range);
}
}
}
