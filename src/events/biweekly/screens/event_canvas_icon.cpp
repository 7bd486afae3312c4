#include "event_canvas_icon.h"

#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/mates/mate.h"
#include "dialog_event.h"
#include "events/biweekly/event_board_rules.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(EventCanvasIcon)

void EventCanvasIcon::OnEnabled() {
    enabled.Start([this] { return FollowTheClock(); });
}

void EventCanvasIcon::Initialize() {
    using namespace GameResourceController;
    const auto& event = BiweeklyEventDataSet::OfPlayer();
    if (event._id < 1) return;

    const auto& board = *event._gameBillBoard;
    if (auto grand = EventBoardRules::GrandPrize{board._grandType, board._grandId}.Look())
        imageGrand->SetPicture(grand->itemType == eItemType::Mate
                                   ? GetMateSprite(Mate::GetSpriteId(grand->itemIdx, grand->grade))
                                   : GetSprite(fmt::format("qingshang_{}", grand->itemIdx)));

    imageBoost->SetActive(BiweeklyEventPassData::isBoostMode());
    DialogEvent::CheckNotification();
}

// The last days and each day's gift come by themselves.
Routine EventCanvasIcon::FollowTheClock() {
    constexpr float secondsBetweenLooks = 5;
    while (true) {
        co_await Seconds(secondsBetweenLooks);
        Initialize();
    }
}
}
