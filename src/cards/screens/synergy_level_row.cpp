#include "synergy_level_row.h"

#include "core/decimals.h"
#include "core/texts.h"
#include "data/save/abilities/ability_counts.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(SynergyLevelRow)

void SynergyLevelRow::ShowWeapon(const MonsterCardSynergyInfo& level, int cards) {
    int twin = int(level.values[0]);

    weaponRoot->SetActive(true);
    iconAbilityBefore->SetPicture(
        GameResourceController::GetAbilityIcon(twin > AbilityCount ? twin - AbilityCount : twin));
    iconAbilityAfter->SetPicture(GameResourceController::GetAbilityIcon(twin));
    _effect->SetKey("ability_" + std::to_string(twin));
    ShowNeed(level, cards);
}

void SynergyLevelRow::ShowArea(const MonsterCardSynergyInfo& level, int cards) {
    weaponRoot->SetActive(false);
    _effect->Set(
        ToLocalizedString(level.key, Utils::LocalDecimals(level.values[0]), Utils::LocalDecimals(level.values[1])));
    ShowNeed(level, cards);
}

void SynergyLevelRow::ShowNeed(const MonsterCardSynergyInfo& level, int cards) {
    constexpr Color attained = Color::Hex(0xFFE346), ahead = Color::Hex(0xC9BBD6);
    bool isAttained = cards >= level.count;

    _need->Set(ToLocalizedString("ui_synergy_active_count", level.count));
    _need->SetColor(isAttained ? attained : ahead);
    _effect->SetColor(isAttained ? attained : ahead);
    _star->SetPicture(isAttained ? "icons/star" : "icons/star_empty");
}
}
