#include "dialog_role.h"

namespace Orvane {
COMPONENT(DialogRole)

Navigation* DialogRole::GetAbilitySlot(int) const {
    // TODO: the marker of the slot on the ability page that shows this ability.
    return nullptr;
}
}
