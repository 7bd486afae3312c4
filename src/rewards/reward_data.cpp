#include "reward_data.h"

#include <unordered_map>

namespace Orvane {

void RewardData::CopyData(const RewardData& data) {
    auto ownTag = std::move(tag);
    *this = data;
    tag = std::move(ownTag);
}

eItemType Utils::GetStringToItemType(std::string_view word) {
    using enum eItemType;
    static const std::unordered_map<std::string_view, eItemType> types = {
        {"gold", Gold},
        {"relicStone", Stone},
        {"gem", Jewel},
        {"equipment", Eq},
        {"skin", Skin},
        {"costume", Skin},
        {"scroll", EnhanceScroll},
        {"abilityStone", AbilityPoint},
        {"mate", Mate},
        {"cage", Cage},
        {"vipPoint", VipPoint},
        {"seasonPass", SeasonPass},
        {"package", Package},
        {"monsterCard", MonsterCard},
        {"cardPoint1", CardPoint1},
        {"cardPoint2", CardPoint2},
        {"cardPoint3", CardPoint3},
        {"dice", SeasonEventDice},
        {"event_coin", EventCoin},
        {"event_mileage", EventMileage},
        {"dice_transcendence", TranscendenceDice},
        {"biweeklyEventCurrency", BiweeklyEventCurrency},
        {"biweeklyEventPoint", BiweeklyEventPoint},
        {"biweeklyEventPass", biweeklyEventPass},
        {"random_equipment_b", RandomEquipmentB},
        {"random_equipment_a", RandomEquipmentA},
        {"random_equipment_s", RandomEquipmentS},
        {"random_equipment_ss", RandomEquipmentSS},
        {"random_mate_c", RandomMateC},
        {"random_mate_b", RandomMateB},
        {"random_mate_a", RandomMateA},
        {"random_mate_s", RandomMateS},
        {"random_mate_ss", RandomMateSS},
    };
    if (auto type = types.find(word); type != types.end()) return type->second;
    return word.find("mateCage") != word.npos ? Cage : None;
}
}
