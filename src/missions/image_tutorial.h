// A tutorial target: marks an element of a screen at which a dialogue can point, under its focus_element_id.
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
    void OnClickNext();

    std::string tutorialEventKey;
    std::string dialogDependency;  // the key of the dialog that it lies in, which stays open while it has the focus
    FIELDS(tutorialEventKey)

protected:
    void OnStarted() override;
};
}
