// The hero's dialog: equipment, abilities, mastery, relics and costumes, each a page with a prefab of its own. It
// decides which page is shown and which are locked, and switches the equipment presets.
#pragma once
#include "abilities/screens/ability_settings.h"
#include "equipment/screens/role_status.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogRelics;
class DialogSkin;
class Navigation;
struct SkinSpecData;

class DialogRole : public DialogModel {
public:
    enum class Tab { Equipment = 1, Ability, Elite, Relic, Skin };

    static bool IsLocked(Tab tab);
    void SetPage(Tab page);  // a locked one says when it opens
    void UpdateView();

    void CostumeTabMove(const SkinSpecData& costume);  // after SetPage
    Navigation* GetAbilitySlot(int abilityId) const;   // for the guide pointer; null while no slot shows it
    AbilitySettings& DialogAbility() const { return *abilitySettings; }
    const auto& Slots() const { return roleStatus->Slots(); }

    void OnClickChangePreset(int presetId);
    void OnClickBackKey() override;

protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    Tab SelectedTab() const { return Tab(selectGroup->Selected()); }
    void OnSelectTeamChanged();
    static void OnSelectLocked(Tab tab);
    Task<> OnEquipInfoChanged();
    static void CheckEquippedHistory();

    bool dispatchFirstEquipEvent = false;  // what is worn has changed since it was last closed

    Ref<SelectTeam> selectGroup;
    std::vector<Ref<Node>> _pages;  // one for each tab
    Ref<RoleModel> roleModel;
    Ref<RoleStatus> roleStatus;
    Ref<AbilitySettings> abilitySettings;
    Ref<Tabs> _presets;
    Ref<DialogRelics> relicsSettings;
    Ref<DialogSkin> skinSettings;
    FIELDS_OF(DialogModel, selectGroup, _pages, roleModel, roleStatus, abilitySettings, _presets, relicsSettings,
              skinSettings)
};
}
