// The fixture for the settings: the whole program, with a server that outlives its launches and can be made to fail.
#pragma once
#include "backend/network_manager.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "engine/time/game_clock.h"
#include "engine/ui/text_input.h"
#include "offline/offline_server.h"
#include "support/changed_environment.h"
#include "support/played_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {

class SettingsGame : public PlayedGame {
protected:
    ~SettingsGame() override { Close(); }  // while its server is still there

    void OnLaunched() override {
        HttpClient::Get().Serve("offline", [this](const HttpRequest& request) {
            asked.push_back(request.Path());
            return instead ? *instead : server.Answer(request);
        });
    }

    void OpenSettings() {
        StartGame();
        EnterSettings();
    }

    // The battle stands still: no reward comes between the player and the settings.
    void EnterSettings() {
        ASSERT_TRUE(PlayUntil([] { return !IsShown("ViewLogin"); }));
        _stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
        DialogManager::Instance()->CloseAll();
        Open(DialogType::DialogSettings);
    }

    void LeaveSettings() {
        DialogManager::Instance()->CloseAll();
        _stillBattle = {};
    }

    static void Type(std::string_view input, const std::string& text) {
        Find<TextInput>(input).SetValue("");
        Click(input);
        Write(text);
    }

    static bool IsWaiting() { return IsShown("_goLoading"); }

    long CountAsked(std::string_view end) const {
        return std::ranges::count_if(asked, [end](const std::string& path) { return path.ends_with(end); });
    }

    OfflineServer server{
        {.file = ":memory:", .surroundings = {[] { return FirstDate; }, Surroundings::OfThisMachine().random}}};
    std::vector<std::string> asked;
    std::optional<HttpAnswer> instead;  // of every answer
    std::optional<ChangedEnvironment> helpDesk{
        [](Environment& environment) { environment.supportMail = "help@sky.example"; }};

private:
    TimeScale::Hold _stillBattle;
};
}
