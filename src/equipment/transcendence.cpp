/*
 * Rolls the extra stats of an equipment piece and tells what a roll would cost and touch.
 * ChangeStat has CreateStatData draw a stat, a grade and a value for each open, unlocked line, and
 * takes the dice once all draws have worked. Price, warning and roll share WouldRoll and
 * CountOpenLines, so they agree on which lines are meant. Weights, costs and ranges come from the
 * tables and options.
 */
#include "transcendence.h"

#include <cmath>
#include <numeric>

#include "core/chance.h"
#include "core/decimals.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/enum_names.h"
#include "engine/base/numbers.h"

namespace Orvane::Transcendence {
namespace {
using enum eStatType;

// The enumerator's name is the key by which CreateStatData finds the table rows, so it has to
// match the stat key there. A drawn place is an index into this array.
constexpr Kind kinds[] = {{attack_damage, "TRANSCENDENCE_RATE_ATTACK_DAMAGE"},
                          {attack_damage_per, "TRANSCENDENCE_RATE_ATTACK_DAMAGE_PER"},
                          {critical_power, "TRANSCENDENCE_RATE_CRITICAL_POWER"},
                          {critical_rate, "TRANSCENDENCE_RATE_CRITICAL_RATE"},
                          {hp, "TRANSCENDENCE_RATE_HP"},
                          {hp_per, "TRANSCENDENCE_RATE_HP_PER"},
                          {hp_recover_rate, "TRANSCENDENCE_RATE_HP_RECOVERY"},
                          {hp_recover_rate_per, "TRANSCENDENCE_RATE_HP_RECOVERY_PER"},
                          {defense, "TRANSCENDENCE_RATE_DEFENSE"},
                          {defense_per, "TRANSCENDENCE_RATE_DEFENSE_PER"},
                          {stage_gold_add_per, "TRANSCENDENCE_RATE_STAGE_GOLD_ADD_PER"},
                          {ability_level_price_per, "TRANSCENDENCE_RATE_ABILITY_LEVEL_PRICE_PER"},
                          {attack_speed, "TRANSCENDENCE_RATE_ATTACK_SPEED"},
                          {ability_damage, "TRANSCENDENCE_RATE_ABILITY_DAMAGE"},
                          {move_speed, "TRANSCENDENCE_RATE_MOVE_SPEED"},
                          {ability_cooltime_reduce, "TRANSCENDENCE_RATE_ABILITY_COOLTIME_REDUCE"}};

// Parts of 1, multiplied by 100 for display. StatNameKey cuts four characters off these keys, so
// each entry has to end in _per.
constexpr std::string_view fractions[] = {"hp_per", "hp_recover_rate_per", "defense_per", "attack_damage_per"};
// Already in per cent, so just the sign is added. A key in neither list is written as a plain
// number.
constexpr std::string_view percentages[] = {"critical_power",          "critical_rate",      "ability_damage",
                                            "ability_level_price_per", "stage_gold_add_per", "attack_speed",
                                            "ability_cooltime_reduce"};

// A piece with five entries and star 2 has three open lines, and one without a list has none. The
// size caps the count, which keeps at() in range for the lines below it.
int CountOpenLines(const EquipmentItem& piece) {
    return piece.listTranscendenceStat ? std::min(int(piece.listTranscendenceStat->size()), piece.star + 1) : 0;
}

// The place that a draw falls on; none when all weights are 0.
std::optional<int> Draw(std::span<const int> weights) {
    // With weights 5, 0, 3 a lot of 6 loses 5 at place 0 and nothing at place 1, and the remaining
    // 1 falls on place 2. A weight of 0 can't be hit, as the lot doesn't go below 0.
    int lot = GameLoop::Get().random.Range(0, std::accumulate(weights.begin(), weights.end(), 0));
    for (int place = 0; place < std::ssize(weights); ++place) {
        if (lot < weights[place]) return place;
        lot -= weights[place];
    }
    return std::nullopt;
}

float DrawValue(const TranscendenceSpecData& row) {
    Random& random = GameLoop::Get().random;
    // Units below 1 are drawn as a float and rounded to a step. Otherwise whole numbers are drawn,
    // and the + 1 lets max_stat itself come up: 3 to 5 asks for Range(3, 6).
    if (row.min_unit < 1) return RoundToUnit(random.Range(row.min_stat, row.max_stat), row.min_unit);
    return float(random.Range(ToWhole<int>(row.min_stat), ToWhole<int>(row.max_stat) + 1));
}

std::optional<TranscendenceStatData> CreateStatData(int star) {
    std::array<int, std::size(kinds)> weights;
    std::ranges::transform(kinds, weights.begin(), &Kind::Weight);
    auto kind = Draw(weights);
    auto gradePlace = Draw(GetGradeWeights(star));
    // A draw is empty when its weights are all 0, which is also what GetGradeWeights gives for a
    // star without a row.
    if (!kind || !gradePlace) return std::nullopt;

    // Places count from 0 and grades from 1, so place 2 looks for grade 3. The first row of that
    // grade is taken.
    for (auto* row : SpecDataController::Instance()->GetTranscendenceSpecDataListForKey(NameOf(kinds[*kind].stat)))
        if (row->grade == *gradePlace + 1) return TranscendenceStatData{.id = row->id, .stat = DrawValue(*row)};
    return std::nullopt;
}
}

int Kind::Weight() const { return SpecDataController::GetOptionValue(option); }

std::span<const Kind> Kinds() { return kinds; }

GradeWeights GetGradeWeights(int star) {
    auto* row = SpecDataController::Instance()->GetTranscendenceRateSpecData(star);
    if (!row) return {};
    return {row->grade_1, row->grade_2, row->grade_3, row->grade_4, row->grade_5, row->grade_6};
}

eTranscendenceStatType GetTranscendenceState(const EquipmentItem& piece, int line) {
    using enum eTranscendenceStatType;
    if (line >= CountOpenLines(piece)) return OFF;
    // An id below 1 marks an open line that holds no stat yet.
    return piece.listTranscendenceStat->at(line).id < 1 ? STANDBY : OPEN;
}

bool WouldRoll(const EquipmentItem& piece, int line) {
    return line < CountOpenLines(piece) && !piece.listTranscendenceStat->at(line).isLock;
}

int GetCost(const EquipmentItem& piece) {
    // Each open but locked line adds the fee: two of them cost the base and twice the fee. Shut
    // lines add nothing.
    int cost = SpecDataController::GetOptionValue("TRANSCENDENCE_CHANGE_DICE_COST");
    for (int line = 0; line < CountOpenLines(piece); ++line)
        if (!WouldRoll(piece, line)) cost += SpecDataController::GetOptionValue("TRANSCENDENCE_LOCK_ADD_DICE_COST");
    return cost;
}

bool IsStatCaution(const EquipmentItem& piece) {
    GradeWeights weights = GetGradeWeights(piece.star);
    // Goes down to the best grade that this star can give: weights 600, 300, 100, 0, 0, 0 end at
    // 3.
    int topGrade = GradedItem::MAX_GRADE;
    while (topGrade > 0 && weights[topGrade - 1] <= 0) --topGrade;

    for (int line = 0; line < CountOpenLines(piece); ++line) {
        auto* row = SpecDataController::Instance()->GetTranscendenceSpecData(piece.listTranscendenceStat->at(line).id);
        if (row && row->grade == topGrade && WouldRoll(piece, line)) return true;
    }
    return false;
}

Outcome ChangeStat(EquipmentItem& piece) {
    auto lines = piece.listTranscendenceStat;
    int rolled = 0;
    for (int line = 0; line < CountOpenLines(piece); ++line) {
        if (!WouldRoll(piece, line)) continue;

        auto stat = CreateStatData(piece.star);
        // One failed draw ends the whole roll before any dice are taken.
        if (!stat) {
            LogError("SpecData is Null: the tables give no transcendence stat for a piece of star {}", piece.star);
            return Outcome::NoSuchStat;
        }
        lines->at(line) = *stat;
        ++rolled;
    }
    if (rolled == 0) return Outcome::AllLocked;

    auto player = PlayerDataController::Instance();
    if (!player->SubTranscendenceDice(GetCost(piece), "", "")) return Outcome::TooFewDice;

    piece.listTranscendenceStat = std::move(lines);
    piece.UpdateStat();
    player->GetEquipmentInventory().UpdateEquipments();
    return Outcome::Rolled;
}

// By way of its decimal digits, so that 23 steps of 0.1 are 2.3 and nothing behind it.
float RoundToUnit(float value, float unit) {
    if (unit <= 0) return value;

    constexpr double digits = 1e7;
    // The float 0.1 is slightly off, and rounding to seven decimals as a double brings it back.
    // With a unit of 0.5, a value of 1.25 is 2.5 steps, which goes to the even 2 and gives 1.
    double decimalUnit = std::round(unit * digits) / digits;
    return float(std::nearbyint(value / unit) * decimalUnit);
}

std::string StatText(std::string_view statKey, float value) {
    auto written = [](float number) { return Utils::LocalDecimals(fmt::format("{:g}", number)); };
    if (std::ranges::count(fractions, statKey)) return written(value * 100) + "%";
    if (std::ranges::count(percentages, statKey)) return written(value) + "%";

    constexpr float firstWithComma = 1'000;
    // {:g} keeps six digits and would write 1234567 as 1.23457e+06, so large values go the other
    // way.
    return value < firstWithComma ? written(value) : Utils::GetThousandCommaText(value);
}

std::string StatNameKey(std::string_view statKey) {
    constexpr std::string_view suffix = "_per";
    // attack_damage_per becomes attack_damage, while stage_gold_add_per is not in fractions and
    // keeps its ending.
    if (std::ranges::count(fractions, statKey)) statKey.remove_suffix(suffix.size());
    return std::string(statKey);
}
}
