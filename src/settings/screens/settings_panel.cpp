/*
 * Switches the panel's node on and off; the close button goes through Dismiss, which adds the
 * sound that a plain Close leaves out.
 */
#include "settings_panel.h"

#include "effects/orv_sound.h"
#include "engine/ui/text_input.h"

namespace Orvane {
COMPONENT(SettingsPanel)

void SettingsPanel::OnMade() {
    _close->OnClick([this] { Dismiss(); });
}

void SettingsPanel::Open() {
    GetNode().SetActive(true);
    // After the activation, so that the text field is already switched on when it is selected.
    if (auto* input = GetNode().FindBelow<TextInput>()) input->Select();
    OnOpened();
}

void SettingsPanel::Dismiss() {
    Close();
    ORVSound::PlaySound(UiSound::Close);
}
}
