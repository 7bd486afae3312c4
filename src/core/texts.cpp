/*
 * Writes numbers and times for the screen. Numbers are first formatted plainly, with a point
 * before decimals, and LocalNumber then puts in the marks that MarksOfLanguage picks for the
 * player's language. Times are cut into units by division and remainder.
 */
#include "texts.h"

#include <charconv>
#include <cmath>

#include "user_configuration.h"

namespace Orvane {
namespace {
struct NumberMarks {
    const char *group, *point;
};

NumberMarks MarksOfLanguage() {
    constexpr const char* noBreakSpace = "\u00A0";
    switch (UserConfiguration::Language()) {
        case SystemLanguage::German:
        case SystemLanguage::Spanish:
        case SystemLanguage::Portuguese:
            return {".", ","};
        case SystemLanguage::Russian:
            return {noBreakSpace, ","};
        default:
            return {",", "."};
    }
}
}

std::string FillPlaces(std::string text, const std::vector<std::string>& values) {
    for (size_t at = 0; (at = text.find('{', at)) != text.npos; ++at) {
        // A character below '0' wraps round to a huge size_t and fails the range test. So does the
        // null after a brace that ends the text, and at + 2 is then not read.
        size_t place = size_t(text[at + 1] - '0');
        if (place >= values.size() || text[at + 2] != '}') continue;
        text.replace(at, 3, values[place]);
        // Steps over the inserted value, so braces inside it are not filled in turn. For an empty
        // value this goes back by one, which ++at makes good.
        at += values[place].size() - 1;
    }
    return text;
}

int ToNumber(std::string_view text) {
    int number = 0;
    auto end = text.data() + text.size();
    // Trailing characters leave ptr short of the end. A number too large for an int leaves number
    // at 0.
    return std::from_chars(text.data(), end, number).ptr == end ? number : 0;
}

std::string Utils::LocalNumber(std::string number) {
    auto [group, point] = MarksOfLanguage();
    size_t end = std::min(number.find('.'), number.size());
    if (end < number.size()) number.replace(end, 1, point);
    // Goes from right to left, so an insertion doesn't shift the places still to come. In "-123"
    // at and first are both 1, and no mark follows the minus.
    for (int at = int(end) - 3, first = number.starts_with('-'); at > first; at -= 3) number.insert(at, group);
    return number;
}

std::string Utils::GetThousandCommaText(float number) {
    float whole = std::round(number);
    // 0.4 gives an empty text but 0 gives "0"; a negative zero loses its sign.
    return whole == 0 && number != 0 ? "" : LocalNumber(fmt::format("{:.0f}", std::abs(whole) == 0 ? 0 : whole));
}

std::string Utils::GetTextDamage(int64_t damage) {
    struct Unit {
        int64_t size;
        char letter;
    };

    for (auto [size, letter] : {Unit{1'000'000'000, 'B'}, Unit{1'000'000, 'M'}, Unit{1000, 'K'}}) {
        if (damage < size) continue;
        // 1990 gives whole 1 and tenths 1990 / 100 % 10 = 9, so "1.9 K".
        int64_t whole = damage / size, tenths = damage / (size / 10) % 10;
        return tenths ? fmt::format("{}{}{} {}", whole, MarksOfLanguage().point, tenths, letter)
                      : fmt::format("{} {}", whole, letter);
    }
    return std::to_string(damage);
}

std::string Utils::GetReplaceTime3(int seconds) {
    if (seconds <= 0) return "00:00";
    int days = seconds / 86400, hours = seconds / 3600 % 24;
    return (days ? fmt::format("{}:", days) : "") + (hours ? fmt::format("{:02}:", hours) : "") +
           fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60);
}

std::string Utils::GetLeftTimeString(int64_t seconds) {
    static constexpr const char* korean[] = {"{}일 {}시간", "{}시간 {}분", "{}분 {}초", "{}초"};
    static constexpr const char* others[] = {"{}D {}H", "{}H {}M", "{}M {}S", "{}S"};
    seconds = std::max<int64_t>(seconds, 0);
    // The 0 at the end keeps parts[largest + 1] inside the array when only seconds are left.
    const int64_t parts[] = {seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60, 0};
    int largest = 0;
    while (largest < 3 && !parts[largest]) ++largest;
    auto& forms = UserConfiguration::Language() == SystemLanguage::Korean ? korean : others;
    return fmt::format(fmt::runtime(forms[largest]), parts[largest], parts[largest + 1]);
}

std::string Utils::ConvertSeconds(int seconds) {
    return fmt::format("{}时{}分{}秒", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string StringUtils::GetPrettyPercentString(float fraction) {
    long parts = std::lround(fraction * 10000);  // 0.09 is a little more than 900 of them
    // 0.255 gives 2550 parts: the remainder 50 asks for decimals, and its last digit 0 makes one
    // enough, so "25.5%".
    int decimals = parts % 100 <= 0 ? 0 : parts % 10 > 0 ? 2 : 1;
    return Utils::LocalNumber(fmt::format("{:.{}f}", fraction * 100, decimals)) + "%";
}

std::string Utils::GetClockText(std::chrono::milliseconds left) {
    auto seconds = std::max<int64_t>(0, left / std::chrono::seconds(1));
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string StringUtils::GetPrettyTimeSpanString(std::chrono::milliseconds span) {
    auto all = std::max<int64_t>(0, std::chrono::duration_cast<std::chrono::seconds>(span).count());
    int64_t hours = all / 3600 % 24, minutes = all / 60 % 60, seconds = all % 60;
    // 3907 seconds become "1h 05m": beside hours the seconds are dropped.
    if (hours) return minutes ? fmt::format("{}h {:02}m", hours, minutes) : fmt::format("{}h", hours);
    if (minutes) return seconds ? fmt::format("{:02}m {:02}s", minutes, seconds) : fmt::format("{}m", minutes);
    return fmt::format("0h 0m {}s", seconds);
}
}
