// The fixture for rules: an empty scene that is stepped by hand, with the real tables and a player. A test adds the
// managers, units and screens that it is about.
#pragma once
#include <gtest/gtest.h>

#include "core/app/program.h"
#include "core/main_controller.h"
#include "core/timer_manager.h"
#include "data/save/player_data_controller.h"
#include "engine/base/log.h"
#include "game_driver.h"
#include "managers.h"

namespace Orvane {

class SpecDataController;
struct GameSpec;

class RunningGame : public testing::Test, public GameDriver {
protected:
    RunningGame();
    template <class Manager> Manager& Make() { return MakeManager<Manager>(); }
    Node& MakeOnCanvas(std::string_view prefab);

    // The real tables, but for what the test changes. Options that are set again win.
    void ChangeTables(const std::function<void(GameSpec&)>& change);
    void SetOptions(std::map<std::string, int> options);
    void Play();  // a new player, ready to play
    PlayerData& Data() { return player->GetPlayerData(); }

    KeptLog log;
    Program program{{.date = FirstDate, .scene = "", .prefabs = {SOURCE_FOLDER "/tests/support/prefabs"}}};
    DataFolder& folder = program.data;
    GameLoop& loop = GameLoop::Get();
    SpecDataController* tables;
    PlayerDataController* player;
    MainController* main;
};
}
