#include "json.h"
#include <array>
#include <cstdio>

#include "numbers.h"

namespace Orvane::inline Engine {

namespace {
enum ByteKind : uint8_t { Plain = 0, Escaped = 1, Foreign = 2 };

constexpr auto byteKinds = [] {
    std::array<ByteKind, 256> kinds{};
    for (size_t byte = 0; byte < kinds.size(); ++byte)
        kinds[byte] = byte < 0x20 || byte == '"' || byte == '\\' ? Escaped : byte >= 0x80 ? Foreign : Plain;
    return kinds;
}();

bool IsPlain(std::string_view text) {
    int kinds = Plain;
    for (unsigned char byte : text) kinds |= byteKinds[byte];
    return kinds == Plain || (kinds == Foreign && simdjson::validate_utf8(text));
}

// Gathers short pieces, since a string looks at its room and writes its end anew for each that it is given.
class Pieces {
public:
    static bool HasRoom(size_t letters) { return letters + NumberAndMarks <= Room; }

    Pieces& operator<<(char letter) {
        *_end++ = letter;
        return *this;
    }

    Pieces& operator<<(std::string_view text) {
        _end = std::copy(text.begin(), text.end(), _end);
        return *this;
    }

    Pieces& operator<<(int64_t number) {
        _end = std::to_chars(_end, std::end(_text), number).ptr;
        return *this;
    }

    void AppendTo(std::string& out) const { out.append(_text, size_t(_end - _text)); }

private:
    static constexpr size_t Room = 256, NumberAndMarks = 32;
    char _text[Room];
    char* _end = _text;
};
}

// What is written can always be read again: a text cut inside a letter would make the whole save unreadable.
void WriteJson(std::string& out, std::string_view text) {
    out += '"';
    if (IsPlain(text)) {
        out.append(text) += '"';
        return;
    }
    for (size_t i = 0; i < text.size(); ++i) {
        unsigned char c = text[i];
        if (c == '"' || c == '\\') {
            out += '\\';
            out += text[i];
        } else if (c == '\n') {
            out += "\\n";
        } else if (c < 0x20) {
            char escape[8];
            out.append(escape, std::snprintf(escape, sizeof escape, "\\u%04x", c));
        } else if (c < 0x80) {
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

void WriteName(std::string& out, std::string_view name) { out.append("\"").append(name).append("\":"); }

void WriteWholeMember(std::string& out, std::string_view name, int64_t number) {
    if (Pieces pieces; Pieces::HasRoom(name.size()))
        return (pieces << '"' << name << '"' << ':' << number << ',').AppendTo(out);

    WriteName(out, name);
    WriteJson(out, number);
    out += ',';
}

void WriteTextMember(std::string& out, std::string_view name, std::string_view text) {
    if (Pieces pieces; Pieces::HasRoom(name.size() + text.size()) && IsPlain(text))
        return (pieces << '"' << name << '"' << ':' << '"' << text << '"' << ',').AppendTo(out);

    WriteName(out, name);
    WriteJson(out, text);
    out += ',';
}

// "2026-01-05T09:00:00", and with parts of a second ".250" behind it.
void WriteJson(std::string& out, const DateTime& time) {
    auto day = std::chrono::floor<std::chrono::days>(time);
    std::chrono::year_month_day date(day);
    std::chrono::hh_mm_ss clock(time - day);
    char text[32], *end = text;
    auto write = [&](char before, unsigned value, int digits) {
        *end = before;
        for (int i = digits; i > 0; --i, value /= 10) end[i] = char('0' + value % 10);
        end += digits + 1;
    };
    write('"', unsigned(int(date.year())), 4);
    write('-', unsigned(date.month()), 2);
    write('-', unsigned(date.day()), 2);
    write('T', unsigned(clock.hours().count()), 2);
    write(':', unsigned(clock.minutes().count()), 2);
    write(':', unsigned(clock.seconds().count()), 2);
    if (auto rest = clock.subseconds().count()) write('.', unsigned(rest), 3);
    *end++ = '"';
    out += std::string_view(text, end);
}

simdjson::dom::object::iterator FindMember(simdjson::dom::object json, std::string_view name) {
    auto at = json.begin();
    while (at != json.end() && !at.key_equals(name)) ++at;
    return at;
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
    if (std::string_view read; !json.get(read)) {
        text = read;
        return true;
    }
    if (json.is_object() || json.is_array()) return false;
    text = simdjson::minify(json);
    return true;
}

bool ReadJson(simdjson::dom::element json, JsonText& text) {
    text = simdjson::minify(json);
    return true;
}

bool ReadJson(simdjson::dom::element json, DateTime& time) {
    std::string_view text;
    if (json.get(text)) return false;
    unsigned parts[7]{};  // the last one, milliseconds, may be missing; what follows is left out
    constexpr std::string_view behind = "--T::.";
    const char *at = text.begin(), *end = text.end();
    for (size_t i = 0; i < std::size(parts); ++i) {
        auto read = std::from_chars(at, std::min(end, at + (i == 0 ? 4 : i == 6 ? 3 : 2)), parts[i]);
        if (read.ec != std::errc()) return false;
        if (i == 6)
            for (auto digits = read.ptr - at; digits < 3; ++digits) parts[i] *= 10;  // ".5" is half a second
        if (i >= 5 && (read.ptr == end || i == 6 || *read.ptr != '.')) break;
        if (read.ptr == end || *read.ptr != behind[i]) return false;
        at = read.ptr + 1;
    }
    auto [year, month, day, hour, minute, second, rest] = parts;
    std::chrono::year_month_day date{std::chrono::year(int(year)), std::chrono::month(month), std::chrono::day(day)};
    if (!date.ok() || hour > 23 || minute > 59 || second > 59) return false;
    time = Moment(std::chrono::sys_days(date)) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
           std::chrono::seconds(second) + std::chrono::milliseconds(rest);
    return true;
}
}
