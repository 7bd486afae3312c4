#include "community.h"

#include "analytics/thinking_analytice_custom.h"
#include "backend/environment.h"
#include "core/texts.h"
#include "engine/open_url.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/dialog_ask.h"

namespace Orvane {

namespace {
void ShowControls() {
    DialogAsk& ask = DialogAsk::Get();
    ask.SetTitle(ToLocalizedString("settings_support"))
        .SetCotentText(ToLocalizedString("help_controls"))
        .SetOnEventOK(DialogAsk::Leave, ToLocalizedString("local_86"))
        .SetOnEventNO(nullptr, "");
    ask.Open();
}
}

void Utils::OpenPage(const std::string& address) {
    if (address.empty()) return GameUIController::ShowAlert("page_missing");

    OpenUrl(address);
}

void Utils::GoDiscord() {
    OpenPage(Environment::Get().communityUrl);
    ThinkingAnalyticeCustom::Go_Discord();
}

void Utils::GoFBHelp() {
    if (const std::string& page = Environment::Get().helpUrl; !page.empty())
        OpenPage(page);
    else
        ShowControls();
    ThinkingAnalyticeCustom::Go_Fb();
}
}
