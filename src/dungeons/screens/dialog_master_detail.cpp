#include "dialog_master_detail.h"

#include "core/texts.h"
#include "data/save/dungeons/dungeon_records.h"
#include "data/save/growth/title_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_dungeon_preset.h"
#include "dungeons/dungeon_entry.h"
#include "part_ground_master.h"
#include "ui/dialog_manager.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(DialogMasterDetail)

namespace {
constexpr int TopFloor = DungeonMasterDataSet::highestLevel;

const TitleSpecData& TitleOfFloor(eWeaponClass weaponClass, int floor) {
    return *SpecDataController::Instance()->GetTitleSpecDataByWeaponAndLevel(int(weaponClass), floor);
}
}

void DialogMasterDetail::OnCreated() {
    _readyButton->OnClick([this] { OnReadyButtonClick(); });
    _enterButton->OnClick([this] { DungeonEntry::EnterMaster(_weaponType); });
}

void DialogMasterDetail::Initialize(eWeaponClass weaponType) {
    _weaponType = weaponType;
    for (size_t i = 0; i < _scenes.size(); ++i) _scenes[i]->SetActive(eWeaponClass(i + 1) == weaponType);

    SlideIn();
    RefreshUI();

    // The top floor comes first, so the view runs down the tower to the next one.
    constexpr float seconds = .5f;
    _cellFloorScrollRect->ScrollTo(0);
    _cellFloorScrollRect->ScrollTo(_cellFloorScrollRect->MaxOffset(), seconds);
}

void DialogMasterDetail::RefreshUI() {
    bool isAllClear = DungeonEntry::IsAllclear(_weaponType);
    bool isReady = DungeonEntry::IsPrsetReady(_weaponType);
    InitializeCellFloors();
    SetDetailUI();

    _allClearTextObj->SetActive(isAllClear);
    bool isComplete =
        isReady && !DungeonEntry::LeavesCardsAtHome(_weaponType) && !DungeonEntry::LeavesMatesAtHome(_weaponType);
    _presetMissing->SetActive(!isAllClear && !isComplete);
    _enterButton->GetNode().SetActive(!isAllClear);
    _enterButton->SetGrey(!isReady);
}

void DialogMasterDetail::InitializeCellFloors() {
    int next = DungeonEntry::ClearedFloors(_weaponType) + 1;
    std::vector<int> floors;
    for (int floor = TopFloor; floor >= next; --floor) floors.push_back(floor);

    _cellFloorScrollRect->Show<PartGroundMaster>(floors, [this, next](PartGroundMaster& cell, int floor) {
        cell.Initialize(TitleOfFloor(_weaponType, floor), next);
    });
}

void DialogMasterDetail::SetDetailUI() {
    int level = std::min(DungeonEntry::ClearedFloors(_weaponType) + 1, TopFloor);
    const TitleSpecData& title = TitleOfFloor(_weaponType, level);
    std::string weapon = ToLocalizedString(fmt::format("weapon_{}", int(_weaponType)));

    _title->Set(ToLocalizedString("dungeon_master_dungeon_name", weapon));
    _masterNameText->SetKey(fmt::format("master_name_{}", int(_weaponType)));
    _detailStageLevelText->Set(ToLocalizedString("dungeon_master_step", level));
    _detailTitleNameText->SetKey(title.key);
    _detailTitleBuffText->Set(TitleData{._id = title.id}.StatDescription());
    _detailTitleWeaponIcon->SetPicture(GameResourceController::GetTitleIconSprite(title.id));

    int64_t power = DungeonEntry::PowerInTrial(_weaponType);
    _detailOwnPowerText->Set(Utils::GetThousandCommaText(power));
    _detailWeaponPowerValueText->Set(Utils::GetThousandCommaText(title.recommended_role_power));
    ShowAdvice(*_detailWeaponPowerValueText, *_detailWeaponPowerAlertIcon, power >= title.recommended_role_power);

    _detailWeaponAbilityIcon->SetPicture(GameResourceController::GetWeaponClassIcon(_weaponType));
    _detailWeaponAbilityLevelText->Set(std::to_string(title.recommended_ability_level));
    ShowAdvice(*_detailWeaponAbilityLevelText, *_detailWeaponAbilityAlertIcon,
               DungeonEntry::GetPlayerMeanAbilityLevel(_weaponType) >= title.recommended_ability_level);
}

void DialogMasterDetail::OnReadyButtonClick() {
    auto* presets = DialogManager::Instance()->GetDialog<DialogDungeonPreset>(DialogType::DialogDungeonPreset);
    presets->SetWeaponClass(_weaponType);
    presets->Open();
    _presetClosing = presets->OnDialogClosed.Subscribe([this] { RefreshUI(); });
}
}
