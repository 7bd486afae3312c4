#include "settings_panel.h"

#include "effects/orv_sound.h"
#include "engine/time/game_clock.h"
#include "engine/ui/text_input.h"
#include "engine/ui/user_interface.h"

namespace Orvane {
COMPONENT(SettingsPanel)

void SettingsPanel::OnMade() {
    _close->OnClick([this] { Dismiss(); });
}

void SettingsPanel::OnDisabled() { UserInterface::Get().windowClosedAt = GameClock::Get().RealNow(); }

void SettingsPanel::Open() {
    GetNode().SetActive(true);
    if (auto* input = GetNode().FindBelow<TextInput>()) input->Select();
    OnOpened();
}

void SettingsPanel::Dismiss() {
    Close();
    ORVSound::PlaySound(UiSound::Close);
}
}
