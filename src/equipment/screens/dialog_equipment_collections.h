// The equipment collection: every series in every grade, and which of them the player has ever owned.
#pragma once
#include "detail_equipment.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogEquipmentCollections : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void UpdateView();
    void OnChangeType();
    void OpenEquipDetail(const EquipmentItem& item);

    Ref<SelectTeam> eqTypeFilter, eqClassFilter;  // a tab's number is its type or class
    Ref<Node> _shelves;
    Ref<DetailEquipment> equipmentDetail;
    FIELDS_OF(DialogModel, eqTypeFilter, eqClassFilter, _shelves, equipmentDetail)
};
}
