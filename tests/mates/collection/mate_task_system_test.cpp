#include "mates/collection/mate_task_system.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/player_data.h"

#include "core/dates.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
using State = MateTask::State;
constexpr int ForGems = 2;     // one mate of grade C, an hour, 15 gems
constexpr int ToTheWood = 11;  // two of grade C, the first from region 1

class Expeditions : public PlayedGame {
protected:
    void SetUp() override {
        StartGame();
        Save().Option().mateOpened = true;
        EXPECT_EQ(Save().GetMateTaskCount(), 3);
        Save().GetMateTasks().clear();
    }

    static MateTaskSystem::Expedition Offer(int id) {
        auto task = Save().GetMateTasks().emplace_back(std::make_shared<MateTask>());
        task->taskId = id;
        return task;
    }

    static int AddMate(int region, int grade) {
        const auto& rows = SpecDataController::Instance()->GetMateSpecDataAll();
        auto mate = Mate::Create(std::ranges::find(rows, region, &MateSpecData::region)->id, grade);
        Save().AddMate(mate);
        return mate->uid;
    }

    static bool IsLit(std::string_view path) { return MainController::Instance()->GetNotification(path)->Value(); }
};

TEST_F(Expeditions, TakeEachFittingMateOnceUntilItIsHome) {
    auto wood = Offer(ToTheWood), other = Offer(ForGems);
    AddMate(/*region=*/1, /*grade=*/2);
    int local = AddMate(/*region=*/1, /*grade=*/1);
    EXPECT_EQ(wood->FillPlaces(), (std::vector{local, 0}));
    EXPECT_FALSE(MateTaskSystem::StartTask(wood, wood->FillPlaces()));

    int stranger = AddMate(/*region=*/2, /*grade=*/1);
    EXPECT_EQ(wood->FillPlaces({0, local}), (std::vector{0, local}));
    MateTaskSystem::UpdateNotifications();
    EXPECT_TRUE(IsLit(NotificationPath::MateTaskReady));

    EXPECT_TRUE(MateTaskSystem::StartTask(wood, {local, stranger}));
    EXPECT_FALSE(other->CanStart());
    EXPECT_FALSE(IsLit(NotificationPath::MateTaskReady));

    wood->Skip();
    EXPECT_TRUE(other->CanStart());
    EXPECT_GT(wood->GetSortingOrder(), other->GetSortingOrder());
}

TEST_F(Expeditions, AreSkippedOnceAndPayOnce) {
    auto task = Offer(ForGems);
    ASSERT_TRUE(MateTaskSystem::StartTask(task, {AddMate(/*region=*/1, /*grade=*/1)}));
    EXPECT_FALSE(MateTaskSystem::ClaimTaskReward(task));

    PlayFor(1);
    Save().SetCurrency(CurrencyType::GEM, 21);
    EXPECT_FALSE(MateTaskSystem::Skip(task));
    Save().SetCurrency(CurrencyType::GEM, 30);
    EXPECT_TRUE(MateTaskSystem::Skip(task));
    EXPECT_FALSE(MateTaskSystem::Skip(task));
    EXPECT_TRUE(IsLit(NotificationPath::MateTaskFinished));

    EXPECT_TRUE(MateTaskSystem::ClaimTaskReward(task));
    EXPECT_FALSE(MateTaskSystem::ClaimTaskReward(task));
    EXPECT_FALSE(IsLit(NotificationPath::MateTaskFinished));

    PlayFor(.02);
    StartGame();
    EXPECT_EQ(PlayerDataController::Instance()->GetCurrency(CurrencyType::GEM), 30u - 22 + 15);
    EXPECT_EQ(PlayerDataController::Instance()->GetMateTaskCount(), 0);
}

TEST_F(Expeditions, AreShortenedByTheirRelic) {
    const auto& relics = SpecDataController::Instance()->GetRelicsArray();
    RelicsDataSet& owned = Save().GetRelicsDataSet();
    for (const auto& row : relics) owned.relicDatas.push_back(std::make_shared<RelicData>(row.id, 1, 0));
    owned.RefreshStatData();
    float cut = owned.GetRelicStatData(RelicEffect::ExpeditionTimePer);
    ASSERT_GT(cut, 0);

    auto task = Offer(ForGems);
    MateTaskSystem::StartTask(task, {AddMate(/*region=*/1, /*grade=*/1)});
    EXPECT_NEAR(task->CalculatedTotalDuration() / 1s, 36 * (100 - cut), 1);
    EXPECT_NEAR(task->RemainedTimeSpan() / 1s, 36 * (100 - cut), 2);
}

TEST_F(Expeditions, ThatADayHasDroppedCannotBeStarted) {
    auto dropped = Offer(ForGems);
    Save().GetMateTaskDataSet().lastResetDateString = Utils::ConvertDateTimeToString(Timer::Time() - 25h);
    MainController::Instance()->ResumeApplication();
    ASSERT_TRUE(PlayUntil([&] { return Save().GetMateTaskCount() == 3; }, 5));

    EXPECT_FALSE(MateTaskSystem::StartTask(dropped, {AddMate(/*region=*/1, /*grade=*/1)}));
}

TEST_F(Expeditions, HaveLevelsThatAreEqualStepsOfTheirGauge) {
    Save().GetPlayerData()._bestStageObscured = 1000;  // half the way from the second level to the third, of four
    EXPECT_NEAR(MateTaskSystem::LevelProgress(), .5f, .001f);
}
}
}
