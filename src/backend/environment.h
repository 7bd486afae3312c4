// Server environment: the addresses of the servers and the keys shared with them. All of it stands in one file,
// assets/environment.json unless another is named: no address, key or secret stands in the source.
#pragma once
#include <array>
#include <string>

#include "engine/base/fields.h"

namespace Orvane {

struct EnvironmentData {
    std::string CommandUrl;  // ends with "/", like CdnUrl
    std::string CdnUrl;
    std::string ServerHost;
    int ServerPort = 443;
    std::string ServerKey;
    bool UseSsl = true;

    static const EnvironmentData& ProductionEnv();
    bool operator==(const EnvironmentData&) const = default;
    std::string ToString() const;

    FIELDS(CommandUrl, CdnUrl, ServerHost, ServerPort, ServerKey, UseSsl)
};

struct Environment {
    EnvironmentData ProductionEnv;

    // Two keys are cut out of longer texts: 16 letters from `...KeyAt`, read backwards.
    std::string SHARED_SECRET;
    int networkKeyAt = 0;
    std::array<std::string, 3> localKeys;
    std::string localKeySeparator;
    int localKeyAt = 0;

    std::string deepLinkKey, deepLinkIv;
    std::string signInSecret;  // with it the offline sign-in signs, and the offline server checks, who somebody is
    std::string webClientId;
    std::string countryUrl, countryKey;
    std::string eventUrl, ORVANE_AOS_KEY;  // where events are counted, and the game's key there
    std::string timeServer, pushAppId;     // for services that the game reports to
    std::string attributionToken, attributionSecret;
    std::string supportAccount, supportDomain;  // the game's place at the support desk
    std::string commonServerUrl;                // of the server that all of the maker's games share
    std::string communityUrl, helpUrl;          // where players meet, and where they are helped
    std::string appUrl, ratingUrl, socialShareURL, termsOfServiceURL, privacyPoliceURL, bundlesUrl;
    std::string supportMail;

    static const Environment& Get();
    static void Read(const std::string& path);  // in place of the usual file; before the game starts

    FIELDS(ProductionEnv, SHARED_SECRET, networkKeyAt, localKeys, localKeySeparator, localKeyAt, deepLinkKey,
           deepLinkIv, signInSecret, webClientId, countryUrl, countryKey, eventUrl, ORVANE_AOS_KEY, timeServer,
           pushAppId, attributionToken, attributionSecret, supportAccount, supportDomain, commonServerUrl, communityUrl,
           helpUrl, appUrl, ratingUrl, socialShareURL, termsOfServiceURL, privacyPoliceURL, bundlesUrl, supportMail)
};
}
