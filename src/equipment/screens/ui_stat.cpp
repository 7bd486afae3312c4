#include "ui_stat.h"

#include <charconv>

#include "core/decimals.h"
#include "stage/orv_game.h"

namespace Orvane {
COMPONENT(UIStat)

void UIStat::OnMade() {
    valueColor = statValue->Style().color;
    SetStatType(statType);
}

void UIStat::SetStatType(eStatType type) {
    statType = type;
    if (!_icon) return;

    bool hasIcon = type != eStatType::none && type != eStatType::transcendence_slot;
    if (hasIcon) _icon->SetPicture(fmt::format("stats/{}", NameOf(type)));
    _icon->GetNode().SetActive(hasIcon);
}

void UIStat::UpdateUIStat(const std::string& name, const std::string& value, const std::string& diff) {
    bool isZero = IsZero(value), isLacking = isZero && hideOnZero;
    GetNode().SetActive(!isLacking || !diff.empty());
    if (!GetNode().IsSwitchedOn()) return;

    if (colorChangeByValue) {
        statName->SetColor(isZero ? disabledKeyColor : enalbedKeyColor);
        statValue->SetColor(isZero ? disabledValColor : enalbedValColor);
    }
    if (statName->GetKey() != name) statName->SetKey(name);
    statValue->Set(isLacking ? "-" : Written(value));
    if (showBuffText) ShowBuff();

    if (!differeceValue) return;
    differeceValue->Set(diff);
    if (hideDiffTextOnZero) differeceValue->GetNode().SetActive(!diff.empty() && diff != "0");
}

double UIStat::NumberOf(std::string_view value) {
    double number = 0;
    std::from_chars(value.data(), value.data() + value.size(), number);
    return number;
}

std::string UIStat::Written(const std::string& value) const {
    using enum eStatType;
    constexpr eStatType percentKinds[] = {attack_speed, ability_damage, critical_rate, critical_power,
                                          ability_cooltime_reduce};
    if (std::ranges::count(percentKinds, statType)) return Utils::LocalDecimals(value) + "%";

    double number = NumberOf(value);
    std::string digits = fmt::format("{:.2f}", number);
    return Utils::LocalNumber(digits.ends_with(".00") ? fmt::format("{:.0f}", number) : digits);
}

bool UIStat::IsBuffed() const {
    const RoleEntity* hero = ORVGame::Hero();
    if (!hero) return false;

    const FXEntity& effects = *hero->_ccEntity;
    if (statType == eStatType::attack_speed) return effects._atkSpeedNesting != 0;
    return statType == eStatType::attack_damage && (effects._damagePerBuff != 0 || effects._damagePerNesting != 0);
}

void UIStat::ShowBuff() {
    bool isBuffed = IsBuffed();
    statValue->SetColor(isBuffed ? Color::Hex(0x66FF59) : valueColor);
    if (buffIcon) buffIcon->SetActive(isBuffed);
    if (SelectObj) SelectObj->SetActive(isBuffed);
}
}
