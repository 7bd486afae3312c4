/*
 * Compares a build number with the limits that the server sends.
 */
#include "game_configuration.h"

#include "core/texts.h"
#include "packets.h"

namespace Orvane {

std::string AppSettings::VersionText() { return fmt::format("v{} ({})", version, buildNumber); }

GameConfiguration::VersionCheckResult GameConfiguration::GetVersionCheckResult(const ResOptionData& options,
                                                                               int build) {
    // The minimum is checked first: with limits of 200 and 230, build 199 must update, 222 is
    // offered one and 230 gets None.
    if (build < ToNumber(options.VersionAosMin)) return VersionCheckResult::ForceUpdate;
    return build < ToNumber(options.VersionAosMax) ? VersionCheckResult::OfferUpdate : VersionCheckResult::None;
}
}
