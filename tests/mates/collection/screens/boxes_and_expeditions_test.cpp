#include "core/dates.h"
#include "core/main_controller.h"
#include "core/timer.h"
#include "data/save/mates/mate.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/mates/mate_task.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;

class MatePages : public PlayedGame {
protected:
    void SetUp() override {
        StartWithoutMonsters();
        Save().Option().mateOpened = true;
        Save().GetMateDataSet().acquiredMateCount = 1;  // for the first he would not wait long
        Save().GetMateTasks().clear();
    }

    // Two mates of grade C, the first from region 1; two hours.
    static std::shared_ptr<MateTask> OpenExpedition() {
        auto task = Save().GetMateTasks().emplace_back(std::make_shared<MateTask>());
        task->taskId = 11;
        for (int id : {1, 2, 15}) Save().AddMate(Mate::Create(id, /*grade=*/1));

        Open(DialogType::DialogMate);
        Tap("DialogMate/selectGroup/_tabs[2]");
        Tap("buttonStart");
        return task;
    }
};

TEST_F(MatePages, ABoxGoesFromTheInventoryThroughItsSlotToItsMates) {
    Save().AddMateBox(1101, "test");
    auto better = Save().AddMateBox(1202, "test");
    Open(DialogType::DialogMate);

    Tap("purificationSlotModels[0]/slotButton");
    EXPECT_EQ(TextAt("alertText"), "First pick a box below.");
    Tap("boxOpenButton[0]");
    EXPECT_EQ(Toast(), "");
    EXPECT_EQ(TextAt("regionName"), "Sunbaked Canyon");
    Tap("buttonChanceDetail");
    EXPECT_EQ(FindAll("chanceValues").size(), 4u);
    EXPECT_EQ(TextAt("chanceValues[1]"), "38.0%");

    Tap("buttonStartPurify");
    EXPECT_EQ(Save().GetPurifyingSlot(1), better);
    EXPECT_EQ(FindAll("boxOpenButton").size(), 1u);
    EXPECT_EQ(TextAt("remainedTime").substr(0, 7), "01:59:5");
    Rect paid = AreaOnScreen(Find("skipButton"));

    better->targetDateTimeString = Utils::ConvertDateTimeToString(Timer::Time() + 2s);
    PlayFor(2.3);
    EXPECT_FALSE(AreaOnScreen(Find("touchAlertRect")).Meets(paid)) << "who opens one after the other would pay";
    Tap("touchAlertRect");
    EXPECT_EQ(Save().GetAllMates().size(), 3u);
    EXPECT_TRUE(TextAt("purificationSlotModels[0]/empty/_free").ends_with("Pick one below!"));
}

TEST_F(MatePages, OnePressChoosesAnotherBoxAndAHurriedClickOnStartPressesNothingBelow) {
    for (int id : {1101, 1202}) Save().AddMateBox(id, "test");
    Open(DialogType::DialogMate);
    Tap("boxOpenButton[0]");
    std::string first = TextAt("mateBoxName");
    PlayFor(1);
    ClickAt(AreaOnScreen(Find("boxOpenButton[1]")).Centre());
    PlayFor(.5);
    EXPECT_NE(TextAt("mateBoxName"), first);

    Vec2 start = AreaOnScreen(Find("buttonStartPurify")).Centre();
    for (int clicks = 0; clicks < 2; ++clicks) {
        ClickAt(start);
        PlayFor(.1);
    }
    EXPECT_TRUE(Save().GetPurifyingSlot(1));
    EXPECT_FALSE(IsShown("purchaseSlotButton"));
}

TEST_F(MatePages, WhoeverClicksOnWhereHeHasStartedABoxPaysNothingAndIsAskedNothing) {
    constexpr uint64_t gems = 1'000;
    Save().SetCurrency(CurrencyType::GEM, gems);
    Open(DialogType::DialogMate);
    for (int slot : {1, 2}) {  // the second is locked at first, and later free beside a box that counts down
        for (Vec2 place : {Vec2{-.45f, 0}, {-.2f, .4f}, {0, -.4f}, {.2f, .4f}, {.45f, 0}, {.45f, -.4f}}) {
            auto box = Save().AddMateBox(1101, "test");
            PlayFor(.1);
            Tap("boxOpenButton");
            Rect start = AreaOnScreen(Find("buttonStartPurify"));
            for (int clicks = 0; clicks < 3; ++clicks) {
                ClickAt(start.Centre() + Vec2{place.x * start.w, place.y * start.h});
                PlayFor(.6);
                EXPECT_FALSE(IsShown("purchaseSlotButton")) << slot << ": " << place.x << " " << place.y;
            }
            EXPECT_EQ(Save().GetPurifyingSlot(slot), box);
            EXPECT_EQ(Gems(), gems);
            Save().RemoveMateBox(box, "test");
        }
        Save().AddMateBox(1101, "test")->StartPurifty(/*slot=*/1);
        Save().TryAddSlotCapacity();
    }
}

