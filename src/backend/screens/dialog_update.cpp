#include "dialog_update.h"

#include "backend/environment.h"
#include "engine/open_url.h"

namespace Orvane {
COMPONENT(DialogUpdate)

void DialogUpdate::OnStarted() {
    for (auto& button : _update) button->OnClick([] { OpenUrl(Environment::Get().appUrl); });
    _later->OnClick([this] {
        if (_callBack) _callBack();
        _root->GetNode().SetActive(false);
    });
}

void DialogUpdate::Init(bool showCancelBtn, std::function<void()> callBack) {
    _callBack = std::move(callBack);
    _root->GetNode().SetActive(true);
    _goTow->GetNode().SetActive(showCancelBtn);
    _goOne->GetNode().SetActive(!showCancelBtn);
}

Task<> DialogUpdate::Ask() {
    auto pressed = std::make_shared<Signal>();
    Init(true, [pressed] { pressed->Raise(); });
    co_await *pressed;
}

Task<> DialogUpdate::AskInVain() {
    Init(false);
    Signal never;
    co_await never;
}
}
