/*
 * Grants titles and puts them on, working on the title set in the save and the table of titles.
 * TryAddTitle first adds the lower titles of the same weapon class, then the title itself, waits
 * for the stats event and only then shows the reward or an alert. Equipping and taking off go
 * straight to the save's set, once a null title has been logged and refused.
 */
#include "title_system.h"

#include "core/texts.h"
#include "data/save/growth/title_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
TitleDataSet& Titles() { return PlayerDataController::Instance()->GetTitleDataSet(); }

// Builds a new object that is not the one in the save, so titles have to be compared by _id and
// not by pointer.
TitleSystem::Title MakeTitle(int id) { return std::make_shared<TitleData>(TitleData{id}); }

// For ids that must have a row: a missing one throws instead of returning null.
const TitleSpecData& RowOf(int id) {
    auto* row = SpecDataController::Instance()->GetTitleSpecData(id);
    if (!row) throw std::runtime_error(fmt::format("the table of titles has no row {}", id));
    return *row;
}

std::string FloorName(const TitleSpecData& row) {
    std::string weapon = ToLocalizedString(fmt::format("weapon_{}", row.weapon_class));
    return fmt::format("{}-{}{}", ToLocalizedString("dungeon_master_dungeon_name", weapon), row.dungeon_level,
                       ToLocalizedString("reward_5"));
}

void ShowNewTitle(int id) {
    const TitleSpecData& won = RowOf(id);
    RewardDatas titles{{.itemType = eItemType::Title, .itemIdx = id}};
    auto* next = SpecDataController::Instance()->GetTitleSpecData(id + 1);
    // The next title is looked up by the following id, and the class test stops at the end of a
    // series: if id 10 is the last of its class, winning it shows one title, not two.
    if (next && next->weapon_class == won.weapon_class)
        titles.push_back({.itemType = eItemType::Title, .itemIdx = next->id});

    GameUIController::ShowReward(eRewardDialogType::UserTitle, ToLocalizedString("dialog_reward_usertitle_title"),
                                 FloorName(won), std::move(titles));
}
}

bool TitleSystem::IsAcquiredTitle(int id) { return Titles().IsExistId(id); }

bool TitleSystem::IsEquippedTitle(int id) {
    // Null when no title is worn, which then matches no id.
    Title worn = EquippedTitleData();
    return worn && worn->_id == id;
}

TitleSystem::Title TitleSystem::EquippedTitleData() { return Titles().GetEquippedTitleData(); }

bool TitleSystem::TryEquipTitle(const Title& data) {
    // Null is logged here and refused in the next line, before data is dereferenced.
    if (!data) LogWarning("data tried to equip is null");
    return data && Titles().TryEquipTitle(data->_id);
}

bool TitleSystem::TryUnequipTitle(const Title& data) {
    if (!data) LogError("data tried to unequip is null");
    return data && Titles().TryUnequipTitle(data->_id);
}

Task<bool> TitleSystem::TryAddTitle(int id, float pause) {
    // Runs first and looks up the row of id, so an unknown id throws before anything is added.
    CheckPreviousTitle(id);

    // Noted before AddTitle, because afterwards the title would count as owned and the wrong
    // message would be shown.
    bool isNew = !IsAcquiredTitle(id);
    if (isNew) Titles().AddTitle(id);
    // Lower ones may have come even though this one was owned.
    co_await PlayerDataController::Instance()->OnUpdateTitleStats.Raise();

    if (pause > 0) co_await RealSeconds(pause);
    isNew ? ShowNewTitle(id) : GameUIController::ShowAlert("alert_already_acquired_title");
    co_return isNew;
}

void TitleSystem::CheckPreviousTitle(int id) {
    const TitleSpecData& won = RowOf(id);
    // Winning floor 30 when floors 10 and 20 are not owned adds those two. The strict comparison
    // leaves floor 30 itself to TryAddTitle, which still has to see it as new.
    for (const TitleSpecData& row : SpecDataController::Instance()->GetTitleSpecDataAll())
        if (row.weapon_class == won.weapon_class && row.dungeon_level < won.dungeon_level && !IsAcquiredTitle(row.id))
            Titles().AddTitle(row.id);
}

// The objects are made from table rows and say nothing about ownership; ask IsAcquiredTitle for
// that.
std::vector<TitleSystem::Title> TitleSystem::GetTitleDatasByWeaponClass(eWeaponClass weaponClass) {
    std::vector<Title> titles;
    for (const TitleSpecData& row : SpecDataController::Instance()->GetTitleSpecDataAll())
        if (row.weapon_class == int(weaponClass)) titles.push_back(MakeTitle(row.id));
    return titles;
}
}
