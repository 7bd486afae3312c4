/*
 * Keeps the spring event's dates, quests, balances and totals. InitializeData takes dates and
 * quests from the tables; from then on Cur decides by the clock whether the event runs. Adding,
 * spending and reading balances all go through Cur, so outside the dates they change nothing and
 * report 0 or false.
 */
#include "season_events.h"

#include <algorithm>

#include "core/dates.h"
#include "core/timer.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"

namespace Orvane {
namespace {
constexpr int springEvent = 1;

// Quests that the tables no longer have go, new ones come; the others keep how far the player has come.
void UpdateTasks(SeasonEventData& event) {
    auto rows = SpecDataController::Instance()->GetSeasonEventTaskSpecDatas(event.id);
    std::erase_if(event.tasks, [&](auto& task) {
        return std::ranges::none_of(rows, [&](auto* row) { return row->id == task->id; });
    });
    for (auto* row : rows) {
        // The search also covers quests added in this loop, so a row id that occurs twice still
        // gives one quest.
        if (std::ranges::find(event.tasks, row->id, &SeasonEventTask::id) != event.tasks.end()) continue;
        event.tasks.push_back(std::make_shared<SeasonEventTask>());
        event.tasks.back()->id = row->id;
    }
}
}

// Fields not named here fall back to their defaults, which empties balances and totals. The quests
// are shared, not copied: whoever holds one sees its progress return to 0.
void SeasonEventData::Reset() {
    *this = {.id = id, .boardIdx = 1, .startDate = startDate, .endDate = endDate, .tasks = tasks};
    ResetTask();
}

void SeasonEventData::ResetTask() {
    for (const auto& task : tasks) task->currentValue = task->completed = 0;
}

// Both the first and the last moment belong to the event.
std::shared_ptr<SeasonEventData> SeasonEvents::Cur() const {
    DateTime now = Timer::Time();
    return spring && spring->startDate <= now && now <= spring->endDate ? spring : nullptr;
}

void SeasonEvents::InitializeData() {
    auto* row = SpecDataController::Instance()->GetSeasonEventSpecData(springEvent);
    if (!row) return;
    // An event that is already there is kept, so its balances and totals outlast a change of the
    // tables.
    if (!spring) spring = std::make_shared<SpringSeasonEventData>();
    spring->id = row->id;
    spring->startDate = Utils::ConvertStringToDateTime(row->start_date);
    spring->endDate = Utils::ConvertStringToDateTime(row->end_date);
    UpdateTasks(*spring);
}

void SeasonEvents::AddEventDice(uint32_t amount) {
    auto event = Cur();
    if (!event || event->id != springEvent) return;

    event->eventDice = Plus(event->eventDice, amount);
    event->accGetDiceCount += amount;
}

bool SeasonEvents::UseEventDice(uint32_t amount) {
    auto event = Cur();
    // The test must come before the subtraction, as the balance is unsigned: 3 dice less 5 would
    // wrap to a huge number.
    if (!event || event->eventDice < amount) return false;

    event->eventDice -= amount;
    event->accUseDiceCount += amount;
    return true;
}

void SeasonEvents::AddEventCoin(uint32_t addCoin) {
    auto event = Cur();
    if (!event || event->id != springEvent) return;

    event->eventCoin = Plus(event->eventCoin, addCoin);
    event->accGetCoinCount += addCoin;
}

bool SeasonEvents::UseEventCoin(uint32_t useCoin) {
    auto event = Cur();
    if (!event || event->eventCoin < useCoin) return false;

    event->eventCoin -= useCoin;
    event->accUseCoinCount += useCoin;
    return true;
}

void SeasonEvents::AddMileageReward() {
    // Counts the claim alone; eventMileage stays as it is.
    if (auto event = Cur()) ++event->accGetMileageRewardCount;
}

uint32_t SeasonEvents::GetDice() const {
    auto event = Cur();
    return event ? event->eventDice : 0;
}

uint32_t SeasonEvents::GetCoin() const {
    auto event = Cur();
    return event ? event->eventCoin : 0;
}

int SeasonEvents::GetMileage() const {
    auto event = Cur();
    return event ? event->eventMileage : 0;
}
}
