#include "ui_notification.h"

#include "core/main_controller.h"

namespace Orvane {
COMPONENT(UINotification)

namespace {
Notification* NotificationAt(std::string_view path) {
    auto main = MainController::Instance();
    return main ? main->GetNotification(path) : nullptr;
}

bool IsLit(std::string_view path) {
    Notification* notification = NotificationAt(path);
    return notification && notification->Value();
}
}

void UINotification::OnCreated() {
    if (IsValid())
        RegisterEvent();
    else if (!_hasView)
        UpdateView(false);
}

void UINotification::SetKey(std::string path) {
    key = std::move(path);
    RegisterEvent();
}

void UINotification::SetKeyMultiple(const std::vector<std::string>& paths) {
    auto lit = std::ranges::find_if(paths, IsLit);
    if (lit == paths.end())
        UpdateView(false);
    else
        SetKey(*lit);
}

void UINotification::RegisterEvent() {
    _registered.End();
    if (Notification* notification = NotificationAt(key))
        _registered = notification->OnUpdateValue.Subscribe([dot = Ref<UINotification>(this)] {
            if (dot) dot->CheckEnabled();
        });

    CheckEnabled();
}

void UINotification::CheckEnabled() { UpdateView(IsLit(key)); }

void UINotification::UpdateView(bool value) {
    _hasView = true;
    Node& dot = notiImage ? *notiImage : GetNode();
    if (dot.IsSwitchedOn() == value) return;

    if (!value) onHide.Raise();
    dot.SetActive(value);
    if (value) onShow.Raise();
}

void UINotification::Hide() {
    Notification* notification = NotificationAt(key);
    if (notification && notification->HasChildren()) return;

    UpdateView(false);
    if (notification) notification->SetValue(false);
}
}
