/*
 * Claims the notice shown in full: its dialog closes before the reward is shown, and the inbox
 * redraws its notices after the claim.
 */
#include "note_content.h"

#include "dialog_inbox.h"
#include "inbox/notices.h"
#include "ui/dialog_manager.h"

namespace Orvane {
COMPONENT(NoteContent)

void NoteContent::OnClickClaim() {
    auto dialogs = DialogManager::Instance();
    dialogs->Close(DialogType::DialogNoti);
    Notices::Claim(_spec);

    dialogs->GetDialog<DialogInbox>(DialogType::DialogInbox)->RefreshNoteCells();
}
}
