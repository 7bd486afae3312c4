#include "card_abilities.h"

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
constexpr int abilityCount = 16;
constexpr std::string_view synergies[] = {"sword", "bow", "dagger", "staff"};

int CountCards(std::string_view synergy) {
    int count = 0;
    for (auto& card : PlayerDataController::Instance()->GetCurrentEquippedMonsterCardDatas())
        if (auto* row = card->Spec())
            count += (row->synergy_1 == synergy) + (row->synergy_2 == synergy) + (row->synergy_3 == synergy);
    return count;
}
}

int ConverCardAbilityType(int abilityType) {
    return abilityType >= 0 && abilityType < abilityCount ? abilityType + abilityCount : abilityType;
}

bool GetIsCardAbility(int abilityType, bool convertCard) {
    int twinOf = (convertCard ? ConverCardAbilityType(abilityType) : abilityType) - abilityCount;
    if (twinOf < 0 || twinOf >= abilityCount) return false;
    int needed = (twinOf % 4 + 1) * 2;
    return CountCards(synergies[twinOf / 4]) >= needed;
}
}
