// A button that pulses until the player has pressed it once, in this run or an earlier one. It joins the button,
// or the icon on it that is to pulse alone.
//
//   <Button name="_event"><BounceOnlyFirstIcon prefsID="EVENT_HUB_SEEN"/></Button>
#pragma once
#include "ui_icon_notification.h"

namespace Orvane {

class BounceOnlyFirstIcon : public UIIconNotification {
protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnClicked();

    std::string prefsID;  // its key in the settings
    FIELDS_OF(UIIconNotification, prefsID)
};
}
