#include "dates.h"

#include <fmt/core.h>

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <tuple>

#include "user_configuration.h"

namespace Orvane::Utils {
using namespace std::chrono;

namespace {

struct DateParts {
    int numbers[6] = {};
    int count = 0;
    bool yearFirst = false;
    std::optional<bool> isAfternoon;
};

// "09:00:00.017Z" becomes "09:00:00": all times are UTC, and whole seconds are enough.
std::string_view WithoutFractionAndZone(std::string_view text) {
    if (text.ends_with('Z')) text.remove_suffix(1);

    size_t lastColon = text.rfind(':');
    size_t point = text.find_last_not_of("0123456789");
    bool hasFraction = lastColon != text.npos && point > lastColon && text[point] == '.';
    return hasFraction ? text.substr(0, point) : text;
}

// {0} is the month.
const char* MonthAndDayOfLanguage() {
    switch (UserConfiguration::Language()) {
        case SystemLanguage::German:
            return "{1}.{0}.";
        case SystemLanguage::Russian:
            return "{1:02}.{0:02}";
        case SystemLanguage::Spanish:
        case SystemLanguage::Portuguese:
            return "{1}/{0}";
        case SystemLanguage::Korean:
            return "{0}월 {1}일";
        case SystemLanguage::Japanese:
        case SystemLanguage::ChineseSimplified:
        case SystemLanguage::ChineseTraditional:
        case SystemLanguage::Chinese:
            return "{0}月{1}日";
        default:
            return "{0}/{1}";
    }
}

// The numbers of a date in their order, whatever stands between them.
std::optional<DateParts> Split(std::string_view text) {
    static constexpr std::pair<std::string_view, bool> halves[] = {{"AM", false},  {"PM", true},    {"上午", false},
                                                                   {"下午", true}, {"오전", false}, {"오후", true}};
    DateParts parts;
    while (!text.empty()) {
        auto half = std::ranges::find_if(halves, [&](auto& one) { return text.starts_with(one.first); });
        size_t length = 1;
        if (half != std::end(halves)) {
            parts.isAfternoon = half->second;
            length = half->first.size();
        } else if (std::string_view("/-.: T").find(text[0]) == text.npos) {
            if (parts.count == 6) return std::nullopt;
            auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), parts.numbers[parts.count]);
            if (error != std::errc{}) return std::nullopt;
            length = end - text.data();
            if (parts.count++ == 0) parts.yearFirst = length == 4;
        }
        text.remove_prefix(length);
    }
    return parts;
}
}

std::string ConvertDateTimeToString(DateTime time) {
    auto day = floor<days>(time);
    year_month_day date(day);
    hh_mm_ss clock(floor<seconds>(time - day));
    return fmt::format("{:04}/{:02}/{:02} {:02}:{:02}:{:02}", int(date.year()), unsigned(date.month()),
                       unsigned(date.day()), clock.hours().count(), clock.minutes().count(), clock.seconds().count());
}

std::optional<DateTime> TryConvertStringToDateTime(std::string_view text) {
    auto parts = Split(WithoutFractionAndZone(text));
    if (!parts || parts->count < 3) return std::nullopt;
    auto [y, m, d, hour, minute, second] = parts->numbers;
    if (!parts->yearFirst) {
        std::tie(m, d, y) = std::tuple(y, m, d);
        if (m > 12) std::swap(m, d);
    }
    if (parts->isAfternoon) hour = hour % 12 + (*parts->isAfternoon ? 12 : 0);
    year_month_day date{year(y), month(m), day(d)};
    if (!date.ok() || hour > 23 || minute > 59 || second > 59) return std::nullopt;
    return DateTime(sys_days(date) + hours(hour) + minutes(minute) + seconds(second));
}

DateTime ConvertStringToDateTime(std::string_view text) {
    if (auto time = TryConvertStringToDateTime(text)) return *time;
    throw std::invalid_argument(fmt::format("can't find culture info for the date \"{}\"", text));
}

DateTime ConvertFromUnixTimestamp(double seconds) {
    return DateTime(Moment(milliseconds(static_cast<int64_t>(seconds * 1000))));
}

double ConvertToUnixTimestamp(DateTime time) { return double(time.time_since_epoch().count()) / 1000; }

std::string GetMonthAndDayText(DateTime time) {
    year_month_day date(floor<days>(time));
    return fmt::format(fmt::runtime(MonthAndDayOfLanguage()), unsigned(date.month()), unsigned(date.day()));
}

bool IsSameDay(DateTime one, DateTime other) { return floor<days>(one) == floor<days>(other); }
}
