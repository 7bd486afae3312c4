#include "mission_kinds.h"

#include "core/grades.h"
#include "core/texts.h"
#include "data/save/abilities/ability.h"
#include "data/save/abilities/ability_counts.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/growth_costs.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "engine/stores/data_folder.h"
#include "growth/screens/dialog_reinforce.h"
#include "growth/screens/dialog_role.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/hud_keys.h"
#include "tutorial_controller.h"
#include "tutorial_steps.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
using Row = const MissionSpecData&;

constexpr bool Localized = true, AsItIs = false;

GamePlayData& Played() { return Player().GetGamePlayData(); }

int First(Row row) { return std::stoi(row.object_param_1); }

int Second(Row row) { return std::stoi(row.object_param_2); }

// --- The battle

MissionGoal Kills(Row row) {
    int monster = ToNumber(row.object_param_2);
    if (monster == 0)
        return {[] { return Player().GetTotalKillCount(); }, First(row), &Played().OnUpdateTotalKillCount};

    // The save has no record of a monster until one has fallen.
    auto kills = Player().GetKillCount(monster);
    if (!kills) {
        kills = Played().killCountList.emplace_back(std::make_shared<GamePlayData::KillCount>());
        kills->id = monster;
    }
    return {[kills] { return kills->value; }, First(row), &kills->OnUpdateKillCount};
}

MissionGoal Stage(Row row) {
    return {[] { return Player().GetStage(); }, First(row), &Player().OnEventAddStage};
}

MissionGoal Level(Row row) {
    return {[] { return Player().GetLevel(); }, First(row), &ORVGame::Instance()->OnEventLevelUp};
}

MissionGoal Gold(Row row) {
    auto balance = [] { return std::min<uint64_t>(Player().GetCurrency(CurrencyType::GOLD), INT64_MAX); };
    return {balance, First(row), &Player().OnUpdateGold};
}

MissionGoal Rebirths(Row row) {
    return {[] { return Player().GetReturningCount(); }, First(row), &ORVGame::Instance()->OnEventRebirth};
}

MissionGoal Rushes(Row row) {
    return {[] { return Played().rushCount; }, First(row), &GameUIController::Instance()->OnRushButtonClicked};
}

MissionGoal Swaps(Row row) {
    return {[] { return Player().GetWeaponSwapCount(); }, First(row), &ORVGame::Hero()->OnWeaponChanged};
}

// With one the swap key does nothing.
bool HasSecondWeapon(Row) {
    if (Player().GetEquipmentInventory().HasTwoWeapons()) return true;

    if (HasBowToPutOn())
        TutorialController::StartDialogue(Dialogue::FirstBow);
    else
        GameUIController::ShowAlert("mission_needs_second_weapon");
    return false;
}

MissionGoal AutoPlay(Row) {
    return {[] { return SettingsStore().GetInt("AutoButtonClicked") == 1; }, 1,
            &GameUIController::Instance()->OnAutoButtonClicked};
}

MissionGoal DungeonClears(Row row) {
    struct Counter {
        int dungeon;
        const char* name;
        int (PlayerDataController::*clears)() const;
    };

    static constexpr Counter counters[] = {{1, "reward_2", &PlayerDataController::GetRepeatableDungeonGoldCount},
                                           {2, "reward_3", &PlayerDataController::GetRepeatableJewelDungeonCount},
                                           {4, "reward_4", &PlayerDataController::GetRepeatableScrollDungeonCount},
                                           {6, "reward_7", &PlayerDataController::GetRepeatableEquipmentDungeonCount}};

    const Counter* counter = std::ranges::find(counters, First(row), &Counter::dungeon);
    if (counter == std::end(counters))
        throw std::out_of_range("no clears are counted of dungeon " + row.object_param_1);

    return {[counter] { return (Player().*counter->clears)(); },
            Second(row),
            &ORVGame::Instance()->OnEventClearStage,
            {{counter->name, Localized}, {row.object_param_2, AsItIs}}};
}

// --- Abilities

