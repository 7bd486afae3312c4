// The bottom bar of the HUD: five tabs that open the main dialogs, and the key for auto battle.
#pragma once
#include "core/mono_singleton.h"

namespace Orvane {

class BarBottom : public MonoSingleton<BarBottom> {
public:
    void UpdateView();  // a dialog has opened or closed
    static void ReleaseButtonLock() {
        if (Instance()) Instance()->buttonLock = false;
    }

private:
    bool buttonLock = false;  // from a press until its dialog has finished opening
    FIELDS()
};
}
