#include "mate_box_item.h"

#include "core/dates.h"
#include "core/timer.h"

namespace Orvane {

CountDownState CountDownItem::State() const {
    if (targetDateTimeString.empty()) return CountDownState::WAIT;
    bool isOver = Utils::TryConvertStringToDateTime(targetDateTimeString).value_or(DateTime()) <= Timer::Time();
    return isOver ? CountDownState::EXPIRE : CountDownState::UPDATE;
}
}
