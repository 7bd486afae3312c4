// Resource look-ups: which picture, puppet or colour stands for a thing of the game, by the numbers and keys that
// tables and saves know. Pictures and puppets are given by their addresses; an empty one means that there is none.
#pragma once
#include <string>
#include <string_view>

#include "core/weapon_class.h"
#include "data/save/currency_type.h"
#include "engine/base/geometry.h"

namespace Orvane {
class SlangFilter;
}
namespace Orvane::GameResourceController {

std::string LoadSprite(std::string_view name, std::string_view group = "");  // "group[name]"
std::string GetSprite(std::string_view key);                                 // of a piece of equipment: "qingshang_3"
inline constexpr const char *_vipSprite = "currency/vip_point", *_diceSprite = "currency/event_dice";

// Everywhere
std::string GetCurrencyIcon(CurrencyType type);
std::string GetGradedSlotBackgroundSprite(int grade);  // grades are 1 to 6
std::string GetGradeBgIcon(int grade);
std::string GetGradeIcon(int grade);
std::string GetGradeAlfabatIcon(int grade);

// The hero: ids and icon numbers of the tables, from 1
std::string GetHeroHead(eWeaponClass weaponClass);
std::string GetWeaponClassIcon(eWeaponClass weaponClass);
std::string GetAbilityIcon(int id);
std::string GetRuneIcon(int icon);
std::string GetRelicIcon(int id);
std::string GetEliteIcon(int icon);
std::string GetSkinIcon(int id);
std::string GetTitleIconSprite(int id);

// Mates
std::string GetMateSprite(std::string_view id);  // Mate::SpriteId
std::string GetBoxIcon(std::string_view key);    // resource_key of the box
std::string GetRegionIcon(int region);           // from 0
std::string GetMateElementIcon(int element);     // from 0

// Monster cards
std::string GetMonsterCardPortraitSprite(std::string_view key);
std::string GetMonsterCardBackgroundSprite(int grade);
std::string GetMonsterCardOutlineSprite(int grade);
std::string GetMonsterCardUnderBackgroundSprite(int grade);
std::string GetMonsterCardFXIconSynergy(int synergy);  // from 0, which stands for all

// Stages and events
std::string GetBossThumIcon(int monsterId);
std::string GetBossPortrait(std::string_view prefab, std::string_view skin = "Skin1");  // "Boss3", "BossEq1"
std::string GetDiceNumber(int number);
std::string GetbiweeklyEventCurrency(int theme);  // from 0
std::string GetbiweeklyEventPoint(int theme);

// Puppets
std::string GetEqBossAsset(int monsterId);

const SlangFilter& TextFilter();  // of names that players choose

// Colours
Color HexToColor(std::string_view text);  // "#ff0000" or "ff0000"; white for what is no colour
Color GetPriceColor(bool canPay);         // on the cream of a price tag
Color GetGradeColor(int grade);
Color GetSkillRingColor(int id);
Color GetArtifactLightColor(int grade);
Color GetMatePeerBottomPlateColor(int grade);
Color GetSkinLightColor(int grade);  // 3 to 6
}
