// The panel of the start: the servers cannot be reached, or sent something that cannot be read. Its button tries again.
#pragma once
#include <functional>

#include "core/mono_singleton.h"
#include "engine/ui/button.h"

namespace Orvane {

class DialogNetWorkError : public MonoSingleton<DialogNetWorkError> {
public:
    // `type` 0 is such a failure, 1 the plain note that there is no network. Without a message it is the network's
    // state.
    static void Show(int type, const std::string& errorMsg, std::function<void()> callback = {});
    bool IsActive() const { return _root->GetNode().IsSwitchedOn(); }
    void Close() { _root->GetNode().SetActive(false); }

protected:
    void OnStarted() override;

private:
    void Write(std::string error);
    void Quit();

    Ref<Component> _root;
    std::vector<Ref<Component>> _type;
    Ref<Text> _title, _desc, _btn;
    std::vector<Ref<Button>> _retry;
    std::function<void()> _callback;
    FIELDS(_root, _type, _title, _desc, _btn, _retry)
};
}
