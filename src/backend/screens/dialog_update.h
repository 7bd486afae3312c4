// Tells the player that there is a newer version of the game, which may be had or must be.
#pragma once
#include <functional>

#include "core/mono_singleton.h"
#include "engine/ui/button.h"

namespace Orvane {

class DialogUpdate : public MonoSingleton<DialogUpdate> {
public:
    void Init(bool showCancelBtn, std::function<void()> callBack = {});
    Task<> Ask();        // until the player goes on without it
    Task<> AskInVain();  // for ever: this version is no longer played

protected:
    void OnStarted() override;

private:
    Ref<Component> _root, _goOne, _goTow;
    std::vector<Ref<Button>> _update;
    Ref<Button> _later;
    std::function<void()> _callBack;
    FIELDS(_root, _goOne, _goTow, _update, _later)
};
}
