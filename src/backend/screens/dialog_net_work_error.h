// Network error panel: the servers cannot be reached, or sent something that cannot be read. Its button tries again.
#pragma once
#include <functional>

#include "core/mono_singleton.h"
#include "engine/ui/button.h"

namespace Orvane {

enum class NetworkProblem {
    RequestFailed,  // a step of the start; the button repeats it
    Offline,        // the plain note that there is no network
    StartFailed     // nothing can be repeated; the button leaves the game
};

class DialogNetWorkError : public MonoSingleton<DialogNetWorkError> {
public:
    static constexpr const char* invalidData = "Invalid data";  // the message that has texts of its own

    // Without a message it is the network's state.
    static void Show(NetworkProblem problem, const std::string& errorMsg, std::function<void()> callback = {});
    static std::string DelayText();         // for the loading view, while an answer takes long
    void SetDiskRefusing(bool isRefusing);  // then it names the disk, and not the network
    bool IsActive() const { return _root->IsSwitchedOn(); }
    void Close() { _root->SetActive(false); }

protected:
    void OnStarted() override;

private:
    void Write(std::string error);
    void Quit();

    Ref<Node> _root;
    Ref<Node> _error, _offline;  // the two layouts
    Ref<Text> _title, _desc, _btn;
    std::vector<Ref<Button>> _retry;
    NetworkProblem _problem{};
    std::string _message;
    bool _isDiskRefusing = false;
    std::function<void()> _callback;
    FIELDS(_root, _error, _offline, _title, _desc, _btn, _retry)
};
}
