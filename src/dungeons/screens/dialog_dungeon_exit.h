// The question whether to give up a run that has cost an entry. It goes with that run.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class DialogDungeonExit : public DialogModel {
public:
    static void Ask(std::function<void()> leave);
    static void Withdraw();  // that run has ended

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void OnClickExit();

    std::function<void()> _leave;
    std::vector<Ref<Node>> _places;  // by stage type, from the gold dungeon
    Ref<Button> _stay, _exit;
    FIELDS_OF(DialogModel, _places, _stay, _exit)
};
}
