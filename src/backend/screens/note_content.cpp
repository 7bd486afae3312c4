#include "note_content.h"

namespace Orvane {
COMPONENT(NoteContent)

void NoteContent::Init(const NoteSpecData& spec) {
    _title->SetSource([spec] { return spec.GetTitle(); });
    _desc->SetSource([spec] { return spec.GetDesc(); });
    _updateTime->Set(spec.update_time);
    // TODO: show its gems, and the button that claims them or marks it as read.
}
}
