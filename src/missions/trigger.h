// A trigger: one row of the trigger table at work. It waits for its event on the bus, and when the event's arguments
// are those of the row, the hero says a line or a dialogue of the tutorial begins.
#pragma once
#include "core/event_manager.h"
#include "data/tables/stage_rows.h"

namespace Orvane {

class Trigger {
public:
    void Enroll(const TriggerSpecData& data);  // a row with an unknown condition never fires

    static void DispatchShowDialogBox(const std::string& textKey, const std::string& seconds);
    static void DispatchStartDialogue(const std::string& step, const std::string& option);

private:
    void OnEventCheckCondition(const OrvaneGameEventManager::EventData& arguments) const;
    void ReportMilestone() const;

    TriggerSpecData _spec;
    void (*action)(const std::string&, const std::string&) = nullptr;
    Subscription _heard;
};
}
