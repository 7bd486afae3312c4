// A game that is stepped by hand, with the real tables and a player: for tests of the rules about a save.
#pragma once
#include <gtest/gtest.h>

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/timer.h"
#include "core/timer_manager.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "engine/stores/data_folder.h"

namespace Orvane {

class RunningGame : public testing::Test {
protected:
    RunningGame();
    template <class Manager> Manager& Make() {
        auto* node = new Node("manager", &loop.Root(), false);
        Manager& made = node->Add(MakeComponent<Manager>());
        node->SetActive(true);
        return made;
    }
    // The real tables, but for what the test changes. Options that are set again win.
    void ChangeTables(const std::function<void(GameSpec&)>& change);
    void SetOptions(std::map<std::string, int> options);
    void Play();  // a new player, ready to play
    PlayerData& Data() { return player->GetPlayerData(); }

    KeptLog log;
    DataFolder folder;
    GameLoop loop{{.date = DateTime(std::chrono::sys_days(std::chrono::year(2026) / 1 / 5) + std::chrono::hours(9))}};
    SpecDataController* tables;
    PlayerDataController* player;
    MainController* main;
};
}
