// The equipment dialog: what the hero wears in one place, and all pieces that fit there.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class Navigation;

class DialogDetailEquipment : public DialogModel {
public:
    Navigation* GetEquipmentSlot(int equipmentId) const;  // for the guide pointer; null while no cell shows it

private:
    FIELDS_OF(DialogModel)
};
}
