/*
 * Shows a notice as a short row, with a red dot until it is claimed, and opens the full text on a
 * click. A notice without gems is claimed by that click; one with gems waits for the button in
 * NoteContent.
 */
#include "part_note.h"

#include "core/user_configuration.h"
#include "dialog_inbox.h"
#include "inbox/notices.h"
#include "ui/dialog_manager.h"
#include "ui/foreign_text.h"
#include "ui/screens/dialog_noti.h"

namespace Orvane {
COMPONENT(PartNote)

namespace {
// What fills the row's two lines.
std::string GlimpseOf(const std::string& text) {
    constexpr int wideLetters = 30, narrowLetters = 58;
    using enum SystemLanguage;
    SystemLanguage language = UserConfiguration::Language();
    bool isWide =
        language == Japanese || language == Korean || language == ChineseSimplified || language == ChineseTraditional;
    // The wide scripts get 30 letters and the others 58.
    return Abridged(text, isWide ? wideLetters : narrowLetters);
}
}

void PartNote::RefreshUI() {
    NoteView::RefreshUI();

    // Replaces the full text that the base has just set, so the base has to run first.
    _desc->SetSource([this] { return GlimpseOf(_spec.GetDesc()); });
    _redDot->UpdateView(!Notices::IsClaimed(_spec));
}

void PartNote::OnClickBtn() {
    auto dialogs = DialogManager::Instance();
    dialogs->GetDialog<DialogNoti>(DialogType::DialogNoti)->_content->Init(_spec);
    dialogs->Open(DialogType::DialogNoti);
    if (_spec.GetReward() > 0) return;  // it counts as read when its gems are taken

    Notices::Claim(_spec);
    GetNode().FindAbove<DialogInbox>()->RefreshNoteCells();
}
}
