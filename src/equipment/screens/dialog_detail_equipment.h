// The equipment dialog: the detail view of what the hero wears, a page for each slot. Its opener turns it to one.
#pragma once
#include "equipment_detail_view.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogDetailEquipment : public DialogModel {
public:
    EquipmentDetailView& Detail() const { return *_detail; }
    Navigation* GetEquipmentSlot(int equipmentId) const;  // for the guide pointer; null while no cell shows it

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void ShowTitle();

    Ref<Text> _title;
    Ref<EquipmentDetailView> _detail;
    FIELDS_OF(DialogModel, _title, _detail)
};
}
