#include "set_buff_row.h"

#include "core/texts.h"
#include "data/tables/equipment_rows.h"
#include "equipment/transcendence.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(SetBuffRow)

namespace {
std::string BonusText(const EquipmentBuffSpecData& step) {
    constexpr std::string_view fractions[] = {"hp_per", "hp_recover_rate_per", "defense_per"};
    constexpr std::string_view percentages[] = {"critical_power", "critical_rate", "ability_cooltime_reduce",
                                                "ability_damage", "attack_damage_per"};
    bool isFraction = std::ranges::count(fractions, step.buff_type);
    bool isShare = isFraction || std::ranges::count(percentages, step.buff_type);

    return "+" + Utils::GetThousandCommaText(step.buff_value * (isFraction ? 100.f : 1.f)) + (isShare ? "%" : "");
}
}

void SetBuffRow::Show(const EquipmentBuffSpecData& step, bool isLit) {
    _grade->SetPicture(GameResourceController::GetGradeIcon(step.grade));
    _icon->SetPicture("stats/" + step.buff_type);
    _name->SetKey(Transcendence::StatNameKey(step.buff_type));
    _value->Set(BonusText(step));

    _grade->grey = !isLit;
    _icon->grey = !isLit;
    for (auto& text : {_name, _value}) text->SetColor(textColors.at(isLit ? 0 : 1));
}
}
