// The idle screen: covers the game with little more than a clock while it plays by itself, to save power.
#pragma once
#include "core/mono_singleton.h"

namespace Orvane {

class SafeModeController : public MonoSingleton<SafeModeController> {
public:
    void OnSafeModeControllerTouch(bool safeModeActive);

private:
    FIELDS()
};
}
