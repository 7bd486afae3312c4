#include "settings_panel.h"

#include "effects/orv_sound.h"

namespace Orvane {
COMPONENT(SettingsPanel)

void SettingsPanel::OnMade() {
    _close->OnClick([this] { Dismiss(); });
}

void SettingsPanel::Open() {
    GetNode().SetActive(true);
    OnOpened();
}

void SettingsPanel::Dismiss() {
    Close();
    ORVSound::PlaySound(UiSound::Close);
}
}
