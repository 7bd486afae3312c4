// A frame with one line to write in, and nothing else.
#include "ui/dialog_model.h"

namespace Orvane {
namespace {

class DialogInputField : public DialogModel {
    FIELDS_OF(DialogModel)
};

COMPONENT(DialogInputField)
}
}
