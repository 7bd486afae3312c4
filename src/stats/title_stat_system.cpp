#include "title_stat_system.h"

#include "abilities/ability_entity.h"
#include "battle/fight.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "role_stat_system.h"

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
    auto* hero = Fight::Hero();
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
    return bonus != 0 && AbilityEntity::IsAllCoolTimeInProgress() ? bonus : 0;
}

float TitleStatSystem::GetWeaponAbilityDamage(eWeaponClass weaponClass) {
    return EntryOf(Bonuses().abilityDamage, weaponClass);
}

float TitleStatSystem::GetAbilityCriticalDamagePer(int id) { return EntryOf(Bonuses().abilityCriticalDamagePer, id); }
}
