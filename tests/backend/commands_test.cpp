// The commands' way to the server and back, and what the offline server answers.
#include "backend/commands.h"

#include <gtest/gtest.h>

#include "backend/crypto_util.h"
#include "backend/environment.h"
#include "backend/irv_manager.h"
#include "backend/network_manager.h"
#include "data/tables/bundles.h"
#include "support/back_end.h"

namespace Orvane {
namespace {
// An empty component whose node can be destroyed, to stand for a listener that goes away before
// its answer comes.
struct Screen : Component {
    FIELDS()
};

// Puts the network manager on a test back end and replaces its hooks into the game with members of
// the fixture. A test flips initialized to choose between start-up and the running game, then
// reads the outcome from panel, heard and back.asked.
struct Commands : testing::Test {
    KeptLog log;
    BackEnd back;
    IRVManager& reach = back.Make<IRVManager>();
    NetworkManager& manager = back.Make<NetworkManager>();
    bool initialized = false;
    std::vector<std::string> panel;  // what the error panel was told; "" closes it
    std::string heard;

    Commands() {
        // Asked anew at each call, so a test may change initialized after the manager was made.
        manager.game.isInitialized = [this] { return initialized; };
        manager.game.showNetworkError = [this](std::string message) { panel.push_back(message); };
        manager.game.hideNetworkError = [this] { panel.push_back(""); };
        manager.game.player = [] { return GameSide::Player{.uid = "me"}; };
    }

    // Makes a handler that appends the status, or "null" for a missing answer, and a space. One
    // string thus shows how many answers came and in which order: "ok null " means two, the second
    // unreadable.
    template <class T> NetReqCompleteHandler<T> Hear() {
        return [this](std::shared_ptr<T> answer) { heard += answer ? std::string(answer->Status) + " " : "null "; };
    }

