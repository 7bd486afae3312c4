#include "stat.h"

#include <fmt/core.h>

#include <cmath>
#include <stdexcept>
#include <unordered_map>

#include "core/decimals.h"
#include "engine/base/numbers.h"

namespace Orvane {
namespace {
// The field of `stat` that lies where `field` lies in `owner`.
template <class Field> const Field& Same(const Stat& owner, const Field& field, const Stat& stat) {
    auto offset = reinterpret_cast<const char*>(&field) - reinterpret_cast<const char*>(&owner);
    return *reinterpret_cast<const Field*>(reinterpret_cast<const char*>(&stat) + offset);
}

struct Place {
    size_t offset;

    enum { Long, Int, Float } kind;
};

const Place* Find(std::string_view key) {
    static const auto places = [] {
        std::unordered_map<std::string_view, Place> found;
        FieldAccess::Walk<Stat>(Stat::zero, [&](std::string_view name, const auto& field) {
            using Field = std::decay_t<decltype(field)>;
            size_t offset = reinterpret_cast<const char*>(&field) - reinterpret_cast<const char*>(&Stat::zero);
            found[name] = {offset, std::is_same_v<Field, float>     ? Place::Float
                                   : std::is_same_v<Field, int64_t> ? Place::Long
                                                                    : Place::Int};
        });
        return found;
    }();
    auto at = places.find(key);
    return at == places.end() ? nullptr : &at->second;
}

template <class Self, class Visit> bool VisitField(Self& stat, std::string_view key, Visit visit) {
    auto place = Find(key);
    if (!place) return false;
    auto field = [&]<class Field>(Field) -> auto& {
        using Type = std::conditional_t<std::is_const_v<Self>, const Field, Field>;
        using Bytes = std::conditional_t<std::is_const_v<Self>, const char, char>;
        return *reinterpret_cast<Type*>(reinterpret_cast<Bytes*>(&stat) + place->offset);
    };
    if (place->kind == Place::Float)
        visit(field(0.f));
    else if (place->kind == Place::Long)
        visit(field(int64_t{}));
    else
        visit(field(0));
    return true;
}

// At most two decimals, none that are zero.
std::string Short(float value) {
    auto text = fmt::format("{:.2f}", value);
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    return text == "-0" ? "0" : text;
}
}

const Stat Stat::zero{};

bool Stat::IsStatValue(std::string_view key) { return Find(key); }

void Stat::SetValueByKey(std::string_view key, float value) {
    VisitField(*this, key, [](auto& field) { field = 0; });
    AddValueByKey(key, value);
}

void Stat::AddValueByKey(std::string_view key, float value) {
    VisitField(*this, key, [&]<class Field>(Field& field) {
        if constexpr (std::is_integral_v<Field>)
            field += ToWhole<Field>(value);
        else
            field += &field == &daily_task_reward ? std::trunc(value) : value;
    });
}

float Stat::GetValueByKey(std::string_view key) const {
    float value = 0;
    if (!VisitField(*this, key, [&](auto field) { value = static_cast<float>(field); }))
        throw std::out_of_range("undefined key " + std::string(key));
    return value;
}

std::string Stat::GetStatValueToString(std::string_view key, bool percentCheck) const {
    auto scaled = [&](float value, float share) {
        return std::to_string(ToWhole<int64_t>(percentCheck ? (share + 1) * value : value));
    };
    if (key == "attack_damage" && percentCheck) return scaled(static_cast<float>(attack_damage), attack_damage_per);
    if (key == "defense" && percentCheck) return scaled(static_cast<float>(defense), defense_per);
    if (key == "hp" && percentCheck) return scaled(static_cast<float>(hp), hp_per);
    if (key == "hp_recover_rate") return scaled(hp_recover_rate, hp_recover_rate_per);
    if (key == "attack_speed") return fmt::format("{:.1f}", attack_speed);

    std::string text;
    VisitField(*this, key, [&]<class Field>(const Field& field) {
        if constexpr (std::is_integral_v<Field>) {
            text = std::to_string(field);
        } else {
            bool share = &field == &attack_damage_per || &field == &defense_per || &field == &hp_per ||
                         &field == &hp_recover_rate_per;
            bool isShort = &field == &ability_damage || &field == &critical_rate || &field == &critical_power ||
                           &field == &ability_cooltime_reduce || &field == &move_speed;
            text = share ? Short(field * 100) : isShort ? Short(field) : fmt::format("{:.7g}", field);
        }
    });
    return text;
}

std::string Stat::ToString() const {
    return fmt::format(
        "damage : {}\nattack speed : {:.7g}\ndefense : {}\nhp : {}\nhp recover rate : {:.7g}\nability damage : {:.7g}\n"
        "critical rate : {:.7g}\ncritical power : {:.7g}\nability cool time reduce: {:.7g}\nmove speed : {:.7g}",
        attack_damage, attack_speed, defense, hp, hp_recover_rate, ability_damage, critical_rate, critical_power,
        ability_cooltime_reduce, move_speed);
}

Stat operator+(Stat left, const Stat& right) {
    FieldAccess::Walk<Stat>(left, [&](std::string_view, auto& field) { field += Same(left, field, right); });
    return left;
}

Stat operator-(Stat left, const Stat& right) {
    FieldAccess::Walk<Stat>(left, [&](std::string_view, auto& field) { field -= Same(left, field, right); });
    return left;
}

Stat operator*(Stat stat, int64_t count) {
    FieldAccess::Walk<Stat>(stat,
                            [&]<class Field>(std::string_view, Field& field) { field *= static_cast<Field>(count); });
    return stat;
}

std::string Utils::GetUIStat(std::string_view key, float value, bool) {
    Stat stat;
    stat.AddValueByKey(key, value);
    return LocalDecimals(stat.GetStatValueToStringPer(key, /*percent=*/true));
}
}
