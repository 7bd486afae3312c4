// An event's theme: the node that it joins is there only while that event runs.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane::inline Engine {

class Themed : public Component {
public:
    std::string theme;
    FIELDS(theme)

protected:
    void OnMade() override;
};
}
