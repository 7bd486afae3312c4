#include "image_tutorial.h"

#include "engine/time/tween.h"
#include "engine/ui/touches.h"
#include "screens/ui_element_tutorial.h"
#include "tutorial_controller.h"
#include "ui/dialog_model.h"

namespace Orvane {
TRAIT(ImageTutorial)

ImageTutorial* ImageTutorial::Current() {
    // An element may carry several: the overlay knows which one is meant.
    if (auto overlay = UIElementTutorial::Instance(); overlay && overlay->current) return overlay->current.Get();

    const Ref<Node>& focus = Touches::Get().focus;
    return focus ? focus->Find<ImageTutorial>() : nullptr;
}

ImageTutorial& ImageTutorial::Attach(Button& button, std::string key) {
    auto target = MakeComponent<ImageTutorial>();
    target->SetKey(std::move(key));
    return button.GetNode().Add(std::move(target));
}

void ImageTutorial::Init() {
    // The outermost counts: a dialog may be a page of another.
    for (Node* above = &GetNode(); above; above = above->Parent())
        if (auto* dialog = above->Find<DialogModel>()) dialogDependency = dialog->DialogKey();

    if (auto tutorial = TutorialController::Instance()) tutorial->Register(*this);
}

const Node& ImageTutorial::Key() const {
    std::vector<Button*> buttons;
    GetNode().CollectBelow(buttons);
    auto shown = std::ranges::find_if(buttons, &Button::IsActive);
    return shown == buttons.end() ? GetNode() : (*shown)->GetNode();
}

void ImageTutorial::OnClickNext() {
    if (Current() == this) TutorialController::NextPage();
}

void ImageTutorial::OnClickNextDelay(float delay) {
    After(delay, [this] { OnClickNext(); }).Real().Of(*this);
}

void ImageTutorial::CloseFocus() {
    if (Current() == this) TutorialController::Instance()->CloseFocus();
}
}
