// A red dot. It follows one path of the tree of red dots, or is switched by hand when it has none.
//
//   <Button name="_inbox"><RedDot key="MainMenu/Posts"/></Button>
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class UINotification : public Component {
public:
    bool IsValid() const { return !key.empty(); }
    const std::string& Key() const { return key; }
    void SetKey(std::string path);
    void SetKeyMultiple(const std::vector<std::string>& paths);  // the first that is lit; without one the dot is hidden

    void UpdateView(bool value);
    void Hide();  // clears its path, unless there are others below it

    Event<> onShow, onHide;

protected:
    void OnCreated() override;

private:
    void RegisterEvent();
    void CheckEnabled();

    Subscription _registered;
    bool _hasView = false;  // a screen may switch its dots before it is first shown

    std::string key;
    Optional<Node> notiImage;  // without one its own node is the dot
    FIELDS(key, notiImage)
};
}
