#include "equipment_item.h"

#include <fmt/core.h>

#include <algorithm>

#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
constexpr float fastestGain = 7.84f;  // of movement, by levels
constexpr int transcendencePlaces = 5;
}

EquipmentItem::EquipmentItem(int id, int grade, int star) : level(1), star(star) {
    this->id = id;
    this->grade = grade;
    amount = 1;
    if (auto* row = Spec()) key = row->key;
    TakeKind();
    UpdateStat();
}

void EquipmentItem::TakeKind() {
    auto* row = Spec();
    equipType = row ? static_cast<eEquipType>(row->eq_type) : eEquipType::None;
    weaponClass = row ? static_cast<eWeaponClass>(row->eq_class) : eWeaponClass::None;
}

// A series has a row for each grade up to 5, in their order, and then one for each star.
const EquipmentSpecData* EquipmentItem::Spec() const {
    auto rows = SpecDataController::Instance()->EquipmentSpecDataDictionary(id);
    if (grade < MAX_GRADE) return grade >= 1 && grade <= std::ssize(rows) ? rows[grade - 1] : nullptr;
    auto found = std::ranges::find_if(rows, [&](auto* row) { return row->grade == MAX_GRADE && row->star == star; });
    return found == rows.end() ? nullptr : *found;
}

std::string EquipmentItem::CollectionKey() const { return fmt::format("{}_{}", id, grade); }

int EquipmentItem::MaxLevel() const {
    auto tables = SpecDataController::Instance();
    int level = tables->GetOptionValue(fmt::format("GRADE_{}_EQUIPMENT_MAX_LEVEL", grade));
    return IsMaxGrade() ? level + star * tables->GetOptionValue("TRANSCENDENCE_LEVEL_UP") : level;
}

int EquipmentItem::SellPrice() const {
    constexpr int prices[] = {10'000, 30'000, 90'000, 270'000, 1'000'000};
    return grade >= 1 && grade <= 5 ? prices[grade - 1] : grade * 5000;
}

void EquipmentItem::UpdateStat() {
    Stat base, gain;
    if (auto* row = Spec()) {
        auto set = [&](const std::string& key, float value, float up) {
            if (key.empty()) return;
            base.SetValueByKey(key, value);
            gain.SetValueByKey(key, up);
        };
        set(row->stat_key_1, row->stat_value_1, row->up_value_1);
        set(row->stat_key_2, row->stat_value_2, row->up_value_2);
        set(row->stat_key_3, row->stat_value_3, row->up_value_3);
        set(row->stat_key_4, row->stat_value_4, row->up_value_4);
        set(row->stat_key_5, row->stat_value_5, row->up_value_5);
    }
    gain = gain * (level - 1);
    gain.move_speed = std::min(gain.move_speed, fastestGain);
    TranscendenceStat = SumTranscendence();
    equipmentStat = base + gain + TranscendenceStat;
}

Stat EquipmentItem::SumTranscendence() {
    Stat sum;
    if (!IsMaxGrade()) return sum;
    if (listTranscendenceStat.empty()) listTranscendenceStat.resize(transcendencePlaces);
    for (auto& place : listTranscendenceStat)
        if (auto* row = SpecDataController::Instance()->GetTranscendenceSpecData(place.id))
            sum.AddValueByKey(row->stat_key, place.stat);
    return sum;
}
}
