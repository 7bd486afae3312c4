// The exit dialog, which the back key opens: leave with the save on the server, or let the game run on the idle screen.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class DialogExit : public DialogModel {
protected:
    void OnCreated() override;

private:
    void OnFrame() override;
    Task<> OnClickExit();
    void Safemode();

    Ref<Button> buttonExitGame, buttonSafeModeController;
    Ref<Text> _desc;
    FIELDS_OF(DialogModel, buttonExitGame, buttonSafeModeController, _desc)
};
}
