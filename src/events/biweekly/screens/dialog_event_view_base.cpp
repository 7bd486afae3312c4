#include "dialog_event_view_base.h"

#include "core/texts.h"
#include "dialog_event.h"

namespace Orvane {

std::string DialogEventViewBase::LeftTimeText(std::chrono::milliseconds left) {
    return Utils::GetLeftTimeString(std::max<int64_t>(0, left / std::chrono::seconds(1)));
}

DialogEvent& DialogEventViewBase::Hub() const { return *GetNode().FindAbove<DialogEvent>(); }
}
