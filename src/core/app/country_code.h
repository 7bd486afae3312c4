// The country that this machine's address belongs to, as two letters. Asked once a game, and kept for the rankings;
// "US" as long as nobody knows.
#pragma once
#include <string>

#include "engine/time/task.h"

namespace Orvane {

struct CountryCode {
    static constexpr const char* DefaultCode = "US";
    static Task<std::string> AsyncGetCountryCode();
};
}