TEST_F(MatePages, TheLockedSlotIsBoughtAndHurriesItsBox) {
    Save().SetCurrency(CurrencyType::GEM, 510);
    Open(DialogType::DialogMate);
    Tap("spawningPool/_buy");
    Tap("purchaseSlotButton");

    auto box = Save().AddMateBox(1101, "test");
    Tap("boxOpenButton");
    Tap("buttonStartPurify");
    PlayFor(1);
    Tap("skipButton");
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM), 0u);
    EXPECT_TRUE(IsShown("touchAlertRect"));
    EXPECT_EQ(TextAt("purificationSlotModels[1]/empty/_free"), "Room for a box") << "there is none to pick";
}

TEST_F(MatePages, AnExpeditionKeepsThePickedMateAndIsCalledHome) {
    auto task = OpenExpedition();
    Tap("startTaskButton");
    EXPECT_EQ(task->TaskState(), MateTask::State::Wait);

    Tap("mateTaskDetail/mateSlots[1]/_cell");
    EXPECT_EQ(FindAll("mateSelectUI/mateSlot").size(), 3u);
    Tap("mateSelectUI/mateSlot[0]");
    Tap("autoSelectButton");
    Vec2 start = AreaOnScreen(Find("startTaskButton")).Centre();
    Tap("startTaskButton");
    ASSERT_EQ(task->inProgress.size(), 2u);
    EXPECT_EQ(task->inProgress[0].mateId, 2);
    EXPECT_EQ(task->inProgress[1].mateId, 1);

    Save().SetCurrency(CurrencyType::GEM, 100);
    ClickAt(start);  // the second half of a double click
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM), 100u);
    EXPECT_EQ(TextAt("buttonJewelReward/currencyValue"), "100/46");
    Tap("buttonJewelReward");
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM), 100u - 46);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
    EXPECT_FALSE(IsShown("mateTaskDetail"));
    EXPECT_TRUE(IsShown("emptyAlert"));
}

TEST_F(MatePages, TheBackKeyLeavesOneStepAtATime) {
    auto expectLeft = [](std::initializer_list<const char*> panels) {
        for (auto* panel : panels) {
            EXPECT_TRUE(IsShown(panel)) << panel;
            Press(Key::Escape);
            EXPECT_FALSE(IsShown(panel)) << panel;
        }
    };
    Save().AddMateBox(1101, "test");
    OpenExpedition();
    Tap("mateTaskDetail/mateSlots[1]/_cell");
    expectLeft({"mateSelectUI", "mateTaskDetail"});

    for (auto* key : {"DialogMate/selectGroup/_tabs[0]", "boxOpenButton", "buttonChanceDetail"}) Tap(key);
    expectLeft({"chanceDetailRoot", "mateBoxDetail", "DialogMate"});
}

TEST_F(MatePages, AnAdvertisementShortensOnceAndThenHasToWait) {
    auto task = OpenExpedition();
    auto box = Save().AddMateBox(1202, "test");
    box->StartPurifty(/*slot=*/1);
    Tap("autoSelectButton");
    Tap("startTaskButton");

    Tap("buttonAdReward");
    EXPECT_EQ(task->amountSubRemained, 0);

    Stat freeOfAdvertisements = HeroStat();
    freeOfAdvertisements.ad_remove = 1;
    MainController::Instance()->GetRoleStatSystem().SetCachedValue(freeOfAdvertisements);
    for (int presses = 0; presses < 2; ++presses) Tap("buttonAdReward");
    EXPECT_NEAR(task->RemainedTimeSpan() / 1s, 3600, 5);

    Tap("DialogMate/selectGroup/_tabs[0]");
    for (int presses = 0; presses < 2; ++presses) Tap("accelerateButton");
    EXPECT_NEAR(box->RemainedTime() / 1s, 5400, 5);
}

TEST_F(MatePages, MidnightRenewsTheListAndClosesThePanelOfADroppedExpedition) {
    OpenExpedition();
    Save().GetMateTaskDataSet().lastResetDateString = Utils::ConvertDateTimeToString(Timer::Time() - 24h + 2s);
    PlayFor(2.3);

    EXPECT_FALSE(IsShown("mateTaskDetail"));
    EXPECT_EQ(FindAll("buttonStart").size(), 3u);
}
}
}
