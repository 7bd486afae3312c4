/*
 * Works out what a piece is and gives from its series, grade, star and level. Spec finds the table
 * row for the first three, and type, name and stats are read from it. The setters change one
 * number and recompute the stats; the paid steps go through them and only then raise
 * OnEquipmentStrengthened, so that listeners find the new stats. No step checks its bounds here.
 */
#include "equipment_item.h"

#include <fmt/core.h>

#include <algorithm>

#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/growth/growth_costs.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/enum_names.h"

namespace Orvane {
namespace {
constexpr float fastestGain = 7.84f;  // of movement, by levels
constexpr int transcendencePlaces = 5;
}

EquipmentItem::EquipmentItem(int id, int grade, int star) : level(1), star(star) {
    this->id = id;
    this->grade = grade;
    amount = 1;
    // Spec needs series, grade and star, so they are set before. The setters do not touch the key
    // again: a piece whose grade rises later keeps the one it was made with.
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
    // Grade 4 is simply the fourth row, rows[3]. Grade 6 has a row for each star, so the star
    // decides, and one without a row gives null.
    if (grade < MAX_GRADE) return grade >= 1 && grade <= std::ssize(rows) ? rows[grade - 1] : nullptr;
    auto found = std::ranges::find_if(rows, [&](auto* row) { return row->grade == MAX_GRADE && row->star == star; });
    return found == rows.end() ? nullptr : *found;
}

std::string EquipmentItem::Name() const {
    auto* row = Spec();
    return row ? ToLocalizedString(row->key) : "";
}

std::string EquipmentItem::CollectionKey() const { return fmt::format("{}_{}", id, grade); }

int EquipmentItem::MaxLevel() const {
    auto tables = SpecDataController::Instance();
    int level = tables->GetOptionValue(fmt::format("GRADE_{}_EQUIPMENT_MAX_LEVEL", grade));
    // If the options said 100 levels and 10 more a step, a piece of grade 6 with star 2 could
    // reach 120.
    return IsMaxGrade() ? level + star * tables->GetOptionValue("TRANSCENDENCE_LEVEL_UP") : level;
}

int EquipmentItem::SellPrice() const {
    constexpr int prices[] = {10'000, 30'000, 90'000, 270'000, 1'000'000};
    return grade >= 1 && grade <= 5 ? prices[grade - 1] : grade * 5000;
}

uint64_t EquipmentItem::LevelUpCost() const { return Utils::GetEquipmentLevelUpCost(level); }

uint64_t EquipmentItem::GetUsedScroll() const {
    uint64_t scrolls = 0;
    // A piece at level 4 has paid for the steps from 1, 2 and 3, one at level 1 for none.
    for (int passed = 1; passed < level; ++passed) scrolls += Utils::GetEquipmentLevelUpCost(passed);
    return scrolls;
}

// Growth

void EquipmentItem::LevelUp() {
    SetLevel(level + 1);
    PlayerDataController::Instance()->OnEquipmentStrengthened.Raise(this, EqChangeType::Level);
}

void EquipmentItem::GradeUp() {
    SetGrade(grade + 1);
    PlayerDataController::Instance()->OnEquipmentStrengthened.Raise(this, EqChangeType::Grade);
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::EquipmentUpgrade);
}

void EquipmentItem::TranscendenceUp() {
    SetTranscendence(star + 1);
    PlayerDataController::Instance()->OnEquipmentStrengthened.Raise(this, EqChangeType::Transcendence);
}

void EquipmentItem::SetLevel(int newLevel) {
    level = newLevel;
    UpdateStat();
}

void EquipmentItem::SetGrade(int newGrade) {
    grade = newGrade;
    UpdateStat();
}

void EquipmentItem::SetTranscendence(int newStar) {
    star = newStar;
    UpdateStat();
}

// Red dots

std::string EquipmentItem::KindPath(eEquipType equipType, eWeaponClass weaponClass) {
    std::string path(NameOf(equipType));
    if (equipType == eEquipType::Weapon) path += fmt::format("/{}", NameOf(weaponClass));
    // tolower is undefined for negative values, which a plain char may have, hence the unsigned
    // letter.
    std::ranges::transform(path, path.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return path;
}

std::string EquipmentItem::RedDotPath() const {
    return NotificationPath::BetterEquipment(KindPath(equipType, weaponClass), id, grade);
}

// Stats

void EquipmentItem::UpdateStat() {
    auto* row = Spec();
    if (!row) {
        // Cleared, so that no stats of a former row linger.
        equipmentStat = TranscendenceStat = Stat();
        return;
    }

    Stat base, gainPerLevel;
    auto set = [&](const std::string& statKey, float value, float up) {
        // An empty key marks a stat that the row does not use.
        if (statKey.empty()) return;
        base.SetValueByKey(statKey, value);
        gainPerLevel.SetValueByKey(statKey, up);
    };
    set(row->stat_key_1, row->stat_value_1, row->up_value_1);
    set(row->stat_key_2, row->stat_value_2, row->up_value_2);
    set(row->stat_key_3, row->stat_value_3, row->up_value_3);
    set(row->stat_key_4, row->stat_value_4, row->up_value_4);
    set(row->stat_key_5, row->stat_value_5, row->up_value_5);

    TranscendenceStat = GetTranscendenceStat();
    // Level 1 has the plain base. With a gain of 0.5 a level, level 11 adds 10 times that, so 5.
    equipmentStat = base + GetCheckLevelUpStat(gainPerLevel * (level - 1)) + TranscendenceStat;
}

Stat EquipmentItem::GetCheckLevelUpStat(Stat levelGain) {
    // The limit is on the gain of all levels together: 0.1 of movement over 100 levels would be 10
    // and becomes 7.84. Base and transcendence are added outside it.
    levelGain.move_speed = std::min(levelGain.move_speed, fastestGain);
    return levelGain;
}

Stat EquipmentItem::GetTranscendenceStat() {
    Stat sum;
    if (!IsMaxGrade()) return sum;
    // The first call at grade 6 writes empty places into the piece; later calls keep what has been
    // rolled there.
    if (!listTranscendenceStat || listTranscendenceStat->empty()) listTranscendenceStat.emplace(transcendencePlaces);

    // Values are added, not set, so two places with the same stat both count. A place whose id has
    // no row gives nothing.
    for (auto& place : *listTranscendenceStat)
        if (auto* row = SpecDataController::Instance()->GetTranscendenceSpecData(place.id))
            sum.AddValueByKey(row->stat_key, place.stat);
    return sum;
}
}
