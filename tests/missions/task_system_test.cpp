#include "missions/task_system.h"
#include "data/save/player_data.h"
#include "data/save/player_option.h"
#include "data/tables/stage_rows.h"

#include "core/dates.h"
#include "core/notification_paths.h"
#include "missions/screens/task_element_root.h"
#include "missions/screens/task_element_ui.h"
#include "passes/vip_rules.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"
#include "support/running_game.h"
#include "support/veteran.h"
#include "ui/navigator.h"

namespace Orvane {
namespace {
constexpr int Kills = 1, Bosses = 2, Boxes = 7, FirstMilestone = 9, WeeklyKills = 101;

PlayerTask& TaskOf(int id) {
    auto player = PlayerDataController::Instance();
    auto& tasks = id < WeeklyKills ? player->GetDailyTaskAll() : player->GetWeeklyTaskAll();
    return **std::ranges::find(tasks, id, &PlayerTask::id);
}

class DailyTasks : public RunningGame {
protected:
    DailyTasks() {
        Play();
        player->Option().taskOpened = true;
        tasks.InitializeSystem();
    }

    bool IsDotLit() const { return main->GetNotification(NotificationPath::Tasks)->Value(); }

    void Sleep(std::chrono::seconds time) {
        loop.Frame(double(time.count()));
        tasks.UpdateSystem();
    }

    TaskSystem& tasks = main->GetTaskSystem();
};

TEST_F(DailyTasks, CountOnlyOnceTheyAreOpenAndPayOnce) {
    player->Option().taskOpened = false;
    tasks.OnNormalMonsterKillCountAdded.Raise(500);
    player->Option().taskOpened = true;
    tasks.OnNormalMonsterKillCountAdded.Raise(299);
    EXPECT_EQ(TaskOf(WeeklyKills).currentValue, 299);

    uint64_t gems = player->GetCurrency(CurrencyType::GEM);
    tasks.ProcessReward(TaskOf(Kills));
    EXPECT_FALSE(IsDotLit());

    tasks.OnNormalMonsterKillCountAdded.Raise(2);
    EXPECT_TRUE(IsDotLit());
    tasks.ProcessReward(TaskOf(Kills));
    tasks.ProcessReward(TaskOf(Kills));
    EXPECT_EQ(player->GetCurrency(CurrencyType::GEM), gems + 20);
    EXPECT_FALSE(IsDotLit());
}

TEST_F(DailyTasks, AMilestoneCountsClaimsButNotItsOwn) {
    for (int id = 1; id <= 3; ++id) {
        TaskOf(id).currentValue = 1'000;
        tasks.ProcessReward(TaskOf(id));
    }
    tasks.ProcessReward(TaskOf(FirstMilestone));

    EXPECT_TRUE(TaskOf(FirstMilestone).completed);
    EXPECT_EQ(TaskOf(FirstMilestone + 1).currentValue, 3);
}

TEST_F(DailyTasks, TheHerosBonusMultipliesByWholeNumbersButNeverAnId) {
    const TaskSpecData piece{.group = int(eTaskGroup::Daily), .reward_type = "equipment", .reward_count = 7};
    auto gems = [](int id) { return TaskSystem::GetRewardData(*TaskSystem::Spec(TaskOf(id))).cnt; };
    int daily = gems(Kills), weekly = gems(WeeklyKills);

    for (auto [bonus, factor] : {std::pair{1.5f, 1}, {2.7f, 2}}) {
        main->GetRoleStatSystem().SetCachedValue({.daily_task_reward = bonus});
        EXPECT_EQ(gems(Kills), factor * daily);
        EXPECT_EQ(gems(WeeklyKills), weekly);
        EXPECT_EQ(TaskSystem::GetRewardData(piece).itemIdx, 7);
    }
}

TEST_F(DailyTasks, PayGemsWhereVipPointsWouldCountForNothing) {
    player->GetVipInfo()._obscuredVip = VipRules::HighestLevel - 1;
    uint64_t gems = player->GetCurrency(CurrencyType::GEM);
    TaskOf(Boxes).currentValue = 1;
    tasks.ProcessReward(TaskOf(Boxes));
    EXPECT_EQ(player->GetCurrency(CurrencyType::GEM), gems + 20);
}

TEST_F(DailyTasks, AreRenewedAtMidnightAndOnTheWeekdayOfTheBaseDate) {
    using namespace std::chrono_literals;
    EXPECT_EQ(Utils::ConvertDateTimeToString(TaskSystem::Tomorrow()), "2026/01/06 00:00:00");
    EXPECT_EQ(Utils::ConvertDateTimeToString(TaskSystem::NextWeek()), "2026/01/12 00:00:00");
    tasks.OnNormalMonsterKillCountAdded.Raise(300);

    Sleep(14h + 59min);
    EXPECT_EQ(TaskOf(Kills).currentValue, 300);

    Sleep(2min);
    EXPECT_EQ(TaskOf(Kills).currentValue, 0);
    EXPECT_EQ(TaskOf(WeeklyKills).currentValue, 300);
    EXPECT_FALSE(IsDotLit());

    Sleep(6 * 24h);
    EXPECT_EQ(TaskOf(WeeklyKills).currentValue, 0);
}

TEST(TaskMilestones, FillTheBarStretchByStretch) {
    ProgressRoot bar;
    bar.Set(0, 7, 5);
    EXPECT_NEAR(bar.Fill(), .37f, .001f) << "a bar with one milestone";

    bar.Set(1, 7, 10);
    bar.Set(2, 7, 20);
    EXPECT_NEAR(bar.Fill(), .494f, .001f);
}

using TaskDialog = PlayedGame;

TEST_F(TaskDialog, PutsWhatCanBeClaimedFirstAndLeadsToTheRest) {
    StartGame();
    PlayerDataController::Instance()->Option().taskOpened = true;
    PlayerDataController::Instance()->Option().reinforceOpened = true;
    TaskSystem& tasks = MainController::Instance()->GetTaskSystem();
    tasks.OnBeastKillCountAdded.Raise(25);
    tasks.OnReinforceValueAdded.Raise(29);

    Open(DialogType::DialogTask);
    EXPECT_EQ(TextAt("DialogTask/progress[0]"), "20/20");
    Click("DialogTask/buttonClaim");
    EXPECT_TRUE(TaskOf(Bosses).completed);
    EXPECT_EQ(TextAt("DialogTask/_claimed"), "1");
    ASSERT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
    DialogManager::Instance()->Close(DialogType::DialogReward);

    Click("DialogTask/buttonNavigate[0]");
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogTask));
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReinforce));
}

