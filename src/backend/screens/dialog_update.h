// Update prompt: there is a newer version of the game, which may be had or must be.
#pragma once
#include <functional>

#include "core/mono_singleton.h"
#include "engine/ui/button.h"

namespace Orvane {

class DialogUpdate : public MonoSingleton<DialogUpdate> {
public:
    void Init(bool showCancelBtn, std::function<void()> callBack = {});
    Task<> OfferUpdate();    // ends when the player goes on without it
    Task<> RequireUpdate();  // never ends: this version is no longer played

protected:
    void OnStarted() override;

private:
    void OnClickUpdate();
    void Write();

    Ref<Node> _root, _goOne, _goTow;
    Ref<Text> _title, _desc;
    std::vector<Ref<Button>> _update;
    Ref<Button> _later;
    std::function<void()> _callBack;
    FIELDS(_root, _goOne, _goTow, _title, _desc, _update, _later)
};
}
