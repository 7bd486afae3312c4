// Asks whoever presses the back key whether to leave. Whoever does leaves with the save on the server.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/button.h"
#include "engine/ui/user_interface.h"

namespace Orvane {

class DialogExit : public Component {
public:
    bool IsOpened() const { return _root->GetNode().IsSwitchedOn(); }
    void Open(bool open);

protected:
    void OnStarted() override;

private:
    Task<> OnClickExit();

    Ref<Component> _root;
    Ref<Text> _desc;
    Ref<Button> buttonExitGame, _stay;
    FIELDS(_root, _desc, buttonExitGame, _stay)
};
}
