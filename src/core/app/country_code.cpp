#include "country_code.h"

#include "backend/environment.h"
#include "backend/network_manager.h"

namespace Orvane {
namespace {
struct Place {
    NullableText countryCode;
    FIELDS(countryCode)
};
}

Task<std::string> CountryCode::AsyncGetCountryCode() {
    auto manager = NetworkManager::Instance();
    if (!manager->game.country.empty()) co_return manager->game.country;

    const Environment& settings = Environment::Get();
    HttpAnswer answer = co_await HttpClient::Get().Send(
        {.url = fmt::format("{}?fields=49155&key={}", settings.countryUrl, settings.countryKey), .timeout = 6});
    Place place;
    JsonProblems problems;
    bool isRead = answer.state == HttpAnswer::State::Finished && FromJson(answer.body, place, problems);
    if (!isRead || !problems.empty()) co_return DefaultCode;
    co_return manager->game.country = place.countryCode.empty() ? DefaultCode : std::string(place.countryCode);
}
}
