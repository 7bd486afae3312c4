// The dungeon preset dialog: the weapon, the cards and the mates with which one weapon class meets its master.
#pragma once
#include "core/weapon_class.h"
#include "preset_view.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogDungeonPreset : public DialogModel {
public:
    void SetWeaponClass(eWeaponClass weaponClass);  // before it opens; what is no class changes nothing

protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void OnFrame() override;
    int PresetGroupId() const;
    void UpdateView();

    eWeaponClass _weaponClass = eWeaponClass::Greatsword;

    Ref<SelectTeam> selectGroup;
    std::vector<Ref<PresetView>> _views;  // one for each tab
    std::vector<Ref<Node>> topIcons;      // one for each class
    Ref<Text> topText;
    Ref<Node> _noCards, _noMates;
    FIELDS_OF(DialogModel, selectGroup, _views, topIcons, topText, _noCards, _noMates)
};
}
