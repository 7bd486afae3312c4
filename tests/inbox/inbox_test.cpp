// The inbox, gift codes and links, against a server in every mood.
#include "backend/commands.h"
#include "backend/environment.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "engine/net/codecs.h"
#include "inbox/deep_link_reward_controller.h"
#include "inbox/post_handler.h"
#include "inbox/screens/ui_coupon.h"
#include "support/moody_server.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
namespace {
using Post = ResPacketGetPostData;

class Inbox : public MoodyServer {
protected:
    void Mail(int id, const std::string& item, int amount, const std::string& text = "Hello") {
        content.mails.push_back(
            {.ID = id, .payloads = {{.id = item, .amount = amount}}, .descriptions = {{"en", text}}});
    }

    static void Dismiss() { DialogManager::Instance()->Close(DialogType::DialogReward); }

    static bool IsLit(std::string_view path) { return MainController::Instance()->GetNotification(path)->Value(); }

    static void ExpectComplaint() {
        EXPECT_TRUE(PlayUntil([] { return Toast() == ToLocalizedString("exit_save_desc2"); }, LongestWait));
        EXPECT_FALSE(IsShown("_goLoading"));
        EXPECT_TRUE(PlayUntil([] { return Toast().empty(); }));
    }
};

TEST_F(Inbox, PaysEachMailOnceAlsoAfterARestart) {
    Mail(7, "gem", 25);
    StartGame();
    uint64_t before = Gems();
    Open(DialogType::DialogInbox);
    Post remote = PostHandler::Instance()->GetPosts().at(0), welcome = Save().GetPlayerData().localPostList.at(0);

    for (uint64_t paid : {25, 1025}) {
        EXPECT_TRUE(IsLit(NotificationPath::Inbox));
        Click("_posts/_claim[0]");
        EXPECT_EQ(Gems(), before + paid);
        Dismiss();
    }
    PostHandler::Instance()->Claim(remote);
    PostHandler::Instance()->Claim(welcome);
    EXPECT_EQ(Gems(), before + 1025);
    PlayFor(1);

    StartGame();
    Open(DialogType::DialogInbox);
    EXPECT_TRUE(IsShown("_goNoMail"));
    EXPECT_FALSE(IsShown("_posts/_claim"));
    EXPECT_FALSE(IsLit(NotificationPath::Inbox));
}

TEST_F(Inbox, ShowsWhatTheGameSendsItselfWhileItIsOpen) {
    StartGame();
    Open(DialogType::DialogInbox);
    Click("_posts/_claim[0]");
    Dismiss();
    PlayFor(1);
    ASSERT_TRUE(IsShown("_goNoMail"));

    uint64_t before = Gems();
    Save().GetPlayerData().AddLocalPost("gem", 100, "lastLevel");
    PlayFor(.05);
    EXPECT_FALSE(IsShown("_goNoMail"));
    EXPECT_TRUE(Touches::Get().IsTooSoon(AreaOnScreen(Find("_posts/_claim")).Centre())) << "the player looks elsewhere";
    Click("_posts/_claim");
    EXPECT_EQ(Gems(), before + 100);
}

TEST_F(Inbox, LooksUpOnlyMessagesThatNameAText) {
    Mail(1, "gem", 5, "Well done, hero!");
    Mail(2, "gem", 5, "post_reward_complete");
    StartGame();
    Open(DialogType::DialogInbox);

    EXPECT_EQ(TextAt("_posts/_desc[0]"), "Well done, hero!");
    EXPECT_EQ(TextAt("_posts/_desc[1]"), ToLocalizedString("post_reward_complete"));
    for (const auto& warning : log->Lines(LogLevel::Warning)) EXPECT_EQ(warning.find("Well done"), warning.npos);
}

TEST_F(Inbox, KeepsAMailThatCannotBePaid) {
    const std::pair<const char*, int> broken[] = {
        {"skin", 1}, {"unicorn", 1},   {"gem", -5}, {"monsterCard_999999", 1},       {"package_999999", 1},
        {"mate", 3}, {"equipment", 3}, {"cage", 1}, {"mateCage1199", 2'000'000'000}, {"random_mate_c", 2'000'000'000}};
    for (auto [item, amount] : broken)
        Mail(int(content.mails.size()) + 1, item, amount, "<size=400>{0} " + std::string(100'000, 'i'));
    StartGame();
    Open(DialogType::DialogInbox);
    EXPECT_LT(TextAt("_posts/_desc[0]").size(), 200u);

    for (const Post& post : PostHandler::Instance()->GetPosts()) PostHandler::Instance()->Claim(post);
    PlayFor(.3);
    EXPECT_EQ(Toast(), ToLocalizedString("post_reward_failed"));
    EXPECT_EQ(PostHandler::Instance()->GetPosts().size(), std::size(broken));
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogReward));
}

TEST_F(Inbox, KeepsTheGoodsOfAnEventUntilItIsOpenToThePlayer) {
    Mail(1, "biweeklyEventCurrency", 50);
    Mail(2, "biweeklyEventPass", 1);
    Mail(3, "event_coin", 5);
    StartGame();
    Open(DialogType::DialogInbox);
    auto claimAll = [] {
        for (const Post& post : PostHandler::Instance()->GetPosts()) PostHandler::Instance()->Claim(post);
        PlayFor(.3);
        return PostHandler::Instance()->GetPosts().size();
    };

    Save().GetSeasonEventData().spring->endDate = {};
    EXPECT_EQ(claimAll(), 3u);
    EXPECT_EQ(Toast(), ToLocalizedString("post_reward_event_closed"));

    Save().GetPlayerData()._bestStageObscured = 1000;
    Save().GetSeasonEventData().InitializeData();
    EXPECT_EQ(claimAll(), 0u);
    EXPECT_EQ(Save().GetBiweeklyEventDataSet()._obscuredCurrency, 50);
    EXPECT_EQ(Save().GetSeasonEventData().GetCoin(), 5u);
}

TEST_F(Inbox, PaysRankingRewardsOncePerPlacing) {
    StartGame();
    uint64_t before = Gems();
    auto claim = [](int id, std::vector<int> flag) {
        PostHandler::Instance()->Claim(
            {.id = id, .item_type = "gem", .item_count = 10, .message = "mail_ranking_reward", .flag = flag});
    };

    claim(1, {});
    claim(2, {});
    claim(3, {5, 10});
    claim(4, {5, 10});
    EXPECT_EQ(Gems(), before + 30);
}

TEST_F(Inbox, GrantsPackagesByTheirOwnRules) {
    StartGame();
    auto player = PlayerDataController::Instance();
    auto post = [](const char* pid) {
        int row = SpecDataController::Instance()->GetShoptSpecData(pid)->id;
        EXPECT_TRUE(PostHandler::Reward({.item_type = "package", .item_idx = row, ._isLocal = true})) << pid;
    };

    uint64_t before = Gems();
    post("package_costume_3");
    EXPECT_EQ(Gems(), before + 9000 + 1500);

    post("package_mate");
    post("package_level");
    EXPECT_EQ(player->GetShopProduct()._matePackBuy, 1);
    EXPECT_EQ(player->GetShopProduct()._levelPackPurchase, 1);
    EXPECT_TRUE(Save().GetPlayerData().ClaimedRemotePostList.empty());

    EXPECT_TRUE(PostHandler::Reward({.item_type = "mateCage1199", .item_count = 2}));
    EXPECT_TRUE(PostHandler::Reward({.item_type = "seasonPass"}));
    EXPECT_EQ(player->GetSeasonPassInfo()._obscuredPayed, 1);
}

TEST_F(Inbox, ANoticePaysOnceAndItsDotGoesWhenAllAreReadHoweverTheyAreClosed) {
    StartGame();
    uint64_t before = Gems();
    Open(DialogType::DialogInbox);
    Click("_sg/_tabs[1]");

    for (auto [row, answer] : {std::pair{"_notes/_claim", "DialogNoti/_claim"},
                               {"_notes/_read[1]", "DialogNoti/_read"},
                               {"_notes/_read[0]", "DialogNoti/_close"}}) {
        EXPECT_TRUE(IsLit(NotificationPath::Notices));
        Click(row);
        PlayFor(.3);
        Click(answer);
        EXPECT_EQ(Gems(), before + 50);
        Dismiss();
    }
    EXPECT_FALSE(IsLit(NotificationPath::Notices));

    StartGame();
    Open(DialogType::DialogInbox);
    EXPECT_FALSE(IsLit(NotificationPath::Notices));
}

TEST_F(Inbox, ShowsWhatItHasWhateverTheServerDoes) {
    Mail(7, "gem", 25);
    StartGame();
    for (Mood mood : BadMoods) {
        SetMood(mood);
        DialogManager::Instance()->Open(DialogType::DialogInbox);
        ExpectComplaint();
        EXPECT_EQ(FindAll("_posts/_claim").size(), 2u);
        Click("DialogInbox/_close");
    }
}

class Coupons : public Inbox {
protected:
    void SetUp() override {
        StartGame();
        Open(DialogType::DialogSettings);
        Click("_goCouponRoot");
        PlayFor(.3);
    }

