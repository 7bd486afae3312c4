// A panel that hands a code to the player's clipboard, and leads to where the game can be had. No screen shows it yet.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class DialogCopyData : public Component {
public:
    void SetText(const std::string& text) { syncText->Set(text); }
    void Open() { root->SetActive(true); }

protected:
    void OnCreated() override;

private:
    void OnClickCopy();

    Ref<Node> root;
    Ref<Button> buttonCopy, buttonDownload, _close;
    Ref<Text> syncText;
    FIELDS(root, buttonCopy, buttonDownload, _close, syncText)
};
}
