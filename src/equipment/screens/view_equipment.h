// The equipment tab of the dungeon preset dialog: the detail view, on the weapon of one class's preset.
#pragma once
#include "dungeons/screens/preset_view.h"
#include "equipment_detail_view.h"

namespace Orvane {

class ViewEquipment : public PresetView {
public:
    void UpdateView(int presetId) override;

private:
    Ref<EquipmentDetailView> _detail;
    FIELDS(_detail)
};
}
