// The clover board: five clovers that make the hero lucky for a while.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class DialogCloverBuff : public DialogModel {
public:
    Ref<Node> Tutorial;  // what the tutorial points at

protected:
    void OnEnabled() override;

private:
    // TODO: _cells, the five PartClover; cell i is bound to slot i when the dialog is created.
    std::vector<Ref<Node>> _goBubble;  // for who watches adverts; for who is free of them
    FIELDS_OF(DialogModel, Tutorial, _goBubble)
};
}
