// Switches its node off when it starts: for what is only there while a prefab is being laid out.
#include "engine/scene/prefab.h"

namespace Orvane {

class ActiveTest : public Component {
    void OnStarted() override { GetNode().SetActive(false); }
    FIELDS()
};

COMPONENT(ActiveTest)
}
