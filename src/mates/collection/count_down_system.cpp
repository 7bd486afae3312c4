#include "count_down_system.h"

#include <algorithm>

#include "analytics/outside_services.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
void UpdateSlot(int slot, LocalNotification reminder) {
    LocalNotificationService& reminders = OutsideServices::Get().localNotifications;
    reminders.Cancel(reminder);

    auto box = PlayerDataController::Instance()->GetPurifyingSlot(slot);
    if (!box) return;

    std::chrono::seconds tooSoon(SpecDataController::GetOptionValue("LOCAL_PUSH_MIN_THRESHOLD"));
    if (box->State() == CountDownState::EXPIRE)
        MainController::Instance()->SetNotification(NotificationPath::MateBoxFinished(slot), true);
    else if (auto left = box->RemainedTime(); left > tooSoon)
        reminders.Schedule(reminder, int(left / std::chrono::seconds(1)), ToLocalizedString("purification_complete"));
}
}

void CountDownSystem::UpdateSystem() {
    UpdateSlot(1, LocalNotification::FirstBoxReady);
    UpdateSlot(2, LocalNotification::SecondBoxReady);

    auto player = PlayerDataController::Instance();
    if (!player->Option().mateOpened) return;

    bool isOneWaiting = std::ranges::count(player->GetAllMateBoxes(), CountDownState::WAIT, &MateBoxItem::State);
    for (int slot : player->GetAvailablePurificationSlotIndexes())
        MainController::Instance()->SetNotification(NotificationPath::MateBoxReady(slot), isOneWaiting);
}
}
