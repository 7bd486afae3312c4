// The base of dialogs and of battle objects that own effects: a component that tells when it is switched off.
// A subclass with a disable hook of its own calls this one too.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class ExtendBehaviour : public Component {
public:
    Event<> DisableAction;

protected:
    void OnDisabled() override { DisableAction.Raise(); }
};
}
