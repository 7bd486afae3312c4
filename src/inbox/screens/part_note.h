// One notice in the inbox's list. It opens the whole of it.
#pragma once
#include "note_view.h"
#include "ui/ui_notification.h"

namespace Orvane {

class PartNote : public NoteView {
public:
    void RefreshUI() override;

private:
    void OnClickBtn() override;

    Ref<UINotification> _redDot;
    FIELDS_OF(NoteView, _redDot)
};
}
