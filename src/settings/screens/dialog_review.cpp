#include "dialog_review.h"

#include "backend/environment.h"
#include "backend/screens/community.h"
#include "engine/stores/data_folder.h"

namespace Orvane {
COMPONENT(DialogReview)

namespace {
void NoteAnswer() { FileStore().SetInt("DIALOG_REVIEW", 1); }
}

void DialogReview::OnCreated() {
    _later->OnClick([this] { OnClickClose(); });
    _rate->OnClick([this] { OnClickOk(); });
}

void DialogReview::OnClickClose() {
    NoteAnswer();
    Close();
}

void DialogReview::OnClickOk() {
    NoteAnswer();
    Utils::OpenPage(Environment::Get().appUrl);
}
}