    // Requests are answered while the loop runs, so nothing can be expected in heard before some
    // frames have passed.
    void Frames(int count = 3) {
        while (count--) back.loop.Frame(GameLoop::FrameLength);
    }
};

TEST_F(Commands, VersionAnswerIsSignedAndLeadsToTheBundles) {
    std::shared_ptr<ResPacketVersionCheck> version;
    std::shared_ptr<ResPacketSpecData> tables;
    std::shared_ptr<ResPacketLanguageData> texts;
    NetRequestVersionCheck::Request([&](auto answer) { version = answer; });
    Frames();
    ASSERT_TRUE(version);
    EXPECT_TRUE(ValidateAPIResponse(*version, Environment::Get().SHARED_SECRET));
    // The same answer under another secret must fail, or the check above would prove nothing about
    // the signature.
    EXPECT_FALSE(ValidateAPIResponse(*version, "another secret"));
    EXPECT_EQ(version->ResponseTimestamp, 1767603600);
    EXPECT_EQ(version->optionData->BeginnerRankView, "1");

    NetRequestSpecData::Request(version->specVersion, [&](auto answer) { tables = answer; });
    NetRequestLangauge::Request(version->languageVersion, [&](auto answer) { texts = answer; });
    Frames();
    EXPECT_FALSE(tables->spec_data->spec_option.empty());
    EXPECT_FALSE(texts->spec_localizing.empty());
    // A table version the server does not have, one above the current, ends in a null answer, and
    // the handler is still called.
    NetRequestSpecData::Request(version->specVersion + 1, Hear<ResPacketSpecData>());
    Frames();
    EXPECT_EQ(heard, "null ");
}

// Here initialized stays false, which is the start-up case: commands that could not be sent are
// kept for TryRetry instead of being dropped.
TEST_F(Commands, StartUpSendsAgainWhatWasNotAnswered) {
    Frames(1);
    reach.SetStatus(NetStatus::Offline);
    NetRequestVersionCheck::Request(Hear<ResPacketVersionCheck>());
    NetRequestNotice::Request(Hear<ResPacketNotice>(), "US");
    EXPECT_TRUE(manager.TryRetry());
    // Two refused requests give the first two messages. The retry closes the panel, which is the
    // empty text, and fails again on the first command, which gives the last message. The second
    // command is not tried while the first is unanswered.
    EXPECT_EQ(panel, (std::vector<std::string>{"Network Offline", "Network Offline", "", "Network Offline"}));
    EXPECT_TRUE(back.asked.empty());

    // The hook replaces the whole list, so the comparison below sees nothing of the earlier
    // messages.
    manager.game.showOffline = [this] { panel = {"offline"}; };
    EXPECT_FALSE(Utils::NetWorkCheck(true));
    EXPECT_EQ(panel, std::vector<std::string>{"offline"});

    reach.SetStatus(NetStatus::Verified);
    EXPECT_TRUE(Utils::NetWorkCheck(true));
    EXPECT_TRUE(manager.TryRetry());  // the answer to the first sends the second
    Frames();
    EXPECT_EQ(back.asked, (std::vector<std::string>{"/command/version", "/command/notice"}));
    EXPECT_EQ(heard, "ok ok ");
    // Both commands were answered, so nothing is left to send again.
    EXPECT_FALSE(manager.TryRetry());
}

// With the game running, a command that times out is dropped quietly: its handler is not called,
// not even with null, and the error panel stays closed. The commands before and after it are
// answered as usual.
TEST_F(Commands, OneThatFailsTakesNoOtherAlong) {
    initialized = true;
    back.instead = [](const HttpRequest& request) -> std::optional<HttpAnswer> {
        if (request.Path() == "/command/version") return HttpAnswer{HttpAnswer::State::TimedOut, 0, "", "too slow"};
        // An empty optional lets the offline server answer; a value takes the place of its answer.
        return std::nullopt;
    };
    NetRequestNotice::Request(Hear<ResPacketNotice>(), "US");
    NetRequestVersionCheck::Request(Hear<ResPacketVersionCheck>());
    NetRequestNotice::Request(Hear<ResPacketNotice>(), "US");
    Frames();
    EXPECT_EQ(heard, "ok ok ");
    EXPECT_TRUE(panel.empty());
}

// The first four bodies fail in different ways: not encrypted, empty, Base64 that holds no
// message, and encrypted JSON that breaks off. The fifth is read although the status is 500, white
// space surrounds the object and it has a field the packet does not know.
TEST_F(Commands, UnreadableAnswersAreNull) {
    initialized = true;
    std::string key = CryptoUtil::NetworkKey();
    const std::string answers[] = {"<html>500</html>", "", "abcd", *CryptoUtil::EncryptAes128ToBase64("[1", key),
                                   *CryptoUtil::EncryptAes128ToBase64("\n {\"Status\":\"late\",\"x\":1} ", key)};
    for (const auto& text : answers) {
        back.instead = [&](const HttpRequest&) { return HttpAnswer{.status = 500, .body = text}; };
        NetRequestVersionCheck::Request(Hear<ResPacketVersionCheck>());
        Frames();
    }
    EXPECT_EQ(heard, "null null null null late ");
}

TEST_F(Commands, NobodyHearsAfterHisEndOrWhileTheNetworkIsStopped) {
    initialized = true;
    auto& screen = back.Make<Screen>();
    // The handler is tied to the screen. Destroying its node before the loop runs must silence the
    // handler, though the request itself may still reach the server.
    NetRequestNotice::Request({screen, [&](auto) { heard += "dead "; }}, "US");
    screen.GetNode().Destroy();
    manager.IsStopNetwork = true;
    NetRequestNotice::Request(Hear<ResPacketNotice>(), "US");
    Frames();
    EXPECT_EQ(heard, "");
    // Two requests were made but one arrived, since a stopped network sends nothing.
    EXPECT_EQ(back.asked.size(), 1u);
}

TEST(Packets, MailsBecomeItemsOfTheInbox) {
    ResPacketGetPost answer;
    answer.ResponseTimestamp = 5;
    // Without a list of mails there is nothing to sign, so the text is empty. With one it joins
    // the time stamp, the number of mails and the secret, as in "5-6-s" below.
    EXPECT_EQ(answer.CreateValidationString("s"), "");
    auto mail = [](int id, const char* type) {
        return RedeemGiftData{.ID = id, .payloads = {{type, 3}, {"gold", 1}}, .descriptions = {{"en", "Hi"}}};
    };
    // A number after the last underscore becomes the index only for some names: "monsterCard_12"
    // splits into monsterCard and 12, while "package_3_1" and "packageX_7" stay whole with index
    // 0. "package_x" does split, but its index is 0 because x is no number. The sixth mail has no
    // payload; it counts in the signed text and yet gives no item.
    answer.Mails = {mail(1, "monsterCard_12"), mail(2, "package_3_1"), mail(3, "package_7"),
                    mail(4, "packageX_7"),     mail(5, "package_x"),   RedeemGiftData{.ID = 6}};
    EXPECT_EQ(answer.CreateValidationString("s"), "5-6-s");
    std::string items;
    for (const auto& item : answer.GetUserPostBox("en"))
        items += fmt::format("{} {} {} {} {}; ", item.id, std::string(item.item_type), item.item_idx, item.item_count,
                             std::string(item.message));
    // The count is 3 throughout because it is taken from the first payload; the gold in the second
    // does not show.
    EXPECT_EQ(items,
              "1 monsterCard 12 3 Hi; 2 package_3_1 0 3 Hi; 3 package 7 3 Hi; 4 packageX_7 0 3 Hi; 5 package 0 3 Hi; ");
}
}
}
