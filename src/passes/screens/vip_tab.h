// The tab of one VIP level, with its red dot and a star if the level is the player's own.
#pragma once
#include "engine/ui/tabs.h"
#include "ui/ui_notification.h"

namespace Orvane {

class VipTab : public Tab {
public:
    void Init(int level);
    void SetOwn(bool isOwn) { _goStarIcon->SetActive(isOwn); }

private:
    Ref<Node> _goStarIcon;
    Ref<UINotification> _dot;
    FIELDS_OF(Tab, _goStarIcon, _dot)
};
}
