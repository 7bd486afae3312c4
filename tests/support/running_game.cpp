#include "running_game.h"

#include <fstream>
#include <sstream>

#include "cards/monster_card_system.h"
#include "core/event_manager.h"
#include "data/tables/bundles.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/canvas.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
template <class Packet> Packet Read(const std::string& name) {
    std::ifstream file(MADE_FOLDER "/bundles/" + name);
    std::stringstream text;
    text << file.rdbuf();
    Packet packet;
    JsonProblems problems;
    EXPECT_TRUE(FromJson(text.str(), packet, problems)) << name;
    return packet;
}

const GameSpec& RealTables() {
    static const GameSpec tables = [] {
        auto version = Read<ResPacketVersionCheck>("versions.json").specVersion;
        GameSpec spec = *Read<ResPacketSpecData>("data_" + std::to_string(version) + ".json").spec_data;
        FieldAccess::Walk<GameSpec>(spec, [](std::string_view, auto& table) {
            if (table.empty()) table.emplace_back();
        });
        return spec;
    }();
    return tables;
}
}

RunningGame::RunningGame() {
    tables = &Make<SpecDataController>();
    player = &Make<PlayerDataController>();
    main = &Make<MainController>();
    main->SetEnabled(false);  // it would sign in and start a game
    Make<TimerManager>();
    Make<OrvaneGameEventManager>();
    ChangeTables([](GameSpec&) {});
    loop.Advance(0.1);
}

Node& RunningGame::MakeOnCanvas(std::string_view prefab) {
    auto* canvas = new Node("Canvas", &loop.Root());
    canvas->Add(MakeComponent<Canvas>());
    return Prefabs::Get().Make(prefab, canvas);
}

void RunningGame::ChangeTables(const std::function<void(GameSpec&)>& change) {
    GameSpec spec = RealTables();
    change(spec);
    ASSERT_TRUE(tables->SetSpecData(std::move(spec)));
    tables->BuildIndexes();
}

void RunningGame::SetOptions(std::map<std::string, int> options) {
    ChangeTables([&](GameSpec& spec) {
        for (auto& [key, value] : options) spec.spec_option.push_back({0, key, value});
    });
}

void RunningGame::Play() {
    MonsterCardSystem::Get().InitializeSystem();
    player->CreateNewPlayerData();
    player->Initialize();
    main->GetRoleStatSystem().InitializeSystem();
    main->Initialized = true;
}
}
