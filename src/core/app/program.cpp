/*
 * Puts the game together from the caller's options and what the last run left in FileStore, then
 * ties its end of frame and its way out to saving. The constructor builds the data folder, the
 * application and the offline server in turn, routes "offline" requests to that server and, if a
 * scene is named, loads it with the save warning and the link controller. While frames run,
 * EndFrame notes moment and window about once a minute of game time. Close notes them a last time,
 * flushes to disk and gives the upload a moment to finish.
 */
#include "program.h"
#include <chrono>
#include <cstdlib>
#include <thread>
#include "backend/nakama_storage_api.h"
#include "backend/network_manager.h"
#include "backend/screens/dialog_net_work_error.h"
#include "core/dates.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "inbox/deep_link_reward_controller.h"
#include "left_links.h"
#include "offline/offline_server.h"
#include "stage/orv_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr const char* lastMomentKey = "last_moment";
constexpr const char *windowWidthKey = "window_width", *windowHeightKey = "window_height",
                     *windowSpreadKey = "window_spread";
constexpr const char *windowXKey = "window_x", *windowYKey = "window_y", *windowDesktopKey = "window_desktop";

// A window opens as it was left.
std::optional<Screen::Options> ScreenAsLeft(std::optional<Screen::Options> screen) {
    constexpr int least = 200;  // points: a smaller one would look broken
    if (!screen || screen->offscreen) return screen;

    // Both sides must reach the least: 1280 by 720 is taken over, while 1280 by 150 leaves the
    // size that the options gave.
    int width = FileStore().GetInt(windowWidthKey), height = FileStore().GetInt(windowHeightKey);
    screen->isSizeChosen = std::min(width, height) >= least;
    if (screen->isSizeChosen) std::tie(screen->width, screen->height) = std::pair(width, height);
    // NoteWindow writes the desktop together with x and y, so this key stands for all three.
    if (FileStore().Has(windowDesktopKey))
        screen->lastPlace = {FileStore().GetInt(windowXKey), FileStore().GetInt(windowYKey),
                             FileStore().GetText(windowDesktopKey)};
    // The mask drops stored bits that are no known spread.
    screen->spread = FileStore().GetInt(windowSpreadKey) & Screen::AllSpreads;
    return screen;
}

void NoteWindow() {
    if (!Graphics::Get().HasScreen() || !Graphics::Get().GetScreen().HasWindow()) return;
    Screen& screen = Graphics::Get().GetScreen();
    if (SDL_GetWindowFlags(screen.Window()) & SDL_WINDOW_MINIMIZED) return;  // it does not tell what it was before

    FileStore().SetInt(windowSpreadKey, int(screen.Spread()));
    // One that is spread goes back to its place, unless it has been taken to another screen.
    Screen::Place place = screen.WindowPlace();
    // With no desktop noted yet, only a display index above 0 counts as elsewhere; the first
    // display is 0, and SDL reports an error as a negative number.
    bool isElsewhere = FileStore().Has(windowDesktopKey) ? place.desktop != FileStore().GetText(windowDesktopKey)
                                                         : SDL_GetWindowDisplayIndex(screen.Window()) > 0;
    if (!screen.Spread() || isElsewhere) {
        FileStore().SetInt(windowXKey, place.x);
        FileStore().SetInt(windowYKey, place.y);
        FileStore().SetText(windowDesktopKey, place.desktop);
    }
    // The size of a spread window is not noted, so a window of 1280 by 720 that is then spread
    // still has 1280 by 720 to go back to.
    if (screen.Spread()) return;

    int width, height;
    SDL_GetWindowSize(screen.Window(), &width, &height);
    FileStore().SetInt(windowWidthKey, width);
    FileStore().SetInt(windowHeightKey, height);
}

// Empty without a date in the options. When the clock resumes, the noted moment wins, and the
// given date steps in if the text cannot be read as one.
std::optional<DateTime> StartDate(const Program::Options& options) {
    if (!options.date || !options.resumesClock) return options.date;
    return Utils::TryConvertStringToDateTime(FileStore().GetText(lastMomentKey)).value_or(*options.date);
}

uint64_t Seed(const Program::Options& options) {
    // The optional is tested, not its value, so a seed of 0 counts as given.
    if (options.seed) return *options.seed;
    return options.date ? 1 : Surroundings::OfThisMachine().random();
}

Application::Options AllFiles(const Program::Options& options) {
    const std::string assets = SOURCE_FOLDER "/assets", made = MADE_FOLDER;
    Application::Options all;
    all.graphics.screen = ScreenAsLeft(options.screen);
    all.graphics.pictures = {made + "/sprites", made + "/sprites/ui"};
    all.graphics.fonts = assets + "/fonts.csv";
    all.graphics.fontFolder = SOURCE_FOLDER "/node_modules";
    all.graphics.puppets = assets + "/puppets";
    all.graphics.effects = assets + "/effects";
    all.loop = {.date = StartDate(options), .seed = Seed(options), .prefabs = options.prefabs};
    all.loop.prefabs.push_back(assets + "/prefabs");
    all.sounds = {made + "/sounds"};
    return all;
}

