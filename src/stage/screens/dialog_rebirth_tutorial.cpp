#include "dialog_rebirth_tutorial.h"

#include "core/texts.h"
#include "data/tables/spec_data_controller.h"
#include "stage/rebirth_rules.h"

namespace Orvane {
COMPONENT(DialogRebirthTutorial)

void DialogRebirthTutorial::OnCreated() {
    _ok->OnClick([this] { Close(); });
}

void DialogRebirthTutorial::OnOpened() {
    int minutes = SpecDataController::GetOptionValue("RETURN_WAIT_TIME") / 60;
    _txt1->Set(ToLocalizedString("dialog_return_detail_text3", Utils::RebirthMinStage()));
    _txt2->Set(ToLocalizedString("dialog_return_detail_text4", minutes));
}
}
