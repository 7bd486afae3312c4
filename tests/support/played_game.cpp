#include "played_game.h"

#include <unistd.h>

#include "core/main_controller.h"
#include "data/tables/spec_data_controller.h"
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

void PlayedGame::StartWithoutMonsters() {
    StartGame();
    if (!PlayUntil(ORVGame::IsPlaying)) throw std::runtime_error("no stage begins");
    ORVGame::Instance()->StopDungeon();
}

DialogModel& PlayedGame::Open(DialogType type) {
    DialogModel* dialog = DialogManager::Instance()->Open(type);
    if (!dialog) throw std::runtime_error(std::string(NameOf(type)) + " has no prefab");
    PlayFor(.5);
    return *dialog;
}

void PlayedGame::Launch() {
    Close();
    log.emplace();
    program.emplace(options);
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
