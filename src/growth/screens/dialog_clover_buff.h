// The clover board: five clovers that make the hero lucky for a while.
#pragma once
#include "passes/screens/part_clover.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogCloverBuff : public DialogModel {
public:
    Ref<Node> Tutorial;  // what the tutorial points at

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    std::vector<Ref<PartClover>> _cells;  // by CloverSlot
    std::vector<Ref<Node>> _goBubble;     // for who watches adverts; for who is free of them
    FIELDS_OF(DialogModel, Tutorial, _cells, _goBubble)
};
}
