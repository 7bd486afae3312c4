// A save on its way between two devices, and every wait of the settings against a server that fails.
#include "backend/commands.h"
#include "backend/nakama_session_api.h"
#include "backend/sign_in_service.h"
#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/save_document.h"
#include "engine/time/answers.h"
#include "settings/settings_game.h"
#include "support/http_server.h"
#include "support/managers.h"
#include "support/servers_at.h"
#include "ui/dialog_model.h"

namespace Orvane {
namespace {
constexpr uint64_t PhonesStones = 4711, TabletsStones = 815;  // by them the two games are told apart

class TwoDevices : public SettingsGame {
protected:
    void PlayOn(const std::string& device) {
        options.data = _folders + "/" + device;
        Launch();

        // The start tells of a save that it keeps aside.
        toldOfOtherSave = false;
        while (!IsRunning()) {
            ASSERT_TRUE(PlayUntil([] { return IsRunning() || IsShown("_goOn"); }));
            if (IsRunning()) break;
            toldOfOtherSave = true;
            PlayFor(.3);
            Tap("_goOn");
        }
        EnterSettings();
    }

    void BeginOn(const std::string& device, uint64_t stones) {
        PlayOn(device);
        Save().SetReinforceStone(stones);
        Tap("_save");
    }

    static uint64_t Stones() { return Save().GetCurrency(CurrencyType::REINFORCE_STONE); }

    static uint64_t StonesIn(const std::string& key) {
        auto kept = ReadSave(FileStore().GetText(key)).player;
        return kept ? kept->currency._reinforceStoneObscuredULong : 0;
    }

    static void FillInSheet(std::string_view provider, const std::string& word = "feather") {
        Tap(provider);
        Type("SignInSheet/_name", "Aria");
        Type("SignInSheet/_word", word);
    }

    static void SignIn(std::string_view provider, const std::string& word = "feather") {
        FillInSheet(provider, word);
        Tap("SignInSheet/_confirm");
        PlayFor(.2);  // until it has let go of the screen
    }

    static void SignOut() {
        Tap("_logOut");
        Tap("_logOut");
        EXPECT_TRUE(IsShown("_goLogin"));
    }

    // The game that was played here has no sign of its own.
    static void TakeAccountsGame() {
        Tap("buttonConfirm");
        Tap("DialogAsk/buttonPositive");
    }

    static void KeepThisGame() {
        Tap("_dialogAccountCheck/buttonClose");
        Tap("DialogAsk/buttonPositive");
    }

    static std::string AskForSyncCode() {
        auto answer = AnswerTo<ResPacketGetUserSyncData>(NetRequestGetUserSyncData::Request);
        PlayFor(.1);
        return answer.Result()->data->sync_key;
    }

    static void TypeSyncCode(const std::string& code) {
        if (!IsShown("dialogDataSync")) Tap("_sync");
        Type("inputField", code);
    }

    // The server hangs: what it answers meanwhile reaches the game only afterwards.
    static void Hang(std::string_view key, const std::function<void()>& afterTheTimeLimit) {
        constexpr double LongestWait = 8.1;
        Answers held(/*waitsForAll=*/true);
        Tap(key);
        EXPECT_TRUE(IsWaiting());
        EXPECT_TRUE(PlayUntil([] { return !IsWaiting(); }, LongestWait));
        PlayFor(.3);
        afterTheTimeLimit();
        held.Take();
    }

    bool toldOfOtherSave = false;

private:
    std::string _folders = options.data;
};

enum class Wire { Inside, Http };

class MovingSave : public TwoDevices, public testing::WithParamInterface<Wire> {
protected:
    MovingSave() {
        if (GetParam() != Wire::Http) return;

        _http.emplace(0, [this](const HttpRequest& request) { return server.Answer(request); });
        _environment.emplace(_http->Port());
    }

