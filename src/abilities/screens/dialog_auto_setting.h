// An earlier form of the settings for automatic use: a switch for each ability of the two weapons in hand. No key
// leads here; the settings dialog does its work.
#pragma once
#include "engine/ui/switch.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogAutoSetting : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void StoreAbilities();

    std::vector<Ref<Switch>> toggleList;
    std::vector<Ref<Image>> abilityThumImageList;  // four of the first weapon, four of the second
    Ref<Switch> autoSwapToggle;
    FIELDS_OF(DialogModel, toggleList, abilityThumImageList, autoSwapToggle)
};
}
