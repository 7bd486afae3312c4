// The event's calendar and its currency. The rules of its four records stand in the files beside this one.
#include "biweekly_event_data_set.h"

#include "core/dates.h"
#include "core/timer.h"
#include "data/save/ended_periods.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/enum_names.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/ui/user_interface.h"

namespace Orvane {
namespace {
constexpr int NoEvent = -1;
constexpr std::string_view kind = "biweekly event";

void WearTheme(BiweeklyEventDataSet& event, eBiweeklyThemeType theme) {
    event._curEventThemeType = theme;
    UserInterface::Get().SetTheme(std::string(NameOf(theme)));
}

bool IsPassBought(const BiweeklyEventDataSet& event) { return event._eventPass && event._eventPass->IsPayedUser(); }

// Mails what waits on a bought pass, and what is left of the currency, as gems. False: that event has not begun before.
bool TurnTo(BiweeklyEventDataSet& event, int id) {
    // Who buys one gets steps with it. At the first it was only lent to an event that a wrong clock has named.
    if (IsPassBought(event) && event._eventPass->_step > 1) event._eventPass->MailWhatWaits();
    PlayerDataController::Instance()->ClaimBiweeklyEndPost();
    bool isKept = EndedPeriods::Turn(kind, event._id, id, event);
    event._id = id;
    return isKept;
}

void BeginEvent(BiweeklyEventDataSet& event, int eventId) {
    event.ResetEventData();
    event._eventId = eventId;
    event.SetEventThemeType();  // the board's prizes follow it

    event._eventPass->InitializeData();
    event._eventShop->InitializeShop();
    event._dailyReward->InitializeRewardCellList();
    event._gameBillBoard->InitializeBillboard();
}

// One that was bought while the clock ran ahead holds now, or next if this event's is bought already.
void TakePassBoughtAhead(BiweeklyEventDataSet& event) {
    if (!IsPassBought(event)) return event._eventPass->ConvertToPayedUser();
    if (!EndedPeriods::Find(kind, event._id + 1).empty()) return;

    BiweeklyEventDataSet next;
    next._eventPass = std::make_shared<BiweeklyEventPassData>();
    next._eventPass->ConvertToPayedUser();
    EndedPeriods::Keep(kind, event._id + 1, ToJson(next));
}
}

BiweeklyEventDataSet& BiweeklyEventDataSet::OfPlayer() {
    return PlayerDataController::Instance()->GetBiweeklyEventDataSet();
}

// --- The calendar

void BiweeklyEventDataSet::InitializeData() {
    LogInfo("BiweeklyEvent::initializing event...");
    CheckNowOpenedEvent();
    if (_id >= 1)
        SetEventThemeType();
    else
        WearTheme(*this, eBiweeklyThemeType::Stone);
}

int BiweeklyEventDataSet::GetNowOpenedKeyId() {
    const auto& calendar = SpecDataController::Instance()->GetBiweeklyEventSpecs();
    if (calendar.empty()) LogError("Biweekly spec data is null. Please check!");

    DateTime now = Timer::Time();
    for (const BiweeklyEventSpecData& row : calendar)
        if (now < Utils::ConvertStringToDateTime(row.event_end) &&
            Utils::ConvertStringToDateTime(row.event_start) <= now)
            return row.id;
    return NoEvent;
}

bool BiweeklyEventDataSet::CheckNowOpenedEvent() {
    auto tables = SpecDataController::Instance();
    if (auto* open = tables->GetBiweeklyEventSpecsByKeyId(GetNowOpenedKeyId())) {
        if (open->id == _id && open->event_id == _eventId) return true;
        if (_id >= 1 && EndedPeriods::IsStillOn(kind, _id, open->id)) return true;

        ResetAndUpdateToNewSeason();
        OnEventStateChange.Raise();
        return true;
    }

    // A machine that has lost its clock is before all events: then the player's own is not over.
    bool isOver = GetLeftTimeToEnd().count() <= 0;
    if (_id >= 1 && isOver && !tables->GetBiweeklyEventSpecs().empty()) {
        TurnTo(*this, NoEvent);
        ResetEventData();
        OnEventStateChange.Raise();
    }
    return false;
}

void BiweeklyEventDataSet::ResetAndUpdateToNewSeason() {
    LogInfo("BiweeklyEvent::Reset and update to new event start...");
    int before = _id;
    bool wasBought = IsPassBought(*this), isKept = TurnTo(*this, GetNowOpenedKeyId());
    auto* row = EventSpecData();
    if (!row) return;

    bool isBought = isKept && IsPassBought(*this);
    if (isKept && _eventId == row->event_id)
        SetEventThemeType();
    else
        BeginEvent(*this, row->event_id);

    if (isBought) _eventPass->ConvertToPayedUser();
    if (wasBought && _id < before) TakePassBoughtAhead(*this);
    LogInfo("BiweeklyEvent::Reset and update done.");
}

void BiweeklyEventDataSet::ResetEventData() {
    LogInfo("BiweeklyEvent::reseting event...");
    _obscuredCurrency = 0;
    _accCurrencyAcquired = _accCurrencySpend = _accGameReset = 0;

    _gameBillBoard = std::make_shared<BiweeklyEventGameBillboardData>();
    _gameBillBoard->_grandType = BiweeklyEventGameBillboardData::NoGrand;
    _eventPass = std::make_shared<BiweeklyEventPassData>();
    _eventShop = std::make_shared<BiweeklyEventShopData>();
    _eventShop->_shopDueDate = "";
    _dailyReward = std::make_shared<BiweeklyEventdailyRewardData>();
}

void BiweeklyEventDataSet::SetEventThemeType() {
    using enum eBiweeklyThemeType;
    if (_eventId != int(Stone) && _eventId != int(Firefly))
        LogError("There's unexpected eBiweeklyEventGameType in SetEventThemeType() from cycle event. please check!");
    WearTheme(*this, _eventId == int(Firefly) ? Firefly : Stone);
}

// --- Its times

const BiweeklyEventSpecData* BiweeklyEventDataSet::EventSpecData() const {
    return SpecDataController::Instance()->GetBiweeklyEventSpecsByKeyId(_id);
}

std::chrono::milliseconds BiweeklyEventDataSet::GetLeftTimeToEnd() const {
    auto* row = EventSpecData();
    if (!row) return {};
    return Utils::ConvertStringToDateTime(row->event_end) - Timer::Time();
}

std::chrono::milliseconds BiweeklyEventDataSet::GetSpendingTimeFromStart() const {
    auto* row = EventSpecData();
    if (!row) return {};
    return Timer::Time() - Utils::ConvertStringToDateTime(row->event_start);
}

int BiweeklyEventDataSet::GetSpendingDay() const { return int(GetSpendingTimeFromStart() / std::chrono::days(1)); }

std::string BiweeklyEventDataSet::EndOfDay() const {
    DateTime end(std::chrono::floor<std::chrono::days>(Timer::Time()) + std::chrono::days(1));
    if (auto* row = EventSpecData()) end = std::min(end, Utils::ConvertStringToDateTime(row->event_end));
    return Utils::ConvertDateTimeToString(end);
}

// --- The currency

void BiweeklyEventDataSet::AddCurrency(int addAmount) {
    if (!Utils::IsBiweeklyEventStageConditionOpen()) return;

    _obscuredCurrency = Plus(_obscuredCurrency, addAmount);
    _accCurrencyAcquired += addAmount;
    OnNeedUpdateUI.Raise();
}

void BiweeklyEventDataSet::SpendCurrency(int spendAmount) {
    if (!Utils::IsBiweeklyEventStageConditionOpen()) return;

    _obscuredCurrency -= spendAmount;
    _accCurrencySpend += spendAmount;
    OnNeedUpdateUI.Raise();
}

// --- For the reports

std::string BiweeklyEventDataSet::EventKey() const { return fmt::format("event_{}", _id); }

std::string BiweeklyEventDataSet::PassAnswer() const { return IsPassBought(*this) ? "YES" : "NO"; }
}
