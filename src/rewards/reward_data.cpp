/*
 * Builds reward records from things received and translates the words of the tables into item
 * types. The grade of a random type is computed from its place in eItemType, so the order of that
 * enum is part of the logic here. The payment code relies on these type tests and grades to decide
 * what it draws.
 */
#include "reward_data.h"

#include <algorithm>
#include <unordered_map>

#include "core/grades.h"
#include "data/save/cards/monster_card.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/mates/mate.h"

namespace Orvane {
namespace {
constexpr int countHidden = -1;
constexpr int firstRandomSeries = 1000;

// Random types stand in the order of their grades.
int GradeAmong(eItemType type, eItemType first, eItemType last, int firstGrade) {
    // With B as grade 2, RandomEquipmentS lies two places after RandomEquipmentB and gives 4,
    // which is S. This holds as long as the types of a range stand together without gaps; a type
    // outside it gives 1.
    return type >= first && type <= last ? firstGrade + static_cast<int>(type) - static_cast<int>(first) : 1;
}
}

RewardData RewardData::From(const EquipmentItem& item) {
    // The id of a piece is its series. Its count is hidden, while a mate's record below carries a
    // count of 1.
    return {.itemType = eItemType::Eq, .itemIdx = item.id, .cnt = countHidden, .grade = item.grade};
}

RewardData RewardData::From(const Mate& mate) {
    // Brings the grade into the range from 1 to MAX_GRADE; the other two records take theirs over
    // unchanged.
    int grade = std::clamp(mate.grade, 1, Mate::MAX_GRADE);
    return {.etcIdx = mate.element, .itemType = eItemType::Mate, .itemIdx = mate.id, .cnt = 1, .grade = grade};
}

RewardData RewardData::From(const MonsterCard& card) {
    return {.star = card.star,
            .itemType = eItemType::MonsterCard,
            .itemIdx = card.monsterType,
            .cnt = countHidden,
            .grade = card.grade};
}

// Series 999 is still a fixed one, 1000 is drawn. Other item types may use such numbers freely.
bool RewardData::IsRandomSeries() const { return itemType == eItemType::Eq && itemIdx >= firstRandomSeries; }

void RewardData::CopyData(const RewardData& data) {
    // The assignment overwrites every field, so the tag is set aside and put back. This also works
    // when data is the record itself.
    auto ownTag = std::move(tag);
    *this = data;
    tag = std::move(ownTag);
}

eItemType Utils::GetStringToItemType(std::string_view word) {
    using enum eItemType;
    // Built once, at the first call. The keys are views of literals, which live as long as the
    // program. "skin" and "costume" mean the same type.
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
    // Whole words are matched first, with upper and lower case told apart. Box words carry an id,
    // as in "mateCage1201", and so are recognized by the part they contain.
    if (auto type = types.find(word); type != types.end()) return type->second;
    return word.find("mateCage") != word.npos ? Cage : None;
}

bool Utils::IsRandomEquipment(eItemType type) {
    // Compares places in the enum: a type inserted between these two would count as random
    // equipment too.
    return type >= eItemType::RandomEquipmentB && type <= eItemType::RandomEquipmentSS;
}

bool Utils::IsRandomMate(eItemType type) { return type >= eItemType::RandomMateC && type <= eItemType::RandomMateSS; }

int Utils::GetRandomEquipmentGrade(eItemType type) {
    // There is no random equipment of grade C, so this range starts at B, while that of the mates
    // starts at C.
    return GradeAmong(type, eItemType::RandomEquipmentB, eItemType::RandomEquipmentSS, GradeB);
}

int Utils::GetRandomMateGrade(eItemType type) {
    return GradeAmong(type, eItemType::RandomMateC, eItemType::RandomMateSS, GradeC);
}
}
