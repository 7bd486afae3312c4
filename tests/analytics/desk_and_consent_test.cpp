// The support desk and the consent prompt, as their stand-ins hear them.
#include "analytics/example_helpshift_script.h"
#include "analytics/screens/controller_idfa.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
// Starts a whole game for each case and reads what the recorded services heard from the support
// desk and the consent prompt. Told() takes the record and so empties it, which means that each
// check sees just what happened since the one before. demandsConsent has to be set before
// StartGame(), because OnLaunched() copies it into the services.
class DeskAndConsent : public PlayedGame {
protected:
    void OnLaunched() override { program->services.demandsConsent = demandsConsent; }

    std::string Told() {
        std::string all;
        for (const auto& line : program->services.TakeTold())
            if (line.starts_with("desk") || line.starts_with("consent")) all += line + ";";
        return all;
    }

    bool demandsConsent = false;
};

TEST_F(DeskAndConsent, TheDeskHearsWhoAsksAndOnlyIdsThatAreNumbers) {
    StartGame();
    std::string start = "attribution start skyvander-development " + DeviceId();
    // Read from the whole record, since Told() would drop an attribution line.
    EXPECT_EQ(std::ranges::count(program->services.TakeTold(), start), 1);

    auto desk = ExampleHelpshiftScript::Instance();

    // Digits alone are not enough: 70000 is turned away just like 12a and the empty id.
    for (const char* id : {"12a", "70000", ""}) desk->ShowFAQSection(id);
    EXPECT_EQ(Told(), "");

    desk->ShowSingleFAQ("12");
    std::string told = Told();
    EXPECT_TRUE(told.starts_with("desk show SingleFAQ12 tds_vip=1 ")) << told;
    EXPECT_NE(told.find("tds_deviceid=" + DeviceId() + " tds_login_platform=platform: ----platformId:  tds_best_stage"),
              told.npos)
        << told;
}

TEST_F(DeskAndConsent, ThePromptOnlyActsWherePlatformAndServerWantIt) {
    for (bool isDemanded : {false, true}) {
        demandsConsent = isDemanded;
        StartGame();
        HttpClient::Get().Serve("offline", [](const HttpRequest&) { return HttpAnswer{.body = R"({"status":2})"}; });
        // Drops what the start told, so that the silence below speaks for the server check alone.
        Told();
        ControllerIDFA::Instance()->ReqCheckGameServer();
        PlayFor(.1);
        EXPECT_EQ(Told(), "");

        bool mayTrack = false;
        ControllerIDFA::ShowIDFA([&](bool answer) { mayTrack = answer; });
        // Without a demand the answer is yes at once and nothing is told; with one it is no, and
        // the platform hears a registration.
        EXPECT_EQ(mayTrack, !isDemanded);
        EXPECT_EQ(Told(), isDemanded ? "consent register;consent conversion 3;" : "");

        program->services.trackingStatus = TrackingConsentService::Status::Authorized;
        ControllerIDFA::ShowIDFA([&](bool answer) { mayTrack = answer; });
        EXPECT_TRUE(mayTrack);
    }

    // Continues in the game of the last round, where consent is demanded.
    ControllerIDFA::ShowDialog();
    PlayFor(.3);
    EXPECT_EQ(TextAt("ControllerIDFA/txtTitle"), "May we ask?");
    Click("buttonGoSetting");
    EXPECT_EQ(Told(), "consent settings NOTIFICATIONS_ID;");
}
}
}