    static void Redeem(const std::string& code) {
        Find<TextInput>("codeInputField").SetValue(code);
        Find<Button>("buttonConsumeCoupon").Click();
        Find<Button>("buttonConsumeCoupon").Click();
        PlayFor(.3);
    }
};

TEST_F(Coupons, ACodeIsSentOnceAndPaysOnce) {
    uint64_t before = Gems();
    Redeem("");
    Redeem(" Skyvander\u3000");
    EXPECT_EQ(asked["/command/redeem/code"], 1);
    EXPECT_FALSE(IsShown("_goRefused"));

    ASSERT_TRUE(PlayUntil([] { return IsShown("DialogReward/_collect"); }));
    PlayFor(1);
    Press(Key::Space);
    EXPECT_TRUE(PlayUntil([] { return !DialogManager::IsOpened(DialogType::DialogReward); }, 2));

    for (const char* code : {"SKYVANDER", "skyvander", "' OR 1=1; --", "\"}<b>🎁"}) {
        Redeem(code);
        EXPECT_TRUE(IsShown("_goRefused"));
        EXPECT_EQ(Find<TextInput>("codeInputField").Value(), "");
    }
    EXPECT_EQ(Gems(), before + 300);
}

TEST_F(Coupons, PayOnceWhereverTheGameWasKilled) {
    NetRequestCoupon::Request({}, "SKYVANDER");  // the answer gets lost
    PlayFor(1);

    uint64_t before = Gems();
    Find<TextInput>("codeInputField").SetValue("SKYVANDER");
    Find<Button>("buttonConsumeCoupon").Click();
    EXPECT_TRUE(PlayUntil([&] { return Gems() == before + 300; }));

    for (int start = 0; start < 2; ++start) {
        SetUp();
        EXPECT_EQ(Gems(), before + 300);
        Redeem("SKYVANDER");
        EXPECT_TRUE(IsShown("_goRefused"));
    }
}

TEST_F(Coupons, WorkAgainAfterEveryFailureAndPayALateAnswer) {
    uint64_t before = Gems();
    for (Mood mood : {Mood::Down, Mood::Garbage, Mood::Hanging}) {
        SetMood(mood);
        Redeem("SKYVANDER");
        ExpectComplaint();
    }
    EXPECT_EQ(Gems(), before);

    AnswerLate();
    EXPECT_EQ(Gems(), before + 300);
}

class Links : public Inbox {
protected:
    static std::string Link(const std::string& payload) {
        const Environment& keys = Environment::Get();
        return "skyvander://gift?dldata=no payload?dldata=" +
               ToBase64(EncryptAes(payload, keys.deepLinkKey, keys.deepLinkIv)) + "&x=y";
    }

