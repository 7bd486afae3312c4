#include "position_modifier_rect_transform.h"

#include "dialog_manager.h"
#include "dialog_model.h"

namespace Orvane {
TRAIT(PositionSet)
TRAIT(PositionModifierRectTransform)

const PositionSet& PositionModifierRectTransform::ForTopDialog() const {
    if (!DialogManager::IsAnyOpened()) return *defaultSet;

    const std::string& top = DialogManager::Instance()->LastOpened()->DialogKey();
    for (auto& set : positionSets)
        if (NameOf(set->type) == top) return *set;
    return *defaultSet;
}
}
