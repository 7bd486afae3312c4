// The VIP badge: a level's number on a shield, which has a finer look for every five levels.
#pragma once
#include "engine/ui/text.h"

namespace Orvane {

class IconVip : public Component {
public:
    void Init(int vip);
    void ShowMax();  // there is no level beyond

protected:
    void OnMade() override;

private:
    int _vip = -1;  // what a prefab lets it show from the start
    Ref<Text> _txtVip;
    std::vector<Ref<Node>> _goIcon;
    FIELDS(_vip, _txtVip, _goIcon)
};
}
