// The offer dialog: shows the panel of one special package, and sells it. SpecialPackageSystem opens it, also for the
// shop's two welcome packages with a choice, which have no clock.
#pragma once
#include "special_package_element.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogSpecialPackage : public DialogModel {
public:
    // Before the opening. It keeps the offer that it shows until it is closed. `firstOpen`: the offer has just come.
    void SetCurrentPackage(SpecialPackageType type, bool firstOpen);
    void TryPurchase();
    void OnClickBackKey() override;

protected:
    void OnOpened() override;
    void OnClosed() override;

private:
    void ShowAnyRunning();

    std::map<SpecialPackageType, Ref<SpecialPackageElement>> created;
    Ref<SpecialPackageElement> CurrentActivedElement;

    Ref<Node> _root;
    FIELDS_OF(DialogModel, _root)
};
}
