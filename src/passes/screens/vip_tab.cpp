#include "vip_tab.h"

#include "core/notification_paths.h"

namespace Orvane {
COMPONENT(VipTab)

void VipTab::Init(int level) {
    GetNode().name = "_tabs";
    _label->Set(fmt::format("VIP {}", level));
    _dot->SetKey(NotificationPath::VipTab(level));
}
}
