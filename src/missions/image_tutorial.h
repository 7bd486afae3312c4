// A tutorial target: marks an element of a screen at which a dialogue can point, under its focus_element_id. A press
// on the element turns the dialogue's page.
//
//   <Button name="_rebirth"><ImageTutorial tutorialEventKey="rebirth_button"/></Button>
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/button.h"

namespace Orvane {

class ImageTutorial : public Component {
public:
    static ImageTutorial* Current();                                // the one that has the focus
    static ImageTutorial& Attach(Button& button, std::string key);  // to a cell that only the running game can name

    void Init();  // makes it known to the tutorial
    void SetKey(std::string key) { tutorialEventKey = std::move(key); }

    // A row or a panel is lit as a whole, and pressed by one of its buttons.
    const Node& Key() const;  // the first of them; without any, the element itself

    // These do nothing unless it has the focus.
    void OnClickNext();
    void OnClickNextDelay(float delay);  // seconds of real time
    void CloseFocus();

    std::string tutorialEventKey;
    std::string dialogDependency;  // the key of the dialog that it lies in, which stays open while it has the focus
    Vec2 handPositionModifier;     // from its middle to where the hand points
    bool awaitsPress = true;       // false: it is only looked at, and any tap turns the page
    Event<> onGetFocused, onLoseFocused;
    FIELDS(tutorialEventKey, handPositionModifier, awaitsPress)

protected:
    void OnStarted() override { Init(); }
};
}
