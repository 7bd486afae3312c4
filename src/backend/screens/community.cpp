#include "community.h"

#include "analytics/thinking_analytice_custom.h"
#include "backend/environment.h"
#include "engine/open_url.h"

namespace Orvane {

void Utils::GoDiscord() {
    OpenUrl(Environment::Get().communityUrl);
    ThinkingAnalyticeCustom::Go_Discord();
}

void Utils::GoFBHelp() {
    OpenUrl(Environment::Get().helpUrl);
    ThinkingAnalyticeCustom::Go_Fb();
}
}
