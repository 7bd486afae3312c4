#include "monster_card.h"

#include <algorithm>

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {

const MonsterCardSpecData* MonsterCard::Spec() const {
    return SpecDataController::Instance()->GetMonsterCardSpecData(monsterType, grade, star);
}

bool MonsterCard::IsEquippedInLeaderCardSlot(int presetId) const {
    auto player = PlayerDataController::Instance();
    auto preset = player->GetMonsterCardPreset(presetId);
    if (!player->IsEquippedMonsterCard(*this, presetId)) return false;
    for (auto& slot : player->GetMonsterCardSlots())
        if (preset->equippedCardUIDs[slot.slotIndex] == uid) return slot.IsMasterSlot();
    return false;
}
}
