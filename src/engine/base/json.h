// JSON over FIELDS: the save, the tables and the packets are written and read by member name.
//
//   std::string text = ToJson(player);
//   JsonProblems problems;                          // members that kept their default, by path
//   if (!FromJson(text, player, problems)) ...      // no JSON at all: player is as it was
//
// The whole text is checked before the first member is set, so a damaged save never leaves half a player.
#pragma once
#include <simdjson.h>
#include <charconv>
#include <chrono>
#include <cmath>
#include <limits>
#include <ranges>
#include <string>
#include <vector>
#include "fields.h"

namespace Orvane::inline Engine {

// A text that is written as null while it is empty. In code it is a std::string like any other.
struct NullableText : std::string {
    using std::string::string;
    NullableText(std::string text = {}) : std::string(std::move(text)) {}
};

// A part of a document that is kept as it is, for whoever knows its type. Empty: null.
struct JsonText : std::string {
    using std::string::string;
    JsonText(std::string text = {}) : std::string(std::move(text)) {}
};

// A moment of the server's clock. Until it is set it is the first day of year 1.
using Moment = std::chrono::sys_time<std::chrono::milliseconds>;
struct DateTime : Moment {
    constexpr DateTime() : Moment(std::chrono::sys_days{std::chrono::year{1} / 1 / 1}) {}
    constexpr DateTime(Moment moment) : Moment(moment) {}
};

using JsonProblems = std::vector<std::string>;

// Where a value stands. Its text is only made when something is wrong there.
struct JsonPath {
    const JsonPath* parent = nullptr;
    std::string_view name;
    std::string Text() const { return (parent && parent->parent ? parent->Text() + "." : "") + std::string(name); }
};

template <class T>
concept MayBeAbsent = requires(T& value) {  // shared_ptr, optional
    value.reset();
    *value;
};
template <class T>
concept Keyed = requires { typename T::mapped_type; };  // map

void WriteJson(std::string& out, std::string_view text);
void WriteJson(std::string& out, const DateTime& time);
// Numbers are also taken from texts and texts from numbers, because older writers mixed them.
bool ReadNumber(simdjson::dom::element json, bool& number);
bool ReadNumber(simdjson::dom::element json, int64_t& number);
bool ReadNumber(simdjson::dom::element json, uint64_t& number);
bool ReadNumber(simdjson::dom::element json, double& number);
bool ReadJson(simdjson::dom::element json, std::string& text);
bool ReadJson(simdjson::dom::element json, JsonText& text);
bool ReadJson(simdjson::dom::element json, DateTime& time);

template <class T> void WriteJson(std::string& out, const T& value);

// With its name before it and a comma behind. Most are whole numbers or texts, which are written in one piece.
void WriteWholeMember(std::string& out, std::string_view name, int64_t number);
void WriteTextMember(std::string& out, std::string_view name, std::string_view text);
void WriteName(std::string& out, std::string_view name);
template <class T> void WriteMember(std::string& out, std::string_view name, const T& value) {
    if constexpr (std::is_same_v<T, int> || std::is_same_v<T, int64_t>) {
        WriteWholeMember(out, name, value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        WriteTextMember(out, name, value);
    } else {
        WriteName(out, name);
        WriteJson(out, value);
        out += ',';
    }
}

template <class T> void WriteJson(std::string& out, const T& value) {
    if constexpr (std::is_same_v<T, JsonText>) {
        out += value.empty() ? "null" : value;
    } else if constexpr (std::is_same_v<T, NullableText>) {
        value.empty() ? void(out += "null") : WriteJson(out, std::string_view(value));
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        WriteJson(out, std::string_view(value));
    } else if constexpr (std::is_same_v<T, bool>) {
        out += value ? "true" : "false";
    } else if constexpr (std::is_enum_v<T>) {
        WriteJson(out, static_cast<std::underlying_type_t<T>>(value));
    } else if constexpr (std::is_arithmetic_v<T>) {
        char digits[32];
        bool finite = !std::is_floating_point_v<T> || std::isfinite(static_cast<double>(value));
        out += std::string_view(digits, std::to_chars(digits, std::end(digits), finite ? value : T{}).ptr);
    } else if constexpr (MayBeAbsent<T>) {
        value ? WriteJson(out, *value) : void(out += "null");
    } else {
        constexpr bool list = std::ranges::range<T> && !Keyed<T>;
        out += list ? '[' : '{';
        if constexpr (list)
            for (const auto& item : value) {
                WriteJson(out, item);
                out += ',';
            }
        else if constexpr (Keyed<T>)
            for (const auto& [key, item] : value) {
                WriteJson(out, std::string_view(key));
                out += ':';
                WriteJson(out, item);
                out += ',';
            }
        else
            FieldAccess::Walk<T>(value, [&](std::string_view name, const auto& one) { WriteMember(out, name, one); });
        if (out.back() == ',') out.pop_back();
        out += list ? ']' : '}';
    }
}

template <class T> void ReadJson(simdjson::dom::element json, T& value, const JsonPath& path, JsonProblems& problems);

// The parser knows these four kinds of number.
template <class T> using WideNumber =
    std::conditional_t<std::is_same_v<T, bool>, bool,
                       std::conditional_t<std::is_floating_point_v<T>, double,
                                          std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t>>>;
template <class T> bool Fits(WideNumber<T> number) {
    return number >= std::numeric_limits<T>::lowest() && number <= std::numeric_limits<T>::max();
}

// A number or a text where one is expected, as nearly all members are. False: anything else.
template <class T> bool ReadUsual(simdjson::dom::element json, T& value) {
    if constexpr (std::is_arithmetic_v<T>) {
        WideNumber<T> number{};
        if (json.get(number) || !Fits<T>(number)) return false;
        value = static_cast<T>(number);
        return true;
    } else if constexpr (std::is_same_v<T, std::string>) {
        std::string_view text;
        if (json.get(text)) return false;
        value.clear();  // an assignment takes longer: it allows for a text that lies in the value
        value += text;
        return true;
    }
    return false;
}

simdjson::dom::object::iterator FindMember(simdjson::dom::object json, std::string_view name);

// Members mostly come in the order in which they are written: each is looked for where the last one ended.
template <class T>
void ReadMembers(simdjson::dom::object json, T& record, const JsonPath& path, JsonProblems& problems) {
    auto next = json.begin();
    const auto end = json.end();
    FieldAccess::Walk<T>(record, [&](std::string_view name, auto& member) {
        auto at = next != end && next.key_equals(name) ? next : FindMember(json, name);
        if (at == end) return;  // missing: it keeps its default

        if (!ReadUsual(at.value(), member)) ReadJson(at.value(), member, JsonPath{&path, name}, problems);
        next = ++at;
    });
}

template <class T> void ReadJson(simdjson::dom::element json, T& value, const JsonPath& path, JsonProblems& problems) {
    constexpr bool scalar = std::is_arithmetic_v<T> || std::is_enum_v<T> ||
                            (std::is_convertible_v<T, std::string_view> && !std::is_same_v<T, JsonText>);
    if (json.is_null()) {
        value = T();
    } else if (simdjson::dom::element old; scalar && json.is_object() && !json["fakeValue"].get(old)) {
        ReadJson(old, value, path, problems);  // older saves kept a value inside an object
    } else if constexpr (std::is_enum_v<T>) {
        std::underlying_type_t<T> number{};
        ReadJson(json, number, path, problems);
        value = static_cast<T>(number);
    } else if constexpr (std::is_arithmetic_v<T>) {
        WideNumber<T> number{};
        if (!ReadNumber(json, number) || !Fits<T>(number)) return problems.push_back(path.Text());
        value = static_cast<T>(number);
    } else if constexpr (std::is_same_v<T, DateTime> || std::is_convertible_v<T, std::string_view>) {
        if (!ReadJson(json, value)) problems.push_back(path.Text());
    } else if constexpr (MayBeAbsent<T>) {
        using Target = std::remove_reference_t<decltype(*value)>;
        if constexpr (std::is_same_v<T, std::shared_ptr<Target>>)
            value = std::make_shared<Target>();
        else
            value.emplace();
        ReadJson(json, *value, path, problems);
    } else if constexpr (Keyed<T>) {
        value.clear();
        if (!json.is_object()) return problems.push_back(path.Text());
        for (auto [key, item] : simdjson::dom::object(json)) ReadJson(item, value[std::string(key)], path, problems);
    } else if constexpr (std::ranges::range<T>) {
        if (!json.is_array()) return problems.push_back(path.Text());
        simdjson::dom::array items(json);
        value = {};
        size_t count = 0;
        if constexpr (requires { value.reserve(1); }) value.reserve(items.size());
        for (auto item : items) {
            if constexpr (requires { std::tuple_size<T>::value; }) {
                if (count < value.size()) ReadJson(item, value[count++], path, problems);
            } else if constexpr (std::is_class_v<typename T::value_type> && requires { value.emplace_back(); }) {
                ReadJson(item, value.emplace_back(), path, problems);
                if constexpr (MayBeAbsent<typename T::value_type>)
                    if (!value.back()) value.pop_back();  // no list of ours has holes
            } else {
                typename T::value_type read{};
                ReadJson(item, read, path, problems);
                value.insert(value.end(), std::move(read));
            }
        }
    } else if (json.is_object()) {
        ReadMembers(simdjson::dom::object(json), value, path, problems);
    } else {
        problems.push_back(path.Text());
    }
}

template <class T> std::string ToJson(const T& value) {
    std::string out;
    WriteJson(out, value);
    return out;
}
template <class T> bool FromJson(const std::string& text, T& value, JsonProblems& problems) {
    simdjson::dom::parser parser;
    simdjson::dom::element json;
    if (parser.parse(text).get(json) || !(json.is_object() || json.is_array())) return false;
    ReadJson(json, value, JsonPath{}, problems);
    return true;
}
}
