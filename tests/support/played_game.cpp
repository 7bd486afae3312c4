#include "played_game.h"

#include <unistd.h>

#include "core/main_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/text.h"
#include "stage/orv_game.h"

namespace Orvane {

PlayedGame::PlayedGame() : _folder(testing::TempDir() + "played_game_" + std::to_string(getpid())) {
    std::filesystem::remove_all(_folder);
    options = {.data = _folder, .date = FirstDate};
}

PlayedGame::~PlayedGame() {
    Close();
    std::filesystem::remove_all(_folder);
}

void PlayedGame::UseScreen() { options.screen = Screen::Options{.offscreen = true}; }

void PlayedGame::StartGame() {
    Launch();
    auto hasStarted = [this] {
        auto tables = SpecDataController::Instance();
        if (tables && !withGemOffers) tables->gemSpecialPackageList.clear();
        return IsRunning() && !IsShown("ViewLogin");
    };
    if (!PlayUntil(hasStarted)) throw std::runtime_error("the game does not start");
}

void PlayedGame::StartFight() {
    StartGame();
    if (!PlayUntil(ORVGame::IsPlaying)) throw std::runtime_error("no stage begins");
}

void PlayedGame::StartWithoutMonsters() {
    StartFight();
    ORVGame::Instance()->StopDungeon();
}

DialogModel& PlayedGame::Open(DialogType type) {
    DialogModel* dialog = DialogManager::Instance()->Open(type);
    if (!dialog) throw std::runtime_error(std::string(NameOf(type)) + " has no prefab");
    PlayFor(.5);
    return *dialog;
}

void PlayedGame::Tap(std::string_view path) {
    Click(path);
    PlayFor(.3);
}

// The plain one comes first in the tree: that of a mission may be shown with it.
std::string PlayedGame::Toast() {
    std::vector<Node*> toasts = FindAll("alertText");
    return toasts.empty() ? "" : toasts.front()->Find<Text>()->Shown();
}

void PlayedGame::Launch() {
    Close();
    log.emplace();
    program.emplace(options);
    // A purse for all that tests buy.
    if (!FileStore().Has("store_purchases")) FileStore().SetText("store_purchases", R"({"cents":1000000})");
    if (past) _past.emplace(*past);
    OnLaunched();
}

void PlayedGame::Close() {
    if (!program) return;
    _past.reset();
    program.reset();

    for (const auto& error : log->Lines(LogLevel::Error)) {
        auto isInError = [&](const std::string& part) { return error.find(part) != error.npos; };
        if (std::ranges::none_of(_allowedErrors, isInError)) ADD_FAILURE() << "The game has logged: " << error;
    }
    _allowedErrors.clear();
}

bool PlayedGame::IsRunning() { return MainController::Instance() && MainController::Instance()->Initialized; }
}
