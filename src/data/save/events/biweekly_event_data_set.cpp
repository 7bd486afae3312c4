#include "biweekly_event_data_set.h"

namespace Orvane {

void BiweeklyEventDataSet::InitializeData() { CheckNowOpenedEvent(); }

bool BiweeklyEventDataSet::CheckNowOpenedEvent() {
    // TODO: end the event that is over and open the one that the calendar names.
    return false;
}
}
