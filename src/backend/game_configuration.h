// Version of this build, and the check whether the server still accepts it.
#pragma once
#include <string>

namespace Orvane {
struct ResOptionData;

struct AppSettings {
    static constexpr const char* version = "2.2.2";
    static constexpr int buildNumber = 222;
    static std::string VersionText();  // for the player
};

struct GameConfiguration {
    static constexpr int EQUIPMNET_SERIES = 27;  // kinds of equipment there are

    enum class VersionCheckResult { None, OfferUpdate, ForceUpdate };
    static VersionCheckResult GetVersionCheckResult(const ResOptionData& options, int build = AppSettings::buildNumber);
};
}
