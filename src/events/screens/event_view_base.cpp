/*
 * Activating a page shows its node first, then runs OnShown and UpdateView; deactivating only
 * hides it.
 */
#include "event_view_base.h"

#include "dialog_season_spring.h"

namespace Orvane {

void EventViewBase::SetActive(bool isActive) {
    GetNode().SetActive(isActive);
    if (!isActive) return;

    OnShown();
    UpdateView();
}

DialogSeasonSpring& EventViewBase::Parent() const { return *GetNode().FindAbove<DialogSeasonSpring>(); }
}
