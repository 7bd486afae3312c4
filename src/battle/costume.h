// Costumes: dresses the hero's figure, in battle or on a screen, in three costume parts and the tail of a VIP level,
// and counts what costumes are unlocked by.
#pragma once
#include <optional>
#include <span>

#include "core/weapon_class.h"
#include "engine/drawing/puppet.h"

namespace Orvane::Utils {

std::string GetSkeletonDataAsset(eWeaponClass weaponClass);  // the hero

// `vip` is the level as it is shown, from 1; none: the player's own.
int GetVipTailCnt(std::optional<int> vip = {});
int GetVipTailGrade(std::optional<int> vip = {});
bool IsTailVip(int vip);  // the tail grows at this level

// The puppet's skins for these costume ids, of which 0 is none. No `tailCnt`: the player's own.
std::vector<std::string> GetSkinNames(std::span<const int> skinIdxList, std::optional<int> tailCnt = {});
void SetSkin(std::span<const int> skinIdxList, Puppet& figure, std::optional<int> tailCnt = {});
void SetSkin(eWeaponClass weaponClass, Puppet& figure, std::optional<int> tailCnt = {});  // what is equipped for it
inline void SetMonsterSkin(const std::string& skinName, Puppet& figure) { figure.Wear(skinName); }

// How far the player is with a costume's `discount_condition`; 0 for an unknown one.
uint64_t GetSkinTaskCnt(int skinTaskIdx);
}
