// Deep links: an address that opens the game may carry gems, which each save gets once.
//
//   skyvander://gift?dldata=<"id=spring1&expired=2030-01-31&gem=300", encrypted with the environment's link key>
#pragma once
#include "core/mono_singleton.h"
#include "engine/base/json.h"

namespace Orvane {

struct DeepLinkdData {
    std::string id;
    std::string expired;  // the last day on which it counts, "yyyy-MM-dd"
    int gem = 0;
};

class DeepLinkRewardController : public MonoSingleton<DeepLinkRewardController> {
public:
    Task<> OnDeepLinkActivated(std::string url);  // waits until a stage is played: the start hides what is said

    using Query = std::vector<std::pair<std::string, std::string>>;  // a name's values are joined with ","
    static std::string GetDeepLinkData(std::string_view url);        // the encrypted payload; empty: there is none
    static Query ParseQueryString(std::string_view text);            // without what has no name
    static DateTime GetExpiredTime(const std::string& text);         // the earliest date for what is none

private:
    static Task<> OnDeepLink(Query query);

    FIELDS()
};
}
