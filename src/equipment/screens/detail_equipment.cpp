#include "detail_equipment.h"

#include "data/tables/spec_data_controller.h"

namespace Orvane {
COMPONENT(DetailEquipment)

void DetailEquipment::Init(int eqId) {
    if (auto* spec = SpecDataController::Instance()->GetEquipmentSpecData(eqId)) Init(*spec, spec->grade);
}

void DetailEquipment::Init(const EquipmentSpecData& spec, int grade) {
    auto sample = std::make_shared<EquipmentItem>(spec.group, grade, /*star=*/0);
    itemSlot->SetItem(sample);
    _txtName->SetKey(spec.key);

    _equipmentUIStatSet->BindedData = sample->equipmentStat;
    _equipmentUIStatSet->UpdateView();
    GetNode().SetActive(true);
}
}
