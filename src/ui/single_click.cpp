// The button that it joins takes a double click as one click. It is for what costs something each time, or leads on to
// the next at once, and stays under the finger; not for what is pressed again and again, such as a level.
//
//   <Button name="_goBtn" key="rush_again"><SingleClick/></Button>
#include "engine/time/tween.h"
#include "engine/ui/button.h"

namespace Orvane {
namespace {
class SingleClick : public Component {
    void OnCreated() override {
        Hear(Find<Button>()->onRelease, [this] { TakeNextAsSame(); });
    }

    void TakeNextAsSame() {
        constexpr float longestLift = .2f;  // of the finger in a double click: whoever presses later means it
        Touches::Get().Startle(GetNode());
        After(longestLift, [this] { Touches::Get().Calm(GetNode()); }).Real().Of(*this);
    }

    FIELDS()
};

TRAIT(SingleClick)
}
}
