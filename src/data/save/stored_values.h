// Small tools for what the records of the save store: lists without doubles, and moments that are written as texts.
#pragma once
#include <algorithm>

#include "core/dates.h"

namespace Orvane {

template <class List, class Value> bool IsListed(const List& list, const Value& value) {
    return std::ranges::find(list, value) != list.end();
}

template <class List, class Value> void AddOnce(List& list, const Value& value) {
    if (!IsListed(list, value)) list.push_back(value);
}

// A text that names none is a moment long past.
inline DateTime MomentOf(std::string_view text) { return Utils::TryConvertStringToDateTime(text).value_or(DateTime()); }
}
