/*
 * Runs the countdown of a mate box and describes the box to the player. What is saved is the
 * moment at which the countdown ends, and state, remaining time and price are worked out from it
 * and the current time. Starting a box writes that moment, an advertisement moves it forward, and
 * paying sets it to now. CheckState has to be called repeatedly, as it compares the state with
 * that of the previous call to raise the event.
 */
#include "mate_box_item.h"

#include "core/dates.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/player.h"
#include "data/save/stored_values.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;

std::chrono::seconds SecondsOf(const char* option) {
    return std::chrono::seconds(SpecDataController::GetOptionValue(option));
}
}

CountDownState CountDownItem::State() const {
    if (targetDateTimeString.empty()) return CountDownState::WAIT;
    // Exactly 0 left already counts as over, which is what ImmediatePurify relies on.
    return RemainedTime() > 0ms ? CountDownState::UPDATE : CountDownState::EXPIRE;
}

DateTime CountDownItem::TargetDateTime() const { return MomentOf(targetDateTimeString); }

std::chrono::milliseconds CountDownItem::RemainedTime() const { return Timer::GetRemainedSpan(TargetDateTime()); }

std::chrono::milliseconds CountDownItem::RemainedTimeForAcclerate() const {
    return Timer::GetRemainedSpan(MomentOf(lastAccleratedTimeString));
}

void MateBoxItem::StartPurifty(int slot) {
    IsNew = true;
    slotIndex = slot;
    targetDateTimeString = Utils::ConvertDateTimeToString(Timer::Time() + PurificationTime());
}

void MateBoxItem::AccleratePurify() {
    lastAccleratedTimeString = Utils::ConvertDateTimeToString(Timer::Time() + SecondsOf("PET_BOX_ACCELERATE_INTERVAL"));
    // Counts from the stored end, not from now, so the box must have been started before.
    targetDateTimeString = Utils::ConvertDateTimeToString(TargetDateTime() - SecondsOf("PURIFICATION_ACCERERATE_SEC"));
}

void MateBoxItem::ImmediatePurify() { targetDateTimeString = Timer::TimeString(); }

uint64_t MateBoxItem::GetPrice() const {
    constexpr int64_t mostUnits = 100;
    // Whole units of five minutes, rounded down: 12 minutes cost 2 units, 4 minutes still cost 1,
    // and from 500 minutes on the price stays at 100 units.
    int64_t units = std::clamp<int64_t>(RemainedTime() / 5min, 1, mostUnits);
    return uint64_t(units * SpecDataController::GetOptionValue("PURIFICATION_IMMEDIATELY"));
}

void MateBoxItem::CheckState() {
    CountDownState before = std::exchange(last, State());
    // The first check after loading finds NONE and merely notes the state, so a box that ended
    // earlier raises nothing then.
    if (before != CountDownState::NONE && before != last) OnStateChanged.Raise();
}

const CageSpecData& MateBoxItem::CageSpec() const {
    auto* row = SpecDataController::Instance()->GetCageSpec(id);
    if (!row) throw std::out_of_range(fmt::format("the tables have no mate box {}", id));
    return *row;
}

// Whichever box the first mate comes from, he is there as soon as the one that the guide hands over.
std::chrono::seconds MateBoxItem::PurificationTime() const {
    bool hasMate = Player().GetMateDataSet().acquiredMateCount > 0;
    const CageSpecData& cage = hasMate ? CageSpec() : *SpecDataController::Instance()->GetCageSpec(TutorialId);
    return std::chrono::seconds(cage.GetTime());
}

std::string MateBoxItem::Name() const { return ToLocalizedString(fmt::format("mate_box_name_{}", id)); }

std::string MateBoxItem::Desc() const { return ToLocalizedString(fmt::format("mate_box_desc_{}", id)); }

std::string MateBoxItem::GradeRange() const {
    auto odds = SpecDataController::Instance()->GetCageProbabilitySpec(CageSpec().probability_id);
    if (odds.empty()) return "";
    if (odds.size() == 1) return Grade[odds.front()->grade];
    // Takes the first row for the lowest grade and the last for the highest, so the rows must come
    // in order of grade.
    return fmt::format("{}~{}", Grade[odds.front()->grade], Grade[odds.back()->grade]);
}

std::string MateBoxItem::TotalTime() const {
    std::chrono::seconds time = PurificationTime();
    if (time < 1min) return fmt::format("{}S", time / 1s);
    if (time < 1h) return fmt::format("{}M", time / 1min);
    // Rounds down to one unit: 90 minutes read 1H.
    return fmt::format("{}H", time / 1h);
}
}
