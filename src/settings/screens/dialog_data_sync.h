// The data-sync panel of the settings: takes the code under which the server offers a save, and asks for that save.
#pragma once
#include "engine/ui/text_input.h"
#include "settings_panel.h"

namespace Orvane {

class DialogDataSync : public SettingsPanel {
public:
    Event<bool> OnSyncComplete;  // false: the server has answered, but sent no save

protected:
    void OnCreated() override;
    void OnOpened() override { inputField->Select(); }

private:
    Task<> OnClickSync();

    bool reqLock = false;

    Ref<TextInput> inputField;
    Ref<Button> buttonConfirm;
    FIELDS_OF(SettingsPanel, inputField, buttonConfirm)
};
}
