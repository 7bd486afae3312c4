// The page that explains rebirth: what is lost, what stays, and how often one may.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class DialogRebirthTutorial : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    Ref<Text> _txt1, _txt2;  // the earliest stage; the wait
    Ref<Button> _ok;
    FIELDS_OF(DialogModel, _txt1, _txt2, _ok)
};
}
