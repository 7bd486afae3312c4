#include "part_note.h"

#include "inbox/notices.h"
#include "ui/dialog_manager.h"
#include "ui/foreign_text.h"
#include "ui/screens/dialog_noti.h"

namespace Orvane {
COMPONENT(PartNote)

void PartNote::RefreshUI() {
    constexpr int glimpse = 36;  // letters
    NoteView::RefreshUI();

    _desc->SetSource([this] { return Abridged(_spec.GetDesc(), glimpse); });
    _redDot->UpdateView(!Notices::IsClaimed(_spec));
}

void PartNote::OnClickBtn() {
    auto dialogs = DialogManager::Instance();
    dialogs->GetDialog<DialogNoti>(DialogType::DialogNoti)->_content->Init(_spec);
    dialogs->Open(DialogType::DialogNoti);
}
}
