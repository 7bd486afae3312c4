// The whole program: its window or none, the player's data folder, and the offline back end behind the game.
//
//   Program program({.data = folder, .date = FirstDate});
//   program.application.Play(60);
#pragma once
#include "engine/application.h"
#include "engine/net/http_client.h"
#include "engine/stores/data_folder.h"
#include "offline/recorded_services.h"
#include "offline/store.h"
#include "ui/screens/save_warning.h"

namespace Orvane {

class OfflineServer;

// When a game begins whose clock is stepped by hand: a Monday morning.
constexpr DateTime FirstDate{std::chrono::sys_days{std::chrono::year{2026} / 1 / 5} + std::chrono::hours{9}};

class Program {
public:
    struct Options {
        std::string data = {};              // folder of the player's progress; none: nothing outlives the program
        std::string server = {};            // file of the offline server, which games may share; none: in the folder
        std::optional<DateTime> date = {};  // the clock is then stepped by hand: no sound card, as fast as it goes
        bool resumesClock = false;          // the moment at which the folder's last run ended counts over `date`
        std::optional<Screen::Options> screen = {};
        std::optional<uint64_t> seed = {};      // none: 1 when stepped by hand, else the machine draws one
        std::string scene = "Boot";             // none: an empty root
        std::vector<std::string> prefabs = {};  // folders beside the game's own
        std::string link = {};                  // the address through which the game was opened
    };
    explicit Program(const Options& options);
    ~Program();

    // Saves as the player's own way out does, and waits for the disk. False: the last progress is not on it.
    bool Close();

    // Where a player's progress lies who names no folder.
    static std::string UsualDataFolder();

    DataFolder data;
    Application application;
    RecordedServices services;
    Store store;

private:
    void EndFrame();
    void NoteMoment();

    std::unique_ptr<OfflineServer> _server;
    HttpClient _http;
    Subscription _frameEnd;
    Ref<SaveWarning> _saveWarning;
    DateTime _notedMoment;
};
}
