// The page with the season event's packages, below their mileage gauge.
#pragma once
#include "event_view_base.h"
#include "view_item_event_package.h"

namespace Orvane {

class ViewEventPackage : public EventViewBase {
public:
    void UpdateView() override;

private:
    std::vector<Ref<ViewItemEventPackage>> listEventPackageData;
    FIELDS_OF(EventViewBase, listEventPackageData)
};
}
