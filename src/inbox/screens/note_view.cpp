/*
 * Fills what a notice's row and its full dialog have in common from a copy of the notice, and
 * sends both buttons to the subclass's OnClickBtn.
 */
#include "note_view.h"

#include "core/texts.h"
#include "inbox/notices.h"

namespace Orvane {

void NoteView::OnCreated() {
    for (auto& button : {_read, _claim}) button->OnClick([this] { OnClickBtn(); });
}

void NoteView::Init(const NoteSpecData& spec) {
    _spec = spec;
    RefreshUI();
}

void NoteView::RefreshUI() {
    _title->SetSource([this] { return _spec.GetTitle(); });
    _desc->SetSource([this] { return _spec.GetDesc(); });
    _updateTime->Set(_spec.update_time);

    bool hasGems = _spec.GetReward() > 0, isClaimed = Notices::IsClaimed(_spec);
    _txtReward->Set(Utils::GetThousandCommaText(_spec.GetReward()));
    _goReward->SetActive(hasGems);
    _goClaimed->SetActive(hasGems && isClaimed);
    // Exactly one button is active: claim while there are gems to take, read in all other cases.
    _read->GetNode().SetActive(!hasGems || isClaimed);
    _claim->GetNode().SetActive(hasGems && !isClaimed);
}
}
