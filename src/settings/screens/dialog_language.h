// The language panel of the settings. A choice counts at once, for all that is on screen.
#pragma once
#include "core/languages.h"
#include "settings_panel.h"
#include "ui/button_common.h"

namespace Orvane {

class DialogLanguage : public SettingsPanel {
public:
    static SystemLanguage Spoken();                       // of the nine, the one whose texts are shown
    static std::string NameKey(SystemLanguage language);  // its name, in itself

    void SetLanguage(SystemLanguage language);

protected:
    void OnCreated() override;
    void OnOpened() override { UpdateView(); }

private:
    void UpdateView();

    std::vector<Ref<ButtonCommon>> langaugeButtons;
    FIELDS_OF(SettingsPanel, langaugeButtons)
};
}
