// A base for dialogs that are a title and a text.
#pragma once
#include <any>

#include "dialog_model.h"

namespace Orvane {

class DialogCommon : public DialogModel {
public:
    virtual void InitializeDialog(const std::vector<std::any>& /*args*/) {}

protected:
    Ref<Text> _title, content;
    FIELDS_OF(DialogModel, _title, content)
};
}
