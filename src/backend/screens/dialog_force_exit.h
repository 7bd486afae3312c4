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
    void OnClickConfirm();

    Ref<Node> root;
    Ref<Text> _desc;
    Ref<Button> buttonConfirm;
    FIELDS(root, _desc, buttonConfirm)
};
}