    void TearDown() override {
        Close();
        EXPECT_EQ(CountAsked("set_user_data") == 0, GetParam() == Wire::Http) << "asked of the server inside";
    }

private:
    std::optional<HttpServer> _http;
    std::optional<ServersAt> _environment;
};

INSTANTIATE_TEST_SUITE_P(, MovingSave, testing::Values(Wire::Inside, Wire::Http),
                         [](const auto& one) { return one.param == Wire::Http ? "OverHttp" : "Inside"; });

TEST_P(MovingSave, ALinkedSaveGoesToASecondDeviceAndItsProgressComesBack) {
    BeginOn("phone", PhonesStones);
    const std::string account = Save().UID;
    SignIn("_apple");
    EXPECT_EQ(Toast(), ToLocalizedString("logout_desc2"));
    EXPECT_TRUE(IsShown("_goLoginOut"));
    EXPECT_EQ(FileStore().GetText("last_auth_platform"), "applesign");

    BeginOn("tablet", TabletsStones);
    const std::string left = Save().UID;
    SignIn("_apple");
    TakeAccountsGame();
    ASSERT_TRUE(PlayUntil([this] { return program->application.IsQuitting(); }, 2));

    PlayOn("tablet");
    EXPECT_TRUE(toldOfOtherSave);
    EXPECT_EQ(Save().UID, account);
    EXPECT_EQ(Stones(), PhonesStones);
    EXPECT_TRUE(IsShown("_goLoginOut"));
    EXPECT_EQ(StonesIn(fmt::format("{}_of_{}", PlayerDataController::localPath, left)), TabletsStones);

    Save().AddReinforceStone(1);
    Tap("_save");
    PlayOn("phone");
    EXPECT_EQ(Stones(), PhonesStones + 1);
}

TEST_F(TwoDevices, AWindowClosedDuringTheFarewellLosesNeitherSave) {
    BeginOn("phone", PhonesStones);
    SignIn("_apple");

    BeginOn("tablet", TabletsStones);
    const std::string left = Save().UID;
    SignIn("_apple");
    TakeAccountsGame();
    program->Close();

    PlayOn("tablet");
    EXPECT_EQ(Stones(), PhonesStones);
    EXPECT_EQ(StonesIn(fmt::format("{}_of_{}", PlayerDataController::localPath, left)), TabletsStones);
}

TEST_F(TwoDevices, TheSignInSheetGoesWithTheSettingsWhenTheGameClosesThem) {
    PlayOn("phone");
    FillInSheet("_apple");

    DialogManager::Instance()->CloseAll();
    PlayFor(.3);
    EXPECT_FALSE(IsShown("SignInSheet/_confirm"));
    EXPECT_FALSE(IsWaiting());
}

TEST_F(TwoDevices, AHurriedSecondClickOnTheSignInSheetPressesNothingBelow) {
    PlayOn("phone");
    for (const char* key : {"SignInSheet/_close", "SignInSheet/_confirm"}) {
        SCOPED_TRACE(key);
        FillInSheet("_apple");
        Vec2 place = AreaOnScreen(Find(key)).Centre();
        for (int clicks = 0; clicks < 2; ++clicks) {
            ClickAt(place);
            PlayFor(.2);
        }
        PlayFor(.5);
        EXPECT_EQ(DialogManager::Instance()->LastOpened()->DialogKey(), "DialogSettings");
    }
}

struct BrokenProvider : SignInService {
    Task<Answer> SignIn(Request) override {
        if (throws) throw std::runtime_error("the provider broke");
        co_return Answer{.outcome = Answer::Outcome::Refused, .status = 7, .message = "not today"};
    }

    void SignOut(const std::string&) override {}

    bool Cancel() override { return false; }