TEST_F(TaskDialog, ItsWaysAndThoseOfTheNoviceGuideArrive) {
    using enum DialogType;
    StartGame();
    BecomeVeteran();
    StartFight();

    const std::pair<const char*, DialogType> ways[] = {{"returning_count", DialogRebirth},
                                                       {"dungeon_enter_count", DialogDungeon},
                                                       {"equipment_acquisition_count", DialogShop},
                                                       {"purification_count", DialogMate}};
    for (auto [taskType, dialog] : ways) {
        DialogManager::Instance()->CloseAll();
        TaskElementUI::LeadTo(taskType, Open(DialogTask));
        PlayFor(.5);
        EXPECT_TRUE(DialogManager::IsOpened(dialog)) << taskType;
    }

    const std::pair<int, const char*> guides[] = {
        {0, "DialogRebirth/_rebirth"}, {2, "abilitySettings"}, {3, "_eqDaily"}};
    for (auto [place, shown] : guides) {
        DialogManager::Instance()->CloseAll();
        Open(DialogNoviceGuide);
        Click(fmt::format("DialogNoviceGuide/guideButtons[{}]", place));
        PlayFor(.5);
        EXPECT_TRUE(IsShown(shown)) << shown;
    }

    PlayerData& save = Save().GetPlayerData();
    auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    for (auto [stagesLeft, word] : {std::pair{1, "boss_kill_count_alert"}, {0, "temp10"}}) {
        save.LockBestLevel = int(Save().GetStage()) + stagesLeft;
        save.RepeatBestLevelNumber = 1;
        TaskElementUI::LeadTo("boss_kill_count", Open(DialogTask));
        PlayFor(.3);
        EXPECT_EQ(Toast(), ToLocalizedString(word));
    }
    stillBattle.LetGo();

    DialogManager::Instance()->CloseAll();
    TaskElementUI::LeadTo("rush_count", Open(DialogTask));
    PlayFor(.5);
    ASSERT_TRUE(Navigator::Instance()->Current);
    EXPECT_EQ(WhyUnreachable(Navigator::Instance()->Current->GetNode()), "");
}
}
}
