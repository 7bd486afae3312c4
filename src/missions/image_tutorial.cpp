#include "image_tutorial.h"

#include "engine/ui/touches.h"
#include "ui/dialog_model.h"

namespace Orvane {
TRAIT(ImageTutorial)

ImageTutorial* ImageTutorial::Current() {
    const Ref<Node>& focus = Touches::Get().focus;
    return focus ? focus->Find<ImageTutorial>() : nullptr;
}

void ImageTutorial::OnClickNext() {
    // TODO: turn the page of the dialogue that points at it.
}

ImageTutorial& ImageTutorial::Attach(Button& button, std::string key) {
    auto target = MakeComponent<ImageTutorial>();
    target->tutorialEventKey = std::move(key);
    return button.GetNode().Add(std::move(target));
}

void ImageTutorial::OnStarted() {
    // The outermost counts: a dialog may be a page of another.
    for (Node* above = &GetNode(); above; above = above->Parent())
        if (auto* dialog = above->Find<DialogModel>()) dialogDependency = dialog->DialogKey();

    // TODO: enter it in the tutorial's list of targets, and turn the page when it is pressed.
}
}