    bool throws = false;
    FIELDS()
};

TEST_F(TwoDevices, AProviderThatRefusesOrBreaksLinksNothing) {
    PlayOn("phone");
    SignInService::Instance()->GetNode().Destroy();
    PlayFor(.1);
    auto& provider = MakeManager<BrokenProvider>();
    AllowErrors("not today");
    AllowErrors("the provider broke");

    for (bool throws : {false, true}) {
        provider.throws = throws;
        for (const char* key : {"_google", "_apple", "_facebook"}) {
            SCOPED_TRACE(key);
            GameUIController::HideAlert();
            program->services.TakeTold();
            Tap(key);
            EXPECT_EQ(Toast(), ToLocalizedString("Login Fail!"));
            EXPECT_TRUE(IsShown("_goLogin"));
            EXPECT_FALSE(IsWaiting());
        }
        EXPECT_EQ(std::ranges::count(program->services.TakeTold(), "crash the provider broke"), throws);
    }
}

TEST_F(TwoDevices, ALinkIsTakenOverOnlyByChoiceAndOutlivesTheSignOutByTwoTaps) {
    BeginOn("phone", PhonesStones);
    SignIn("_google");

    BeginOn("tablet", TabletsStones);
    FillInSheet("_google");
    Press(Key::Escape);
    PlayFor(.5);
    EXPECT_EQ(Toast(), ToLocalizedString("Login Fail!"));

    SignIn("_google");
    Press(Key::Escape);
    EXPECT_TRUE(IsShown("_goLogin"));
    EXPECT_EQ(CountAsked("hijack_google_link"), 1) << "the phone's own";

    SignIn("_google");
    Tap("_dialogAccountCheck/buttonClose");
    Tap("DialogAsk/buttonNegative");
    EXPECT_EQ(CountAsked("hijack_google_link"), 1) << "it was asked once more";
    KeepThisGame();
    EXPECT_TRUE(IsShown("_goLoginOut"));
    EXPECT_EQ(Stones(), TabletsStones);

    for (int tap = 0; tap < 2; ++tap) {
        PlayFor(2);
        Tap("_logOut");
        EXPECT_EQ(Toast(), ToLocalizedString("logout_desc"));
    }
    Tap("_logOut");
    EXPECT_TRUE(IsShown("_goLogin"));
    SignIn("_google");
    EXPECT_TRUE(IsShown("_goLoginOut")) << "between a game and itself there is nothing to choose";

    PlayOn("phone");
    EXPECT_TRUE(IsShown("_goLogin")) << "its sign leads to the tablet's game";
    EXPECT_EQ(Stones(), PhonesStones);
}

TEST_F(TwoDevices, EverySignBringsItsGameBackAlsoAfterOthersWereLinkedToIt) {
    BeginOn("phone", PhonesStones);
    for (const char* word : {"feather", "acorn"}) {
        SignIn("_google", word);
        SignOut();
    }

    for (const char* word : {"feather", "acorn"}) {
        BeginOn(std::string("tablet of ") + word, TabletsStones);
        SignIn("_google", word);
        Tap("buttonConfirm");
        EXPECT_FALSE(program->application.IsQuitting()) << "nothing leads back to the tablet's own";
        Tap("DialogAsk/buttonNegative");
        TakeAccountsGame();
        ASSERT_TRUE(PlayUntil([this] { return program->application.IsQuitting(); }, 2));

        PlayOn(std::string("tablet of ") + word);
        EXPECT_EQ(Stones(), PhonesStones);
    }

    // The other way round there is no second question: the first sign leads back.
    BeginOn("laptop", TabletsStones);
    SignIn("_apple", "shell");
    PlayOn("phone");
    SignIn("_apple", "shell");
    Tap("buttonConfirm");
    EXPECT_TRUE(PlayUntil([this] { return program->application.IsQuitting(); }, 2));
}

TEST_F(TwoDevices, BlanksThatNobodySeesAreNoPartOfNameAndWord) {
    BeginOn("phone", PhonesStones);
    SignIn("_apple");

    PlayOn("tablet");
    FillInSheet("_apple", " \u3000");
    Tap("SignInSheet/_confirm");
    EXPECT_TRUE(IsShown("SignInSheet")) << "there is no word";

    Type("SignInSheet/_name", "\u3000Aria ");
    Type("SignInSheet/_word", " feather\u3000");
    Tap("SignInSheet/_confirm");
    PlayFor(.2);
    EXPECT_TRUE(IsShown("_dialogAccountCheck")) << "with the phone's game";
}

TEST_F(TwoDevices, AnotherSecretWordFindsNobodysSave) {
    BeginOn("phone", PhonesStones);
    SignIn("_facebook");
    BeginOn("tablet", TabletsStones);
    SignIn("_facebook", "guess");
    EXPECT_FALSE(IsShown("_dialogAccountCheck"));
    EXPECT_TRUE(IsShown("_goLoginOut"));
}

TEST_P(MovingSave, ACodeBringsASaveOverAndTheOldOneIsKept) {
    BeginOn("phone", PhonesStones);
    const std::string code = AskForSyncCode();
    const uint64_t gems = Save().GetCurrency(CurrencyType::GEM);

    BeginOn("tablet", TabletsStones);
    TypeSyncCode("");
    Tap("buttonConfirm");
    EXPECT_EQ(Toast(), ToLocalizedString("ui_dialog_set_sync_content_3"));
    TypeSyncCode("' OR 1=1 -- <b>열쇠" + std::string(5000, '"'));
    Tap("buttonConfirm");
    EXPECT_EQ(Toast(), ToLocalizedString("sync_failed"));
    EXPECT_FALSE(NetworkManager::Instance()->IsStopNetwork);

    TypeSyncCode(code + " \u3000");
    Tap("buttonConfirm");
    Press(Key::Escape);
    DialogManager::Instance()->CloseAll();
    Save().SetReinforceStone(0);
    MainController::Instance()->ForceSaveUserData();
    AllowErrors("IsStopNetwork");
    Tap("_restart");
    EXPECT_TRUE(program->application.IsQuitting());

    PlayOn("tablet");
    EXPECT_EQ(Stones(), PhonesStones);
    LeaveSettings();
    EXPECT_TRUE(PlayUntil([&] { return Save().GetCurrency(CurrencyType::GEM) == gems + 3000; }, 10));
    PlayOn("tablet");
    EXPECT_EQ(StonesIn("orvane_player_data_before_sync_1"), TabletsStones);

    Save().AddReinforceStone(1);
    Tap("_save");
    const std::string codeBack = AskForSyncCode();
    PlayOn("phone");
    TypeSyncCode(codeBack);
    Hang("buttonConfirm", [] { EXPECT_FALSE(IsShown("_restart")); });
    PlayFor(.3);
    Tap("_restart");  // an answer that comes too late counts all the same

    PlayOn("phone");
    EXPECT_EQ(Stones(), PhonesStones + 1);
}

struct Trouble {
    const char* name;
    HttpAnswer answer;
    bool hangs = false;
};

class FailingServer : public TwoDevices, public testing::WithParamInterface<Trouble> {
protected:
    // The key fails in time, says so, and holds nothing up.
    void ExpectFailure(std::string_view key, const std::vector<std::string>& complaints) {
        SCOPED_TRACE(key);
        auto check = [&] {
            EXPECT_FALSE(IsWaiting());
            EXPECT_TRUE(std::ranges::any_of(complaints, [](auto& one) { return Toast() == ToLocalizedString(one); }));
            EXPECT_FALSE(NetworkManager::Instance()->IsStopNetwork);
        };

        GameUIController::HideAlert();
        instead = GetParam().answer;
        if (GetParam().hangs) {
            Hang(key, check);
        } else {
            Click(key);
            PlayFor(.6);
            check();
        }
        PlayFor(.6);
        instead.reset();
    }
};

TEST_P(FailingServer, EveryWaitEndsAndItsKeyWorksAgain) {
    const std::string failed = "Network_Error_Dialog_title";
    BeginOn("phone", PhonesStones);
    SignIn("_google");
    PlayOn("tablet");
    AllowErrors("");  // each failure is logged

    ExpectFailure("_save", {"dialog_settings_save_error"});
    PlayFor(5);
    Tap("_save");
    EXPECT_EQ(Toast(), ToLocalizedString("dialog_settings_save_succ"));

    Tap("_rename");
    Type("inputField", "Rosie");
    ExpectFailure("DialogNickname/_confirm", {"local_367"});
    Tap("DialogNickname/_confirm");
    EXPECT_EQ(Save().NickName, "Rosie");

    TypeSyncCode("nothing");
    ExpectFailure("buttonConfirm", {"ui_sync_failed_2", "ui_failed_to_sync"});
    Tap("buttonConfirm");
    EXPECT_EQ(Toast(), ToLocalizedString("sync_failed"));

    FillInSheet("_google");
    ExpectFailure("SignInSheet/_confirm", {failed});
    SignIn("_google");
    for (int tries = 0; tries < 2; ++tries) {
        Tap("buttonConfirm");
        ExpectFailure("DialogAsk/buttonPositive", {failed});
    }
    Tap("_dialogAccountCheck/buttonClose");
    ExpectFailure("DialogAsk/buttonPositive", {failed});
    SignIn("_google");
    KeepThisGame();

    Tap("_logOut");
    ExpectFailure("_logOut", {failed});
    PlayFor(2);
    Tap("_logOut");
    Tap("_logOut");
    EXPECT_TRUE(IsShown("_goLogin"));

    Tap("DialogSettings/_close");
    Open(DialogType::DialogExit);
    ExpectFailure("buttonExitGame", {"exit_save_desc2"});
    Click("buttonExitGame");
    EXPECT_TRUE(PlayUntil([this] { return program->application.IsQuitting(); }, 1));
}

INSTANTIATE_TEST_SUITE_P(, FailingServer,
                         testing::Values(Trouble{"IsDown", {.state = HttpAnswer::State::Error, .error = "refused"}},
                                         Trouble{"TalksGarbage", {.body = "<html>\xFF{\"status_code\":1"}},
                                         Trouble{"Hangs", {.status = 504}, true}),
                         [](const auto& one) { return one.param.name; });
}
}
