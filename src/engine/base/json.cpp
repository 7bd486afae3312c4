#include "json.h"
#include <cstdio>

#include "numbers.h"

namespace Orvane::inline Engine {

// What is written can always be read again: a text cut inside a letter would make the whole save unreadable.
void WriteJson(std::string& out, std::string_view text) {
    out += '"';
    bool sound = simdjson::validate_utf8(text);
    for (size_t i = 0; i < text.size(); ++i) {
        unsigned char c = text[i];
        if (c == '"' || c == '\\') {
            out += '\\', out += text[i];
        } else if (c == '\n') {
            out += "\\n";
        } else if (c < 0x20) {
            char escape[8];
            out.append(escape, std::snprintf(escape, sizeof escape, "\\u%04x", c));
        } else if (c < 0x80 || sound) {
            out += text[i];
        } else {
            size_t length = c >= 0xF0 ? 4 : c >= 0xE0 ? 3 : 2;
            if (auto letter = text.substr(i, length); letter.size() == length && simdjson::validate_utf8(letter)) {
                out += letter;
                i += length - 1;
            } else {
                out += "\uFFFD";
            }
        }
    }
    out += '"';
}

void WriteJson(std::string& out, const DateTime& time) {
    auto day = std::chrono::floor<std::chrono::days>(time);
    std::chrono::year_month_day date(day);
    std::chrono::hh_mm_ss clock(time - day);
    char text[40];
    int length = std::snprintf(text, sizeof text, "\"%04d-%02u-%02uT%02d:%02d:%02d", int(date.year()),
                               unsigned(date.month()), unsigned(date.day()), int(clock.hours().count()),
                               int(clock.minutes().count()), int(clock.seconds().count()));
    out.append(text, length);
    int rest = int(clock.subseconds().count());
    if (rest) out.append(text, std::snprintf(text, sizeof text, ".%03d", rest));
    out += '"';
}

template <class Number> static bool ReadAnyNumber(simdjson::dom::element json, Number& number) {
    if (!json.get(number)) return true;
    if (double real; std::is_integral_v<Number> && !json.get(real)) {  // 5.0 is a whole number
        number = ToWhole<std::conditional_t<std::is_integral_v<Number>, Number, int>>(real);
        return static_cast<double>(number) == real;
    }
    std::string_view text;
    if (json.get(text) || text.empty()) return false;
    auto read = std::from_chars(text.begin(), text.end(), number);
    return read.ec == std::errc() && read.ptr == text.end();
}
bool ReadNumber(simdjson::dom::element json, int64_t& number) { return ReadAnyNumber(json, number); }
bool ReadNumber(simdjson::dom::element json, uint64_t& number) { return ReadAnyNumber(json, number); }
bool ReadNumber(simdjson::dom::element json, double& number) { return ReadAnyNumber(json, number); }
bool ReadNumber(simdjson::dom::element json, bool& number) {
    double real = 0;
    if (!json.get(number)) return true;
    if (!ReadNumber(json, real)) return false;
    number = real != 0;
    return true;
}

bool ReadJson(simdjson::dom::element json, std::string& text) {
    std::string_view read;
    if (json.is_object() || json.is_array()) return false;
    text = json.get(read) ? simdjson::minify(json) : std::string(read);
    return true;
}

bool ReadJson(simdjson::dom::element json, JsonText& text) {
    text = simdjson::minify(json);
    return true;
}

bool ReadJson(simdjson::dom::element json, DateTime& time) {
    std::string text;
    int year = 0, rest = 0;
    unsigned month = 0, day = 0, hour = 0, minute = 0, second = 0;
    if (!ReadJson(json, text)) return false;
    int found =
        std::sscanf(text.c_str(), "%4d-%2u-%2uT%2u:%2u:%2u.%3d", &year, &month, &day, &hour, &minute, &second, &rest);
    std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    if (found < 6 || !date.ok() || hour > 23 || minute > 59 || second > 59) return false;
    time = Moment(std::chrono::sys_days(date)) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
           std::chrono::seconds(second) + std::chrono::milliseconds(rest);
    return true;
}
}