std::string ServerFile(const Program::Options& options) {
    // A data folder "/a" gives "/a/server.db". Without one the server's data stays in memory and
    // ends with the program.
    if (options.server.empty()) return options.data.empty() ? ":memory:" : options.data + "/server.db";

    Accounts::RefuseForeignFile(options.server);
    return options.server;
}

// The player has left: what is still to be done is neither seen nor heard.
void PutAway() {
    // Comes before the test for a window, since a run without one is silenced too.
    SoundPlayer::Get().SetPaused(true);
    if (!Graphics::Get().HasScreen() || !Graphics::Get().GetScreen().HasWindow()) return;
    SDL_HideWindow(Graphics::Get().GetScreen().Window());
}

// Also what was paid on the way out: other devices go on from here. While the account changes hands, nothing is for it.
Task<> UploadLastSave() {
    auto player = PlayerDataController::Instance();
    if (!player || !player->MayWrite() || NetworkManager::Instance()->IsStopNetwork) co_return;

    co_await NetRequestSetUserData::Request();
}

// The game stands still meanwhile: neither frame nor step runs.
void AwaitAnswer(const Task<>& request) {
    using MachineClock = std::chrono::steady_clock;
    // Waits one second at most, so a server that does not answer cannot hold up the exit. As no
    // frame runs, the loop itself has to take answers and resume what is due, or the request would
    // not get on.
    for (auto end = MachineClock::now() + std::chrono::seconds(1); !request.IsDone() && MachineClock::now() < end;) {
        Answers::Get().Take();
        Scheduler::Get().ResumeDue();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

// The folder is taken by value because the coroutine outlives the call that starts it and needs
// its own copy.
Routine KeepOpeningLinks(std::string folder) {
    for (;;) {
        co_await RealSeconds(1);
        // What it brings is to be seen, and saved. Until then it waits in the folder, where it outlives this game.
        bool isSeen = ORVGame::IsPlaying() && !GameUIController::IsSafeMode();
        // TakeLink is called only once the whole condition holds; calling it earlier would take a
        // link that cannot be used yet.
        if (isSeen && PlayerDataController::Instance()->MayWrite() && !Application::Get().IsQuitting())
            DeepLinkRewardController::Instance()->OnDeepLinkActivated(TakeLink(folder));
    }
}
}

// Members are built in the order of their declaration, not of this list: data comes before
// application, whose options are partly read from FileStore, and _server before _http, which
// passes requests to it.
Program::Program(const Options& options)
    : data(options.data),
      application(AllFiles(options)),
      _server(std::make_unique<OfflineServer>(OfflineServer::Options{.file = ServerFile(options)})) {
    _http.Serve("offline", [this](const HttpRequest& request) { return _server->Answer(request); });
    _frameEnd = GameLoop::Get().onFrameEnd.Subscribe([this] { EndFrame(); });
    application.onCloseRequest = MainController::QuitGame;
    UserInterface::Get().playSound = [](const std::string& name) { ORVSound::PlaySound(name); };
    // An empty root gets neither save warning nor link controller, which is why EndFrame tests
    // _saveWarning.
    if (options.scene.empty()) return;

    GameLoop::Get().LoadScene(options.scene);
    _saveWarning = Prefabs::Get().Make("SaveWarning", &GameLoop::Get().Root()).Find<SaveWarning>();
    if (data.WasDamaged() || _server->WasDamaged()) _saveWarning->TellOfDamage();

    auto& links = Prefabs::Get().Make<DeepLinkRewardController>("DeepLinkRewardController", &GameLoop::Get().Root());
    links.OnDeepLinkActivated(options.link);
    links.life.Start([&] { return KeepOpeningLinks(options.data); });
}

// The body runs before any member is destroyed, so this flush still finds the whole program alive,
// even if Close was not called.
Program::~Program() { data.Flush(); }

// The order matters: the window is noted before it is hidden, and both notes are made before the
// flush. The wait for the upload comes after the flush, so a slow network does not delay the disk.
// The result speaks of the disk alone, not of the upload.
bool Program::Close() {
    if (!application.IsQuitting()) MainController::QuitGame();
    NoteMoment();
    PutAway();

    Task<> upload = UploadLastSave();
    bool isSaved = data.Flush();
    AwaitAnswer(upload);
    return isSaved;
}

void Program::EndFrame() {
    // Also on the way, for a run that is killed.
    if (GameClock::Get().Date() - _notedMoment >= std::chrono::minutes(1)) NoteMoment();
    data.EndFrame();

    // Told anew each frame, so the warning also learns when writing works again.
    if (_saveWarning) _saveWarning->SetFailing(data.IsFailing());
    if (auto panel = DialogNetWorkError::Instance()) panel->SetDiskRefusing(data.IsFailing());
}

void Program::NoteMoment() {
    // Rounded up to the whole second, so that a resumed clock does not start before the moment
    // already reached: 9:00:00.2 is noted as 9:00:01.
    _notedMoment = Moment(std::chrono::ceil<std::chrono::seconds>(GameClock::Get().Date()));
    FileStore().SetText(lastMomentKey, Utils::ConvertDateTimeToString(_notedMoment));
    NoteWindow();
}

std::string Program::UsualDataFolder() {
    // A variable that is set but empty counts as not set.
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder) return std::string(folder) + "/skyvander";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/skyvander";
}
}