    static uint64_t GemsFrom(const std::string& url) {
        uint64_t before = Gems();
        Task<> handled = DeepLinkRewardController::Instance()->OnDeepLinkActivated(url);
        EXPECT_TRUE(PlayUntil([&] { return handled.IsDone(); }));
        return Gems() - before;
    }
};

TEST_F(Links, TheOneThatOpensTheGamePaysOnce) {
    options.link = Link("id=spring+1&expired=2026-01-05&gem=%3300");
    StartGame();
    EXPECT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogReward); }, LongestWait));
    EXPECT_TRUE(Save().GetPlayerData().DeepLinkRewarded("spring 1"));
    EXPECT_FALSE(log->Has("spring"));
    EXPECT_EQ(Gems(), 300u);

    StartGame();
    EXPECT_TRUE(PlayUntil([] { return Toast() == ToLocalizedString("deepLink_reward_already"); }, LongestWait));
    EXPECT_EQ(Gems(), 300u);
}

TEST_F(Links, ThoseThatAreOpenedWhileTheGameRunsReachIt) {
    auto openAgain = [&](const std::string& link) {
        return std::system(
            fmt::format("'{}/../skyvander' --headless --data '{}' '{}' 2>&1", MADE_FOLDER, options.data, link).c_str());
    };
    StartFight();
    EXPECT_NE(openAgain(""), 0);
    EXPECT_EQ(openAgain(Link("id=a&expired=2030-01-31&gem=5")), 0);
    EXPECT_EQ(openAgain(Link("id=b&expired=2030-01-31&gem=7")), 0);
    PlayFor(1);
    EXPECT_EQ(Gems(), 5u);
    PlayFor(1);
    EXPECT_EQ(Gems(), 12u);

    // Nobody would see it behind the idle screen, nor is it saved when the save has moved away or the game is closing.
    SafeModeController::Instance()->OnSafeModeControllerTouch(true);
    EXPECT_EQ(openAgain(Link("id=c&expired=2030-01-31&gem=9")), 0);
    PlayFor(3);
    SafeModeController::Instance()->OnSafeModeControllerTouch(false);
    MainController::Instance()->StopSave = true;
    PlayFor(3);
    MainController::Instance()->StopSave = false;
    MainController::QuitGame();
    GameLoop::Get().Advance(2);
    EXPECT_EQ(Gems(), 12u);

    StartGame();
    EXPECT_TRUE(PlayUntil([] { return Gems() == 21; }, LongestWait));
}

TEST_F(Links, BadOnesGrantNothing) {
    StartGame();
    AllowErrors("");
    for (const char* payload :
         {"id=a&expired=2026-01-04&gem=5", "id=a&gem=5", "id=a&expired=1/31/2030&gem=5", "expired=2030-01-31&gem=5",
          "id=a&expired=2030-01-31&gem=-5", "id=a&expired=2030-01-31&gem=99999999999",
          "id=a&expired=2030-01-31&gem=5&gem=6", "id=a&expired=2030-01-31&gem=5&x=", "%&=&%f"})
        EXPECT_EQ(GemsFrom(Link(payload)), 0u) << payload;

    for (std::string url : {std::string("x"), std::string("?dldata="), "?dldata=" + std::string(100'000, 'A')})
        EXPECT_EQ(GemsFrom(url), 0u);
    EXPECT_TRUE(Save().GetPlayerData().deepLinkRwdList.empty());
}

TEST_F(Links, TheGemsStayWhenTheUploadFails) {
    StartGame();
    SetMood(Mood::Garbage);
    EXPECT_EQ(GemsFrom(Link("id=a&expired=2030-01-31&gem=5")), 5u);
    ExpectComplaint();
}
}
}
