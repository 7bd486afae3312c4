// The question whether to give up a run of the relic dungeon.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class DialogDungeonExit : public DialogModel {
protected:
    void OnCreated() override;

private:
    void OnClickExit();

    Ref<Button> _stay, _exit;
    FIELDS_OF(DialogModel, _stay, _exit)
};
}
