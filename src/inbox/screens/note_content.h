// One notice of the inbox in full, with the gems that come with it.
#pragma once
#include "note_view.h"

namespace Orvane {

class NoteContent : public NoteView {
    void OnClickBtn() override { OnClickClaim(); }
    void OnClickClaim();

    FIELDS_OF(NoteView)
};
}
