/*
 * Checks the VIP screen, its notification dots, the HUD and VipRules against levels and points
 * written into the saved VIP info. The saved level and the tabs count from zero, while the texts
 * on screen and the dots count from one, so tab 0 and dot 1 both belong to VIP 1.
 */
#include "passes/screens/dialog_vip.h"
#include "data/save/shop/vip_info.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "stage/orv_game.h"
#include "stage/screens/hud_keys.h"
#include "support/loyal_player.h"

namespace Orvane {
namespace {
class VipScreen : public LoyalPlayer {
protected:
    static bool IsDotLit(int tab) {
        return MainController::Instance()->GetNotification(NotificationPath::VipTab(tab))->Value();
    }
};

TEST_F(VipScreen, PaysEachRewardOfAHeldLevelOnce) {
    Open(DialogType::DialogVip);
    uint64_t before = Gems();

    Click("DialogVip/_tabs[1]");
    Click("DialogVip/_cellRewards[0]");
    EXPECT_EQ(Gems(), before);

    Click("DialogVip/_tabs[0]");
    for (const char* cell : {"_cellRewards[0]", "_cellRewards[1]", "_cellRewards[2]"}) {
        // The dot has to stay lit until the last of the three rewards has been taken.
        EXPECT_TRUE(IsDotLit(1));
        Click(cell);
        CloseReward();
    }
    // A second click on a paid reward adds nothing to the 75.
    Click("_cellRewards[0]");
    EXPECT_EQ(Gems(), before + 75);
    EXPECT_FALSE(IsDotLit(1));

    EXPECT_FALSE(IsDotLit(2));
    // Enough for the second level, whose dot lights while the first level's rewards stay claimed.
    Save().GetVipInfo().AddPoint(100);
    PlayFor(.1);
    EXPECT_TRUE(IsDotLit(2));
    EXPECT_EQ(TextAt("_txtMyVip"), "VIP 2") << "he sees what he has now";
    Find<SelectTeam>("DialogVip/_sg").Select(1);
    EXPECT_EQ(Find<ClaimableReward>("_cellRewards[0]").State(), ClaimState::Claimed);
}

TEST_F(VipScreen, ANewLevelShowsOnTheHudAndGrowsTheTailAtOnce) {
    constexpr int pointsToFourthLevel = 500;
    auto tail = [] { return std::string(ORVGame::Hero()->_skeleton->PictureOf("tail-3")); };
    std::string plainTail = tail();
    HudKeys::Instance()->RefreshDailyRwdBtn();

    Save().GetVipInfo().AddPoint(pointsToFourthLevel);
    PlayFor(.1);
    EXPECT_EQ(TextAt("_goVipBtn/_txtVip"), "VIP 4");
    EXPECT_NE(tail(), plainTail);
}

TEST_F(VipScreen, OpensOnThePlayersOwnTabWhereAFingerGetsToIt) {
    for (int level : {1, 5, 9, 10, 13, 19, 20}) {
        Save().GetVipInfo()._obscuredVip = level - 1;
        Open(DialogType::DialogVip);
        PlayFor(.5);

        EXPECT_EQ(TextAt("_txtMyVip"), fmt::format("VIP {}", level));
        EXPECT_EQ(WhyUnreachable(*FindAll("DialogVip/_tabs")[level - 1]), "") << level;
        // Level 20 is the highest, so there is no next level for the bar to fill towards.
        EXPECT_EQ(IsShown("_sldPoint"), level < 20);
        DialogManager::Instance()->CloseAll();
    }
}

TEST_F(VipScreen, AddsUpTheLevelsAndPutsWhatIsNewFirst) {
    auto valueOf = [](const std::vector<VipRules::Benefit>& lines, std::string_view key) {
        auto line = std::ranges::find(lines, key, &VipRules::Benefit::key);
        return line == lines.end() ? 0 : line->value;
    };

    VipRules::Benefits eighth = VipRules::BenefitsOf(8);
    EXPECT_FLOAT_EQ(valueOf(eighth.main, "stage_gold_add_per"), 30);
    EXPECT_FLOAT_EQ(valueOf(eighth.main, "attack_damage_per_vip"), 5);
    EXPECT_FLOAT_EQ(valueOf(eighth.tail, "attack_damage_per_vip"), 15);
    EXPECT_EQ(eighth.main[1].key, "rebirth_add_stone_per");
    EXPECT_TRUE(eighth.main[1].isNew);
    // New benefits come first, and the change from new to held falls between index 1 and 2.
    EXPECT_FALSE(eighth.main[2].isNew);

    // The player now holds more than level 8, so nothing that level 8 gives can be new to him.
    Save().GetVipInfo()._obscuredVip = 8;
    EXPECT_FALSE(std::ranges::any_of(VipRules::BenefitsOf(8).main, &VipRules::Benefit::isNew));
}
}
}
