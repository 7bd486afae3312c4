#include "trigger.h"

#include "analytics/thinking_analytice_custom.h"
#include "data/save/player_data_controller.h"
#include "stage/orv_game.h"
#include "tutorial_controller.h"

namespace Orvane {
namespace {
using Arguments = OrvaneGameEventManager::EventData;

bool Always(const TriggerSpecData&, const Arguments&) { return true; }

bool IsNumber(const TriggerSpecData& row, const Arguments& arguments) {
    return std::any_cast<int>(arguments.at(0)) == std::stoi(row.condition_param_1);
}

bool IsText(const TriggerSpecData& row, const Arguments& arguments) {
    return std::any_cast<std::string>(arguments.at(0)) == row.condition_param_1;
}

// The class is given by its name or by its number.
bool IsProficiency(const TriggerSpecData& row, const Arguments& arguments) {
    std::optional<eWeaponClass> named = ValueOf<eWeaponClass>(row.condition_param_1);
    eWeaponClass wanted = named ? *named : eWeaponClass(std::stoi(row.condition_param_1));
    return std::any_cast<eWeaponClass>(arguments.at(0)) == wanted &&
           std::any_cast<int>(arguments.at(1)) == std::stoi(row.condition_param_2);
}

struct Condition {
    std::string_view key;
    TriggerEvent event;
    bool (*matches)(const TriggerSpecData&, const Arguments&);
};

constexpr Condition conditions[] = {
    {"first_enter_stage", TriggerEvent::FirstEnterStage, IsNumber},
    {"weapon_proficiency_level", TriggerEvent::WeaponProficiencyLevelUp, IsProficiency},
    {"dialogue_end", TriggerEvent::DialogueEnd, IsNumber},
    {"first_equip_item", TriggerEvent::FirstEquipEquipment, IsNumber},
    {"wave_fail_count", TriggerEvent::DungeonFail, IsNumber},
    {"mission_complete", TriggerEvent::MissionComplete, IsNumber},
    {"role_level", TriggerEvent::RoleLevelUp, IsNumber},
    {"middle_boss_kill_count", TriggerEvent::MiddleBossKillCount, IsNumber},
    {"first_equipment_acquisition", TriggerEvent::FirstAcquireEquipment, IsNumber},
    {"returning_count", TriggerEvent::ReturningCount, IsNumber},
    {"first_encounter_boss", TriggerEvent::EncounterBoss, IsText},
    {"first_currency_acquisition", TriggerEvent::FirstCurrencyAcquisition, IsText},
    {"unlock_shop", TriggerEvent::UnlockShop, Always},
    {"gather_same_grade_equpiment", TriggerEvent::GatherSameGradeEquipment, Always},
    {"unlock_mate", TriggerEvent::UnlockMate, Always},
    {"unlock_monster_card", TriggerEvent::UnlockMonsterCard, Always},
    {"unlock_clover", TriggerEvent::UnlockClover, Always},
    {"first_get_title", TriggerEvent::FirstGetTitle, Always},
};

const Condition* ConditionOf(const TriggerSpecData& row) {
    const Condition* found = std::ranges::find(conditions, row.condition, &Condition::key);
    return found == std::end(conditions) ? nullptr : found;
}

void UnfreezeBattle(int line) {
    if (line == DialogueEvent::AfterLastLine) OrvaneGameEventManager::SendEvent(WorldEvent::UpdateUnlock);
}
}

void Trigger::Enroll(const TriggerSpecData& data) {
    _spec = data;
    if (data.action == "show_speech_balloon_role") action = DispatchShowDialogBox;
    if (data.action == "start_dialogue") action = DispatchStartDialogue;

    if (const Condition* condition = ConditionOf(data)) {
        _heard = OrvaneGameEventManager::Instance()->RegisterEventHandler(
            condition->event, [this](const Arguments& arguments) { OnEventCheckCondition(arguments); });
    }
}

void Trigger::OnEventCheckCondition(const Arguments& arguments) const {
    if (!ConditionOf(_spec)->matches(_spec, arguments)) return;

    if (action) action(_spec.action_param_1, _spec.action_param_2);
    ReportMilestone();
}

void Trigger::ReportMilestone() const {
    using enum TATutorialType;
    constexpr auto report = ThinkingAnalyticeCustom::Tutorial_Complete_Trigger;

    TriggerEvent event = ConditionOf(_spec)->event;
    if (event == TriggerEvent::FirstEnterStage && _spec.action_param_1 == "speech_13") report(tutorial_new_map);
    if (event == TriggerEvent::WeaponProficiencyLevelUp) report(tutorial_hammer_2);
    if (event == TriggerEvent::RoleLevelUp) report(tutorial_level_up);
}

void Trigger::DispatchShowDialogBox(const std::string& textKey, const std::string& seconds) {
    constexpr float scale = 1.3f;
    // What the start asks for anew was said long ago.
    if (RoleEntity* hero = ORVGame::Hero(); hero && hero->IsActive())
        hero->Speech(textKey, std::stof(seconds), scale, /*overwrite=*/false);
}

void Trigger::DispatchStartDialogue(const std::string& step, const std::string& option) {
    int number = std::stoi(step);
    if (PlayerDataController::Instance()->CheckDialogueHistory(number)) return;

    if (option != "update_lock") return TutorialController::StartDialogue(number);

    OrvaneGameEventManager::SendEvent(WorldEvent::UpdateLock);
    TutorialController::AddDialogueEvent({number, UnfreezeBattle});
    TutorialController::StartInFight(number);
}
}
