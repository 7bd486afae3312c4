// Space and Enter press this key, wherever a finger could: it takes what is shown, and goes on.
//
//   <Button name="_collect" key="button_claim"><TakeKey/></Button>
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class TakeKey : public Component {
    void OnCreated() override;
    void Press() const;
    FIELDS()
};
}
