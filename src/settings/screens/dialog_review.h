// The review request: asks the player for a few words on the game's store page.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class DialogReview : public DialogModel {
protected:
    void OnCreated() override;

private:
    void OnClickClose();
    void OnClickOk();

    Ref<Button> _later, _rate;
    FIELDS_OF(DialogModel, _later, _rate)
};
}
