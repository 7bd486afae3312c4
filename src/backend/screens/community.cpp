#include "community.h"

#include "analytics/thinking_analytice_custom.h"
#include "backend/environment.h"
#include "engine/open_url.h"
#include "ui/game_ui_controller.h"

namespace Orvane {

void Utils::OpenPage(const std::string& address) {
    if (address.empty()) return GameUIController::ShowAlert("page_missing");

    OpenUrl(address);
}

void Utils::GoDiscord() {
    OpenPage(Environment::Get().communityUrl);
    ThinkingAnalyticeCustom::Go_Discord();
}

void Utils::GoFBHelp() {
    OpenPage(Environment::Get().helpUrl);
    ThinkingAnalyticeCustom::Go_Fb();
}
}
