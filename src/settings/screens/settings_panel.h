// A panel that lies over the settings. It is no dialog of its own: the settings open it, and hand it the back key.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class SettingsPanel : public Component {
public:
    void Open();
    void Close() { GetNode().SetActive(false); }
    void Dismiss();  // by the player, with its sound
    bool IsOpened() const { return GetNode().IsSwitchedOn(); }

protected:
    void OnMade() final;
    virtual void OnOpened() {}

    Ref<Button> _close;
    FIELDS(_close)
};
}
