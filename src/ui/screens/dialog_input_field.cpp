// A frame with one line to write in, and nothing else.
#include "ui/dialog_model.h"

namespace Orvane {
namespace {

class DialogInputField : public DialogModel {
    void OnOpened() override { dialogBounce->Bounce(); }

    FIELDS_OF(DialogModel)
};

COMPONENT(DialogInputField)
}
}
