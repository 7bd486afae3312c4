// The system language: that of the machine's locale, whatever the player has chosen in the game.
#pragma once
#include "languages.h"

namespace Orvane {

SystemLanguage MachinesLanguage();  // English for one that the game does not speak
}