MissionGoal AbilityUses(Row row) {
    // The hero has not appeared yet when the first mission is bound.
    auto* abilities = ORVGame::Hero()->GetNode().FindBelow<AbilityEntity>();
    return {[key = AbilityEntity::UseCountKey(Second(row))] { return FileStore().GetInt(key); },
            First(row),
            &abilities->OnEventUseAbility,
            {{"ability_" + row.object_param_2, Localized}}};
}

// While the hero holds his other weapon, another ability lies on that button, and he may carry none of this class.
GuideRoute ToAbilityButton(Row row) {
    GuideRoute route{fmt::format("joystick_{}", (Second(row) - 1) % AbilitiesOfOneClass + 1)};
    eWeaponClass wanted = Player().GetAbility(Second(row))->WeaponClass();
    if (wanted == GameController::HeroClass()) return route;

    for (const auto& worn : {Player().Weapon1(), Player().Weapon2()})
        if (worn && worn->weaponClass == wanted) return {"main_swap", route.front()};
    return {"tab_role", fmt::format("eq_slot_{}", int(EquipmentItem::eEquipType::Weapon)),
            fmt::format("eq_detail_tab_{}", int(wanted))};
}

MissionGoal AbilityLevel(Row row) {
    auto ability = Player().GetAbility(Second(row));
    return {[ability] { return ability->level; },
            First(row),
            &ability->OnChangeAbilityLevel,
            {{"ability_" + row.object_param_2, Localized}, {row.object_param_1, AsItIs}}};
}

GuideRoute ToAbilityPage(Row row) {
    return {"tab_role", "role_ability", "ability_find_" + row.object_param_2, "ability_level_up"};
}

bool ScrollToAbility(Row row) {
    auto& page = DialogManager::Instance()->GetDialog<DialogRole>(DialogType::DialogRole)->DialogAbility();
    page.UpdateView();  // its boxes stand in the order of the weapons that are worn
    page.SetScroll(Player().GetAbility(Second(row))->WeaponClass());
    return true;
}

MissionGoal Proficiency(Row row) {
    auto proficiency = Player().GetWeaponProficiency(eWeaponClass(Second(row)));
    return {[proficiency] { return proficiency->level; },
            First(row),
            &proficiency->OnChangeWeaponProficiency,
            {{"weapon_" + row.object_param_2, Localized}}};
}

// --- Growth

UIElementReinforce& TrainingRow(std::string_view stat) {
    auto& dialog = *DialogManager::Instance()->GetDialog<DialogReinforce>(DialogType::DialogReinforce);
    if (stat == "attack_damage") return dialog.Attack();
    if (stat == "ability_damage") return dialog.AbilityDamage();
    if (stat == "hp") return dialog.HP();
    if (stat == "hp_recover_rate") return dialog.HPRecover();
    if (stat == "defense") return dialog.Defense();
    throw std::out_of_range("undefined access");
}

// What is trained before the first rebirth leads to it, and is lost with it: whoever has been reborn is past that.
bool LeadsToRebirth(Row row) {
    auto tables = SpecDataController::Instance();
    for (int step = row.id; const MissionSpecData* later = tables->GetMissionSpecData(step); ++step)
        if (later->object_key == "mission_returning_count") return true;
    return false;
}

MissionGoal Training(Row row) {
    int target = First(row);
    return {[stat = row.object_param_2, target, leadsToRebirth = LeadsToRebirth(row)]() -> int64_t {
                if (leadsToRebirth && Player().GetReturningCount() > 0) return target;
                return Player().GetReinforceDataSet().Get(stat).obscuredLevel;
            },
            target,
            &TrainingRow(row.object_param_2).OnUpdateLevelUp,
            {{row.object_param_2, Localized}},
            &ORVGame::Instance()->OnEventRebirth};  // it takes all training
}

