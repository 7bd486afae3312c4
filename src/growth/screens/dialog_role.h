// The hero's dialog: status, abilities, mastery, relics and costumes.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class Navigation;

class DialogRole : public DialogModel {
public:
    Navigation* GetAbilitySlot(int abilityId) const;  // for the guide pointer; null while no slot shows it

private:
    FIELDS_OF(DialogModel)
};
}
