// The gifts of the first seven days, and that of the community.
#include "rewards/gifts.h"
#include "data/save/player_data.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/tables/dialogues.h"
#include "missions/tutorial_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/hud_keys.h"
#include "support/moody_server.h"

namespace Orvane {
namespace {
using GiftDialogs = MoodyServer;

bool IsDotLit() { return MainController::Instance()->GetNotification(NotificationPath::DailyReward)->Value(); }

TEST_F(GiftDialogs, OneADayUntilTheRowIsFinished) {
    StartGame();
    EXPECT_TRUE(IsShown("_dailyRewardCell"));
    EXPECT_FALSE(IsDotLit());
    Save().GetPlayerData().obscuredlevel = 5;
    uint64_t before = Gems();

    for (size_t day = 1; day <= Gifts::Days; ++day) {
        EXPECT_TRUE(IsShown("_goDailyRewardBtn"));
        // Level and waiting time are changed directly in the save, so the keys are asked to look
        // again before the dot is read.
        HudKeys::Instance()->RefreshDungeonTitleUI(eStageType::Wave);
        EXPECT_TRUE(IsDotLit());

        Open(DialogType::DialogDailyReward);
        Click("_btnCollect");
        // A second collecting on the same day must pay nothing: the sum of gems and the count of
        // checks would show it.
        Gifts::Collect();
        EXPECT_EQ(FindAll("DialogDailyReward/_goCheck").size(), day);
        EXPECT_FALSE(IsShown("_btnCollect") || IsShown("_dailyRewardCell") || IsDotLit());

        DialogManager::Instance()->CloseAll();
        // Moves the end of the wait, so that the next gift is due without a day being played.
        Save().GetPlayerData().dailyReward._rewardEndTime = "2026/01/04 09:00:00";
    }
    // Gems come to 350 over the seven days, each amount once.
    EXPECT_EQ(Gems(), before + 30 + 60 + 80 + 180);

    EXPECT_FALSE(IsShown("_goDailyRewardBtn")) << "nothing is left behind it";
    // Saved, so that the restart reads a finished row.
    Save().Save();
    StartGame();
    EXPECT_FALSE(IsShown("_goDailyRewardBtn") || IsDotLit());
    TutorialController::StartDialogue(Dialogue::DailyGift);
    EXPECT_FALSE(TutorialController::IsHoldingOn()) << "it would point at that key";
}

TEST_F(GiftDialogs, OnePressOfAKeyTakesOneThing) {
    StartGame();
    Open(DialogType::DialogDailyReward);
    Press(Key::Space);
    // The reward dialog ignores keys that come too soon after it opens; without this second the
    // next press would be lost.
    PlayFor(1);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));

    Press(Key::Space);
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogReward));
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogDailyReward)) << "it lay below";
}

TEST_F(GiftDialogs, TheCommunityPaysForTheFirstVisitOnly) {
    StartGame();
    uint64_t before = Gems();
    for (int visit = 0; visit < 2; ++visit) {
        Open(DialogType::DialogDiscord);
        Click("_visit");
        EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogDiscord));
        // The same sum in both rounds: the first visit adds 200, the second nothing.
        EXPECT_EQ(Gems(), before + 200);
        EXPECT_EQ(Toast(), "") << "without a page, nothing has failed";
        DialogManager::Instance()->CloseAll();
    }
}
}
}
