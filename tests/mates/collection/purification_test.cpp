#include "mates/collection/purification.h"
#include "data/save/game_play_data.h"
#include "data/save/mates/mate.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/player_option.h"
#include "data/save/shop/season_pass_info.h"

#include "core/dates.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "missions/task_system.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
constexpr int AmberBox = 1101, BigSurpriseBox = 1299, SureBox = 2004;

class MateBoxes : public PlayedGame {
protected:
    void SetUp() override { Start(); }

    void Start() {
        StartGame();
        Save().Option().mateOpened = true;
        Save().GetMateDataSet().acquiredMateCount = 1;  // for the first he would not wait long
    }

    static Purification::Box Purify(int id, std::chrono::seconds left) {
        auto box = Save().AddMateBox(id, "test");
        EXPECT_TRUE(Purification::Start(box));
        box->targetDateTimeString = Utils::ConvertDateTimeToString(Timer::Time() + left);
        MainController::Instance()->UpdateCountDownSystemOne();
        return box;
    }

    static bool IsLit(const std::string& path) { return MainController::Instance()->GetNotification(path)->Value(); }
};

TEST_F(MateBoxes, TakeTheFreeSlotsAndKeepTheirDotsAndReminders) {
    const auto& reminders = program->services.Scheduled();
    auto first = Save().AddMateBox(AmberBox, "test"), second = Save().AddMateBox(AmberBox, "test");
    PlayFor(1.1);
    EXPECT_TRUE(IsLit(NotificationPath::MateBoxReady(1)));
    EXPECT_FALSE(IsLit(NotificationPath::MateBoxReady(2)));

    EXPECT_TRUE(Purification::Start(first));
    EXPECT_FALSE(Purification::Start(second));
    EXPECT_FALSE(IsLit(NotificationPath::MateBoxReady(1)));
    EXPECT_NEAR(reminders.at(LocalNotification::FirstBoxReady).inSeconds, 1800, 1);

    Save().TryAddSlotCapacity();
    EXPECT_FALSE(Purification::Start(first));
    Purify(AmberBox, 300s);  // too soon to be worth a reminder
    EXPECT_FALSE(reminders.contains(LocalNotification::SecondBoxReady));

    Save().SetCurrency(CurrencyType::GEM, first->GetPrice());
    Purification::Skip(first);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM), 0u);
    EXPECT_TRUE(reminders.empty());
    EXPECT_TRUE(IsLit(NotificationPath::MateBoxFinished(1)));
}

TEST_F(MateBoxes, KeepNobodyWaitingForHisFirstMate) {
    auto& owned = Save().GetMateDataSet();
    owned.acquiredMateCount = 0;
    auto first = Save().AddMateBox(BigSurpriseBox, "test"), second = Save().AddMateBox(BigSurpriseBox, "test");
    EXPECT_EQ(first->TotalTime(), "5S");
    EXPECT_TRUE(Purification::Start(first));
    PlayFor(5.1);
    Purification::ProcessReward(first);
    EXPECT_EQ(owned.mateList.size(), 3u);
    EXPECT_EQ(second->TotalTime(), "2H");

    // As an older save has it.
    EXPECT_TRUE(Purification::Start(second));
    owned.acquiredMateCount = 0;
    Save().Save();
    PlayFor(.02);
    StartGame();
    EXPECT_LE(Save().GetPurifyingSlot(1)->RemainedTime(), 5s);
}

TEST_F(MateBoxes, AreSkippedOnceForAPriceByTheFiveMinutes) {
    auto box = Purify(AmberBox, 1h);
    const std::pair<std::chrono::seconds, uint64_t> prices[] = {{299s, 2}, {599s, 2}, {601s, 4}, {25h, 200}};
    for (auto [left, price] : prices) {
        box->targetDateTimeString = Utils::ConvertDateTimeToString(Timer::Time() + left);
        EXPECT_EQ(box->GetPrice(), price) << left.count();
    }

    Save().SetCurrency(CurrencyType::GEM, 199);
    Purification::Skip(box);
    EXPECT_EQ(box->State(), CountDownState::UPDATE);

    Save().SetCurrency(CurrencyType::GEM, 300);
    Purification::Skip(box);
    Purification::Skip(box);
    EXPECT_EQ(box->State(), CountDownState::EXPIRE);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM), 100u);
}

TEST_F(MateBoxes, PayOnceAndAreSavedBeforeTheirShow) {
    Save().SetStage(SpecDataController::GetOptionValue("SEASONPASS_OPEN_STAGE"));
    int counted = 0;
    auto heard = MainController::Instance()->GetTaskSystem().OnPurificationCountAdded.Subscribe(
        [&](int boxes) { counted += boxes; });
    auto box = Purify(AmberBox, 2s);
    Purification::ProcessReward(box);
    EXPECT_TRUE(Save().GetAllMates().empty());

    PlayFor(2.1);
    Purification::ProcessReward(box);
    Purification::ProcessReward(box);
    EXPECT_EQ(counted, 1);
    EXPECT_FALSE(IsLit(NotificationPath::MateBoxFinished(1)));
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));

    heard = {};
    PlayFor(.02);
    Start();
    EXPECT_TRUE(Save().GetAllMateBoxes().empty());
    EXPECT_EQ(Save().GetGamePlayData().mateOpenCnt, 1);
    EXPECT_EQ(Save().GetSeasonPassInfo()._obscuredCnt, 20);
    ASSERT_EQ(Save().GetAllMates().size(), 3u);
    for (auto& mate : Save().GetAllMates()) EXPECT_EQ(mate->Area(), 1);
}

TEST_F(MateBoxes, HoldWhatTheirRowsSay) {
    struct Case {
        int box, id, grade;  // id 0: any
        const char *grades, *time;
    };

    for (Case one : {Case{MateBoxItem::TutorialId, 1, 1, "C", "5S"}, Case{SureBox, 0, 4, "S", "6H"}}) {
        auto box = Purify(one.box, 0s);
        EXPECT_EQ(box->GradeRange(), one.grades);
        EXPECT_EQ(box->TotalTime(), one.time);

        Purification::ProcessReward(box);
        const Mate& mate = *Save().GetAllMates().back();
        EXPECT_EQ(mate.grade, one.grade);
        EXPECT_TRUE(!one.id || mate.id == one.id);
    }
    EXPECT_EQ(Save().GetAllMates().size(), 2u);
    EXPECT_EQ(Save().AddMateBox(BigSurpriseBox, "test")->GradeRange(), "C~S");
}

TEST_F(MateBoxes, CountOnWhileTheGameIsClosed) {
    DateTime started = Timer::Time();
    Purify(AmberBox, 26h);
    Save().Save();
    PlayFor(.02);

    options.date = started + 1h;
    Start();
    EXPECT_EQ(Utils::GetClockText(Save().GetPurifyingSlot(1)->RemainedTime()).substr(0, 6), "24:59:");
}
}
}
