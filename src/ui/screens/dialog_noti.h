// The frame in which the inbox shows one notice.
#pragma once
#include "inbox/screens/note_content.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogNoti : public DialogModel {
public:
    Ref<NoteContent> _content;
    FIELDS_OF(DialogModel, _content)
};
}
