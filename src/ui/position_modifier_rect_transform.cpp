#include "position_modifier_rect_transform.h"

#include "dialog_manager.h"
#include "dialog_model.h"

namespace Orvane {
TRAIT(PositionSet)
TRAIT(PositionModifierRectTransform)

const PositionSet& PositionModifierRectTransform::ForTopDialog() const {
    if (!DialogManager::IsAnyOpened()) return inBattle ? *inBattle : *defaultSet;

    const DialogModel& top = *DialogManager::Instance()->LastOpened();
    for (auto& set : positionSets)
        if (NameOf(set->type) == top.DialogKey()) return *set;
    return betweenBars && top.StaysBelowBars() ? *betweenBars : *defaultSet;
}
}
