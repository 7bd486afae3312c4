// A speech bubble that follows a unit, and goes back to its pool after so many seconds of running play.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class DialogBox : public Component {
public:
    void Show(std::string text, float duration, float scale);

    Ref<Node> follower;
    Vec2 transformModifier{0, .5f};  // from the follower

private:
    FIELDS()
};
}
