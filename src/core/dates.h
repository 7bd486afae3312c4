// Dates and times, parsed and formatted. The save and the tables hold them as "yyyy/MM/dd HH:mm:ss", always UTC.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/json.h"

namespace Orvane::Utils {

std::string ConvertDateTimeToString(DateTime time);
// Reads that form and what people and other machines write: "2026-01-05", "1/5/2026 9:00:00 PM", "2026/1/5 下午 9:00".
// Also the servers' "2026-01-05T09:00:00.017Z", to the second.
// Without a year in front the month comes first, unless it can only be the day.
std::optional<DateTime> TryConvertStringToDateTime(std::string_view text);
DateTime ConvertStringToDateTime(std::string_view text);  // throws for what is no date

DateTime ConvertFromUnixTimestamp(double seconds);  // since 1970
double ConvertToUnixTimestamp(DateTime time);

std::string GetMonthAndDayText(DateTime time);  // 1/5 in English, 5.1. in German
bool IsSameDay(DateTime one, DateTime other);
}
