#include "dialog_role.h"

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_relics.h"
#include "dialog_skin.h"
#include "growth/relic_system.h"
#include "stage/game_controller.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(DialogRole)

namespace {
int AbilityTabStage() { return SpecDataController::Instance()->GetOptionValue("FIRST_BOSS_OPEN_STAGE"); }

int SkinTabLevel() { return SpecDataController::Instance()->GetOptionValue("UNLOCK_COSTUME_LEVEL"); }

// A weapon alone is no outfit: nobody goes without one.
bool IsBare(int presetId) {
    auto preset = PlayerDataController::Instance()->GetPreset(presetId);
    return !preset || std::ranges::count(preset->equippedItemUIDs, 0) >= std::ssize(preset->equippedItemUIDs) - 1;
}

void UpdateRelicStats() { MainController::Instance()->GetRoleStatSystem().UpdateRelicStatSystem(); }
}

void DialogRole::OnCreated() {
    roleStatus->roleModel = roleModel;

    selectGroup->SetPages(_pages);
    selectGroup->isLocked = [](int tab) { return IsLocked(Tab(tab)); };
    selectGroup->OnEventChangeIndex = [this] { OnSelectTeamChanged(); };
    Hear(selectGroup->onLocked, [](int tab) { OnSelectLocked(Tab(tab)); });

    Hear(_presets->onSelect, [this](int presetId) { OnClickChangePreset(presetId); });
    Hear(PlayerDataController::Instance()->GetEquipmentInventory().OnUpdateEquipInfo,
         [this] { return OnEquipInfoChanged(); });
}

void DialogRole::OnOpened() {
    UIPowerText::UpdateLatestRoleForce();
    selectGroup->OnPressTabButton(int(Tab::Equipment));
    roleStatus->CloseGradeDetail();
}

void DialogRole::OnClosed() {
    selectGroup->SelectSilently(int(Tab::Equipment));  // so that no other page wakes at the next opening

    if (std::exchange(dispatchFirstEquipEvent, false)) CheckEquippedHistory();
    UpdateRelicStats();
    PlayerDataController::Instance()->saveCalled = true;
}

void DialogRole::OnClickBackKey() {
    if (!abilitySettings->ClosePanel()) DialogModel::OnClickBackKey();
}

// --- Tabs

bool DialogRole::IsLocked(Tab tab) {
    auto player = PlayerDataController::Instance();
    switch (tab) {
        case Tab::Ability:
            return std::cmp_less(player->GetGamePlayData().maxReachedStage, AbilityTabStage());
        case Tab::Relic:
            return !RelicSystem::IsOpen();
        case Tab::Skin:
            return player->GetLevel() < SkinTabLevel();
        default:
            return false;
    }
}

void DialogRole::OnSelectLocked(Tab tab) {
    if (tab == Tab::Relic) return GameUIController::ShowAlert("ui_tab_locked_relic");

    GameUIController::ShowAlertText(
        tab == Tab::Ability ? ToLocalizedString("alert_unlock_stage", Utils::GetThousandCommaText(AbilityTabStage()))
                            : ToLocalizedString("alert_unlock_level", SkinTabLevel()));
}

void DialogRole::SetPage(Tab page) { selectGroup->OnPressTabButton(int(page)); }

void DialogRole::OnSelectTeamChanged() {
    roleModel->GetNode().SetActive(SelectedTab() == Tab::Equipment || SelectedTab() == Tab::Ability);
    UpdateView();
}

void DialogRole::UpdateView() {
    selectGroup->ShowLocks();

    switch (SelectedTab()) {
        case Tab::Equipment:
            UpdateRelicStats();
            roleStatus->UpdateView();
            _presets->SelectSilently(PlayerDataController::Instance()->GetSelectedPresetId());
            break;

        case Tab::Ability:
            abilitySettings->UpdateView();
            roleModel->UpdateModel();  // the first page may have shown him with his other weapon
            break;

        case Tab::Elite:
            break;

        case Tab::Relic:
            relicsSettings->UpdateView();
            break;

        case Tab::Skin:
            skinSettings->UpdateView();
            break;
    }
}

Navigation* DialogRole::GetAbilitySlot(int abilityId) const { return abilitySettings->GetAbilitySlot(abilityId); }

void DialogRole::CostumeTabMove(const SkinSpecData& costume) {
    if (skinSettings->IsActive()) skinSettings->CostumeTabMove(costume);  // not while its tab is locked
}

// --- What is worn

void DialogRole::OnClickChangePreset(int presetId) {
    auto controls = GameController::Instance();
    if (controls) controls->ClearInput();

    auto player = PlayerDataController::Instance();
    player->GetEquipmentInventory().EmptySlots();
    player->SetPreset(presetId);
    player->EquipCurrentPreset();

    GameUIController::HideOldAnswer();  // it may be about the last one
    if (IsBare(presetId) && !std::ranges::all_of(std::array{1, 2, 3}, IsBare))
        GameUIController::ShowAlertText(ToLocalizedString("gear_set_empty", presetId));

    UpdateView();
    UIPowerText::UpdateLatestRoleForce();
    if (controls) controls->ClearInput();
}

Task<> DialogRole::OnEquipInfoChanged() {
    dispatchFirstEquipEvent = true;
    if (roleStatus->IsActive()) roleStatus->UpdateView();
    co_return;
}

void DialogRole::CheckEquippedHistory() {
    auto player = PlayerDataController::Instance();
    for (auto& worn : {player->Weapon1(), player->Weapon2(), player->Helmet(), player->Shoes(), player->Armor(),
                       player->Neckless(), player->Rings()}) {
        if (!worn || !player->IsFirstEquip(worn->id)) continue;

        OrvaneGameEventManager::SendEvent(TriggerEvent::FirstEquipEquipment, worn->id);
        player->AddEquippedHistory(worn->id);
    }
}
}
