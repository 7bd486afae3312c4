#include "title_stat_system.h"

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "role_stat_system.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"

namespace Orvane {
namespace {
template <class Key> float EntryOf(const std::map<Key, float>& table, Key key) {
    auto found = table.find(key);
    return found == table.end() ? 0 : found->second;
}
}

void TitleStatSystem::UpdateValue() {
    _bonuses = PlayerDataController::Instance()->GetTitleDataSet().GetBonuses();
    value = _bonuses.stat;
    StatSystem::UpdateValue();
}

const TitleBonuses& TitleStatSystem::Bonuses() {
    return MainController::Instance()->GetRoleStatSystem().titleStatSystem->_bonuses;
}

eWeaponClass TitleStatSystem::CarriedClass() {
    auto* hero = ORVGame::Hero();
    return hero ? hero->_weaponType : eWeaponClass::None;
}

float TitleStatSystem::GetWeaponCriticalDamagePerOnEquip(eWeaponClass weaponClass) {
    return EntryOf(Bonuses().criticalDamagePerOnEquip, weaponClass);
}

float TitleStatSystem::GetWeaponAttackDamagePerOnEquip(eWeaponClass weaponClass) {
    return EntryOf(Bonuses().attackDamagePerOnEquip, weaponClass);
}

float TitleStatSystem::GetWeaponAttackDamagePerOnCoolTime(eWeaponClass weaponClass) {
    float bonus = EntryOf(Bonuses().attackDamagePerOnCoolTime, weaponClass);
    auto controls = GameController::Instance();
    return bonus != 0 && controls && controls->IsAllAbilityCoolTimeInProgress() ? bonus : 0;
}

float TitleStatSystem::GetWeaponAbilityDamage(eWeaponClass weaponClass) {
    return EntryOf(Bonuses().abilityDamage, weaponClass);
}

float TitleStatSystem::GetAbilityCriticalDamagePer(int id) { return EntryOf(Bonuses().abilityCriticalDamagePer, id); }
}
