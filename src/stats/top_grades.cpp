#include "top_grades.h"

#include <algorithm>

#include "core/grades.h"
#include "data/save/cards/monster_card.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/mates/mate.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
int CountFrom(int grade, const auto& things) {
    return static_cast<int>(std::ranges::count_if(things, [=](auto& thing) { return thing && thing->grade >= grade; }));
}
}

int CountTopEquipment() {
    auto player = PlayerDataController::Instance();
    return CountFrom(GradeSS, std::array{player->Weapon1(), player->Weapon2(), player->Helmet(), player->Armor(),
                                         player->Shoes(), player->Neckless(), player->Rings()});
}

int CountTopMates(int presetId) {
    return CountFrom(GradeSS, PlayerDataController::Instance()->GetEquippedMateDatas(presetId));
}

int CountTopCards(int presetId) {
    return CountFrom(GradeS, PlayerDataController::Instance()->GetEquippedMonsterCardDatas(presetId));
}

int CountTopSkins() {
    int count = 0;
    for (int id : PlayerDataController::Instance()->GetSkinDataSet()._skinDataList)
        if (auto* row = SpecDataController::Instance()->GetSkinSpecData(id); row && row->grad == GradeSS) ++count;
    return count;
}
}
