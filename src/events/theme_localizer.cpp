#include "theme_localizer.h"

#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "engine/scene/prefab.h"
#include "engine/ui/user_interface.h"

namespace Orvane {
COMPONENT(ThemeLocalizer)

std::string ThemeLocalizer::GetThemeKey(std::string_view keyId) {
    auto* keys = SpecDataController::Instance()->GetBiweeklyEventLocalizeSpec(keyId);
    if (!keys) {
        LogError("There's no key that '{}'.", keyId);
        return "";
    }

    eBiweeklyThemeType theme = PlayerDataController::Instance()->GetBiweeklyEventDataSet()._curEventThemeType;
    return theme == eBiweeklyThemeType::Firefly ? keys->key_firefly : keys->key_stone;
}

void ThemeLocalizer::OnCreated() {
    Text::OnCreated();
    if (key_id.empty()) return;

    Hear(UserInterface::Get().onThemeChanged, [this] { UpdateText(); });
    if (!UserInterface::Get().theme.empty()) UpdateText();
}

void ThemeLocalizer::UpdateText() { SetKey(GetThemeKey(key_id)); }
}
