// The hero's class: which weapon he has in hand, and the figure and costume that go with it.
#include "core/main_controller.h"
#include "costume.h"
#include "data/save/abilities/ability.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "effects/effect_controller.h"
#include "role_entity.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
struct WeaponClassInfo {
    float attackSpeed;  // a second, before all stats
    float reach;        // world units
    const char* part;   // of the figure that holds the weapon
    Vec2 tip;           // from that joint, points
};

const WeaponClassInfo& InfoOf(eWeaponClass weaponClass) {
    static constexpr std::array<WeaponClassInfo, 4> Classes{{
        {.6f, 1.4f, "weapon-front", {0, 120}},
        {.25f, 12.5f, "weapon-back", {0, 60}},
        {.8f, 1.4f, "weapon-front", {0, 56}},
        {.325f, 8.5f, "weapon-back", {0, 96}},
    }};
    return Classes.at(size_t(weaponClass) - 1);
}

// Only the weapon in hand counts for his stats.
void TakeInHand(int weaponIndex) {
    auto player = PlayerDataController::Instance();
    if (player->WeaponIndex() == weaponIndex) return;

    player->SetWeaponIndex(weaponIndex);
    MainController::Instance()->GetRoleStatSystem().UpdateEquipmentStatSystem();
}
}

Task<> RoleEntity::OnEquipInfoChanged() {
    RefreshWeaponEq();

    // A class that he takes up for the first time comes with its first ability.
    auto player = PlayerDataController::Instance();
    for (const auto& weapon : {player->Weapon1(), player->Weapon2()}) {
        if (!weapon) continue;
        const auto& first = player->GetActiveAbilityList(weapon->weaponClass).front();
        if (first->level == 0) first->TryLevelUpAbility();
    }
    co_return;
}

void RoleEntity::RefreshWeaponEq() {
    eWeaponClass inHand = PlayerDataController::Instance()->WeaponClass();
    if (inHand == eWeaponClass::None) throw std::runtime_error("Weapon null");

    _weaponType = inHand;  // first, since this is no swap
    RefreshWeaponType(inHand);
    OnRefreshWeaponEquipInfo.Raise();
}

void RoleEntity::RefreshWeaponType(eWeaponClass weaponType) {
    if (weaponType == eWeaponClass::None) return;
    if (weaponType != _weaponType) EffectController::CreateFx("FXWeapon_Swap", &GetNode());

    _weaponType = weaponType;
    _baseAttackSpeed = InfoOf(weaponType).attackSpeed;
    SetReach(InfoOf(weaponType).reach);
    SetAnimation(eState::Idle, {.force = true});
    RefreshSkin();
    SetRoleSkeleton(weaponType);

    // The dungeon's buffs go by the class and ask for no new power figure, so they come before those that do.
    RoleStatSystem& stats = MainController::Instance()->GetRoleStatSystem();
    stats.OnUpdateDungeonStats();
    auto second = PlayerDataController::Instance()->Weapon2();
    TakeInHand(second && second->weaponClass == weaponType ? 1 : 0);

    OnRefreshWeaponType.Raise();
    stats.UpdateRelicStatSystem();
}

void RoleEntity::SetReach(float reach) {
    if (_atkColl->GetCollSize() == reach) return;

    _atkColl->SetCollSize(reach);
    _atkColl->Init(*this);  // it still knows whom the other weapon could hit
    _atkCollTarget = nullptr;
}

void RoleEntity::SetRoleSkeleton(eWeaponClass weaponClass) {
    // The fallen hero changes when he rises: a second fall would lose the stage twice.
    if (weaponClass == eWeaponClass::None || _state == eState::Death) return;

    _skeletonRoot->SetActive(weaponClass == eWeaponClass::Dagger);
    std::string figure = Utils::GetSkeletonDataAsset(weaponClass);
    if (figure == _skeleton->puppet) return;

    EndShout();  // it named an ability of the other weapon
    _skeleton->SetPuppet(figure);
    eState before = std::exchange(_state, eState::None);
    SetAnimation(before == eState::Attack || before == eState::None ? eState::Idle : before);
}

void RoleEntity::RefreshSkin() { Utils::SetSkin(_weaponType, *_skeleton); }

void RoleEntity::SetActiveTrail(bool active) {
    for (size_t i = 0; i < _goTrail.size(); ++i)
        _goTrail[i]->GetNode().SetActive(active && i + 1 == size_t(_weaponType));
}

void RoleEntity::FollowWeaponTip() {
    constexpr Vec2 Shoulder{0, .85f};
    constexpr float DegreesACorner = 12;
    if (_weaponType == eWeaponClass::None) return;
    TrailView& trail = *_goTrail[size_t(_weaponType) - 1];
    const WeaponClassInfo& info = InfoOf(_weaponType);

    Vec2 from = _weaponTip->Position() - Shoulder;
    Vec2 to = _skeleton->PlaceOf(info.part) * info.tip / UnitsPerWorldUnit - Shoulder;
    _weaponTip->SetPosition(Shoulder + to);
    if (!trail.IsActive()) return;

    // A swing takes two or three frames. Without the corners between them its trail would be no arc.
    float swing = std::remainder(to.Angle() - from.Angle(), 360.f);
    int corners = int(std::abs(swing) / DegreesACorner);
    for (int i = 1; i < corners; ++i) {
        float share = float(i) / float(corners);
        Vec2 between = from.Normalized().Rotated(swing * share) * std::lerp(from.Length(), to.Length(), share);
        trail.MoveTo(_skeleton->GetNode().WorldPlace() * (Shoulder + between) * UnitsPerWorldUnit);
    }
}
}
