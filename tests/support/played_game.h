// The fixture for the whole program, played through touches and keys. An error in the log fails the test.
//
//   TEST_F(ExitDialog, LetsThePlayerStay) {
//       StartGame();
//       Press(Key::Escape);
//       PlayFor(.5);
//       Click("DialogExit/_close");
//
// Each test has a data folder of its own, so a second start goes on where the first has ended.
#pragma once
#include <gtest/gtest.h>

#include "core/app/program.h"
#include "data/save/player_data_controller.h"
#include "engine/base/log.h"
#include "game_driver.h"
#include "past_the_opening.h"
#include "ui/dialog_manager.h"

namespace Orvane {

class PlayedGame : public testing::Test, public GameDriver {
protected:
    PlayedGame();
    ~PlayedGame() override;

    void UseScreen();  // before the start, for a test that takes pictures

    void StartGame();             // launches, and plays until the player can act
    void StartFight();            // and until the first stage runs
    void StartWithoutMonsters();  // which is stopped then, so that nothing is earned
    void Launch();                // closes the program that runs, if any; no frame of the new one is played yet
    void Close();                 // as a power cut would, after the last frame's writes
    static bool IsRunning();
    static DialogModel& Open(DialogType type);  // as a rule would, and waits for the end of its opening
    static void Tap(std::string_view path);     // and waits for what it opens

    static PlayerDataController& Save() { return *PlayerDataController::Instance(); }
    static uint64_t Gems() { return Save().GetCurrency(CurrencyType::GEM); }
    static std::string Toast();  // what it says; empty: none is shown

    // Errors that have this in their text are no failure, until the program is closed.
    void AllowErrors(std::string part) { _allowedErrors.push_back(std::move(part)); }

    virtual void OnLaunched() {}  // for a test that stands in for a service

    bool withGemOffers = false;  // else none pops up over a test that has only set a high stage
    Program::Options options;    // of the next launch
    // What a new save has behind it: the opening and all dialogues, unless a test says otherwise. None: nothing.
    std::optional<PastTheOpening::Options> past = PastTheOpening::Options{};
    std::optional<KeptLog> log;  // of the last launch
    std::optional<Program> program;

private:
    std::optional<PastTheOpening> _past;
    std::string _folder;
    std::vector<std::string> _allowedErrors;
};
}
