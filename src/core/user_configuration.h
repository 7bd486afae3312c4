// User settings: the developer's switches, and the language that the player has chosen.
#pragma once
#include <cstdint>

#include "languages.h"

namespace Orvane {

struct UserConfiguration {
    bool dontSave = false;     // the player's progress is written neither on this device nor to the server
    bool localConfig = false;  // tables and texts come from this build, not from the server

    bool monsterTestMode = false;  // every enemy of a wave is so strong:
    int64_t monsterHp = 10, monsterDamage = 10;

    static UserConfiguration& Instance();

    // Until the player has chosen one ("lang" of the file store), it is the machine's.
    static SystemLanguage Language();
};
}
