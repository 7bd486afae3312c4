/*
 * Points the detail view at a preset and at the class that ClassPresets gives for it.
 */
#include "view_equipment.h"

#include "dungeons/class_presets.h"

namespace Orvane {
COMPONENT(ViewEquipment)

void ViewEquipment::UpdateView(int presetId) {
    _detail->SetTargetPresetId(presetId);
    _detail->SetEqClass(ClassPresets::ClassOf(presetId));
}
}
