// The forced exit: this version is played no more, and the only way on leads to the store.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class DialogForceExit : public Component {
public:
    void Open() { root->SetActive(true); }

protected:
    void OnCreated() override;

private:
    Ref<Node> root;
    Ref<Button> buttonConfirm;
    FIELDS(root, buttonConfirm)
};
}
