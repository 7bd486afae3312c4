#include "monster_card_data_set.h"

#include "data/spec_data_controller.h"

namespace Orvane {

void MonsterCardDataSet::CheckUID() {
    uidDic.Clear();
    std::erase_if(monsterCardList, [](auto& card) {
        return !SpecDataController::Instance()->GetMonsterCardSpecData(card->monsterType, card->grade, card->star);
    });
    for (auto& card : monsterCardList) uidDic.Enter(card);
}
}
