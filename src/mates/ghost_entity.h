// A mate in battle: it floats beside the hero and acts by its kind.
#pragma once
#include "core/extend_behaviour.h"
#include "engine/scene/prefab.h"

namespace Orvane {

class GhostEntity : public ExtendBehaviour {
public:
    void OnRefresh();  // its grade or element has changed

    int _mateGrade = 0, _elementType = 0;
    Ref<Node> _tsTarget;  // its place at the hero's side

private:
    FIELDS()
};
}
