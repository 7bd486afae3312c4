// Starts the push messages with the scene that holds it.
#pragma once
#include "engine/base/fields.h"
#include "engine/scene/component.h"

namespace Orvane {

class OneSignalController : public Component {
public:
    void Initialize();

protected:
    void OnStarted() override { Initialize(); }

private:
    FIELDS()
};
}
