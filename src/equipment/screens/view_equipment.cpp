#include "view_equipment.h"

namespace Orvane {
COMPONENT(ViewEquipment)

void ViewEquipment::UpdateView(int presetId) {
    constexpr int ownPresets = 3;  // those of the classes follow them

    _detail->SetTargetPresetId(presetId);
    _detail->SetEqClass(eWeaponClass(presetId - ownPresets));
}
}
