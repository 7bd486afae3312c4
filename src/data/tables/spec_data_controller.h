// Owns the game's tables and texts. A start takes them from this device when it has the versions that the server names,
// else from the server, and keeps those. From Initialize on they are ready and no longer change.
//
//   SpecDataController::Instance()->GetVipSpecData(3)      all look-ups of GameTables
//   SpecDataController::GetOptionValue("WORLD_MAP_SIZE")
#pragma once
#include "core/mono_singleton.h"
#include "game_tables.h"

namespace Orvane {

class SpecDataController : public MonoSingleton<SpecDataController>, public GameTables {
public:
    int SpecVersion = 0, LanVersion = 0;  // what the server has, from its answer to the version check

    // False: there is none of this version here, or the server's answer is no good.
    Task<bool> LoadSpecDataFromLocal();
    Task<bool> LoadSpecDataFromServer();
    Task<bool> LoadLanguageDataFromLocal();
    Task<bool> LoadLanguageDataFromServer();

    void Initialize();
    bool SpecInitialized = false;
    Event<> OnSpecInitialized;

    static int GetOptionValue(std::string_view key) { return Instance()->GameTables::GetOptionValue(key); }
    static std::string GetLocalizedTextController(std::string_view key);  // in the player's language
    // Shows all texts on screen in the player's language, as it is now.
    static void UpdateManagedTexts();

private:
    FIELDS()
};
}
