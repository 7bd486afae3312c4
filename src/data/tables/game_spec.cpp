/*
 * Compiles the tables' JSON code once, checks for empty tables and reads text columns. Such a
 * column stays text in its row and becomes an enum or a place at each call. Text that matches
 * nothing gives the usual value instead of an error.
 */
#include "game_spec.h"

#include <cstdio>

#include "engine/base/enum_names.h"

template void Orvane::WriteJson(std::string&, const Orvane::GameSpec&);
template void Orvane::ReadJson(simdjson::dom::element, Orvane::GameSpec&, const JsonPath&, JsonProblems&);

namespace Orvane {

bool GameSpec::CheckIsValid() const {
    bool complete = true;
    FieldAccess::Walk<GameSpec>(*this, [&](std::string_view, const auto& table) {
        // The tables have different types, so their addresses, as void pointers, are compared to
        // tell which one is the texts.
        if (static_cast<const void*>(&table) != &spec_localizing && table.empty()) complete = false;
    });
    return complete;
}

eMateElemType MateElementSpecData::ElementType() const {
    return ValueOf<eMateElemType>(element_type).value_or(eMateElemType::None);
}

eMateElemCondition MateElementSpecData::ConditionType() const {
    return ValueOf<eMateElemCondition>(condition_type).value_or(eMateElemCondition::None);
}

eMateElemTarget MateElementSpecData::TargetType() const {
    return ValueOf<eMateElemTarget>(target_type).value_or(eMateElemTarget::None);
}

eEventBoardRewardType SeasonEventBoardSpecData::RewardType() const {
    return ValueOf<eEventBoardRewardType>(reward_type).value_or(eEventBoardRewardType::NONE);
}

namespace {
Vec2 PlaceOr(const std::string& text, Vec2 usual) {
    Vec2 place;
    // Both numbers must be read: "10" alone gives the usual place, "10,20" gives {10, 20}.
    return std::sscanf(text.c_str(), "%f,%f", &place.x, &place.y) == 2 ? place : usual;
}
}

Vec2 DialogueSpecData::LeftImagePos() const { return PlaceOr(left_image_pos, {-25, 93}); }

Vec2 DialogueSpecData::RightImagePos() const { return PlaceOr(right_image_pos, {-78, -35}); }
}