// An earlier mission has paid the piece. Who has sold it since, or merged it away, need not find another.
MissionGoal Worn(Row row) {
    auto probe = std::make_shared<EquipmentItem>(First(row), GradeC, /*star=*/0);
    return {[probe] {
                const auto& inventory = Player().GetEquipmentInventory();
                return inventory.CheckSameIDEquipped(probe) ||
                       !std::ranges::count(inventory.itemList, probe->id, &EquipmentItem::id);
            },
            1,
            &ORVGame::Hero()->OnRefreshWeaponEquipInfo,
            {{"qingshang_" + row.object_param_1, Localized}},
            &Player().GetEquipmentInventory().OnUpdateInventory};
}

GuideRoute ToPiece(Row row) {
    const EquipmentSpecData* piece = SpecDataController::Instance()->GetEquipmentSpecData(First(row), GradeC);
    if (!piece) return {};

    GuideRoute route{"tab_role", fmt::format("eq_slot_{}", piece->eq_type),
                     fmt::format("eq_detail_tab_{}", piece->eq_class), fmt::format("eq_find_{}", piece->group),
                     "eq_detail_equip"};

    // The slot on the hero's page shows the first hand, which may refuse this class.
    bool isWeapon = piece->eq_type == int(EquipmentItem::eEquipType::Weapon);
    int hand = isWeapon ? Player().GetEquipmentInventory().HandFor(eWeaponClass(piece->eq_class)) : 0;
    if (hand == EquipmentInventory::SecondHand) route.insert(route.begin() + 1, "eq_second_hand");
    return route;
}

MissionGoal Relics(Row row) {
    return {
        Utils::GetRelicCnt, First(row), &Player().GetRelicsDataSet().OnUpdateRelics, {{row.object_param_1, AsItIs}}};
}

const MissionKind kinds[] = {
    {.key = "mission_enemy_kill", .goal = Kills, .reset = [](Row) { Player().ResetKillCount(); }},
    {.key = "mission_reach_stage", .goal = Stage},
    {.key = "mission_role_level", .goal = Level},
    {.key = "mission_acheive_gold", .goal = Gold},
    {.key = "mission_returning_count", .goal = Rebirths, .reset = [](Row) { Played().repeatableReturningCount = 0; }},
    {.key = "mission_rush",
     .goal = Rushes,
     .route = [](Row) { return GuideRoute{"main_rush"}; },
     .clearWay = [](Row) { return HudKeys::MayRush(); }},
    {.key = "mission_swap_count",
     .goal = Swaps,
     .route = [](Row) { return GuideRoute{"main_swap"}; },
     .clearWay = HasSecondWeapon,
     .reset = [](Row) { Player().ResetSwapCount(); }},
    {.key = "mission_activate_auto_play", .goal = AutoPlay, .route = [](Row) { return GuideRoute{"main_auto_play"}; }},
    {.key = "mission_complete_dungeon",
     .goal = DungeonClears,
     .route = [](Row row) { return GuideRoute{"tab_dungeon", "dungeon_" + row.object_param_1}; }},
    {.key = "mission_use_ability",
     .goal = AbilityUses,
     .route = ToAbilityButton,
     .reset = [](Row row) { FileStore().SetInt(AbilityEntity::UseCountKey(Second(row)), 0); }},
    {.key = "mission_ability_level", .goal = AbilityLevel, .route = ToAbilityPage, .clearWay = ScrollToAbility},
    {.key = "mission_ability_proficiency", .goal = Proficiency},
    {.key = "mission_reinforce",
     .goal = Training,
     .route = [](Row row) { return GuideRoute{"tab_reinforce", "reinforce_" + row.object_param_2}; }},
    {.key = "mission_equip_equipment", .goal = Worn, .route = ToPiece},
    {.key = "mission_gather_relics",
     .goal = Relics,
     .route = [](Row) { return GuideRoute{"tab_role", "role_relic", "relics_draw"}; }},
};
}

const MissionKind* FindMissionKind(std::string_view key) {
    const MissionKind* found = std::ranges::find(kinds, key, &MissionKind::key);
    return found == std::end(kinds) ? nullptr : found;
}
}
