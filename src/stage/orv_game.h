// The stage controller: knows which stage is fought, and what is going on in it.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

// TODO: enter, play and change the stages. Until then it stands in no scene, and `ins` is absent.
class ORVGame : public Component {
public:
    static inline Ref<ORVGame> ins;

    bool _isRush = false;  // the hero flies ahead over many stages
    bool _isRebirthing = false;
    FIELDS()

protected:
    void OnCreated() override { ins = this; }
};
}
