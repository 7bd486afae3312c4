/*
 * Changes and reads the player's balances, driven by one table that says for each currency where
 * its balance lies and what else a change has to do. AddCurrency and SubCurrency look up the row,
 * report the change, write the balance and the lifetime total, and then tell listeners through
 * TellCurrency. SetCurrency takes a shorter way without reports or totals. The balances live in
 * _playerData, so a save must have been made or loaded before they are used. A currency without a
 * row is refused, and GetCurrency throws for it.
 */
#include <algorithm>

#include "engine/base/numbers.h"
#include "player_data.h"
#include "player_data_controller.h"
#include "shop/season_points.h"

namespace Orvane {
using namespace std::chrono_literals;

namespace {
// What a currency does beyond changing its balance.
struct Account {
    CurrencyType type;
    uint64_t Currency::* balance;
    // Empty means that a change in that direction raises no OnItemChange.
    std::optional<StuffType> gainReport = {}, useReport = {};
    // Totals over the life of the save, which only grow: spending adds to `used` and leaves
    // `gained` alone. Null means that no total is kept.
    uint64_t GamePlayData::* gained = nullptr;
    uint64_t GamePlayData::* used = nullptr;
    bool isPrecious = false;  // the server has to know soon when it is spent
};

// A field that a row leaves out keeps its default. So gold changes only its balance, and card
// points are reported when spent but not when gained.
const Account accounts[] = {
    {.type = CurrencyType::GOLD, .balance = &Currency::_goldObscuredULong},
    {.type = CurrencyType::GEM,
     .balance = &Currency::_gemObscuredULong,
     .gainReport = StuffType::Gem,
     .useReport = StuffType::Gem,
     .gained = &GamePlayData::accumulativeGem,
     .used = &GamePlayData::accumulativeUsedGem,
     .isPrecious = true},
    {.type = CurrencyType::REINFORCE_STONE,
     .balance = &Currency::_reinforceStoneObscuredULong,
     .gainReport = StuffType::RelicStone,
     .useReport = StuffType::RelicStone},
    {.type = CurrencyType::EQUIPMENT_STONE,
     .balance = &Currency::_equipmentStoneObscuredULong,
     .gainReport = StuffType::EqScroll,
     .useReport = StuffType::EqScroll},
    {.type = CurrencyType::ABILITY_STONE,
     .balance = &Currency::_abilityStoneObscuredULong,
     .gainReport = StuffType::AbilityPoint,
     .useReport = StuffType::AbilityPoint},
    {.type = CurrencyType::CARD_POINT_1,
     .balance = &Currency::_cardPoint1ObscuredULong,
     .useReport = StuffType::CardPoint1,
     .gained = &GamePlayData::accumulativeCardPoint1,
     .used = &GamePlayData::accumulativeUsedCardPoint1,
     .isPrecious = true},
    {.type = CurrencyType::CARD_POINT_2,
     .balance = &Currency::_cardPoint2ObscuredULong,
     .useReport = StuffType::CardPoint2,
     .gained = &GamePlayData::accumulativeCardPoint2,
     .used = &GamePlayData::accumulativeUsedCardPoint2,
     .isPrecious = true},
    {.type = CurrencyType::CARD_POINT_3,
     .balance = &Currency::_cardPoint3ObscuredULong,
     .useReport = StuffType::CardPoint3,
     .gained = &GamePlayData::accumulativeCardPoint3,
     .used = &GamePlayData::accumulativeUsedCardPoint3,
     .isPrecious = true},
    {.type = CurrencyType::TRANSCENDENCE_DICE,
     .balance = &Currency::_transcendenceDice,
     .gained = &GamePlayData::accumulativeTranscendenceDice,
     .used = &GamePlayData::accumulativeUsedTranscendenceDice},
};

// Null for a type that has no row, so callers test the result before they follow its member
// pointers.
const Account* AccountOf(CurrencyType type) {
    auto* found = std::ranges::find(accounts, type, &Account::type);
    return found == std::end(accounts) ? nullptr : found;
}
}

bool PlayerDataController::AddCurrency(CurrencyType currencyType, uint64_t amount, const std::string& where) {
    auto* account = AccountOf(currencyType);
    if (!account) return false;
    uint64_t& balance = _playerData->currency.*account->balance;
    uint64_t before = balance, after = Plus(before, amount);
    // Raised before the balance is written: a listener that asks GetCurrency here still gets the
    // old amount, and should use `before` and `after` from the event.
    if (account->gainReport)
        OnItemChange.Raise({.item = *account->gainReport,
                            .isGain = true,
                            .amount = amount,
                            .before = before,
                            .after = after,
                            .where = where});
    balance = after;
    if (account->gained) {
        uint64_t& total = GetGamePlayData().*account->gained;
        total = Plus(total, amount);
    }
    // Comes after balance and total are both written, so that listeners read the new values.
    TellCurrency(currencyType);
    if (currencyType == CurrencyType::GEM) {
        AppendSave();
        OnServerSaveWanted.Raise({.minimumInterval = 1s, .delay = 1s});
    }
    saveCalled = true;
    return true;
}

bool PlayerDataController::AddGem(uint64_t amount, const std::string& where, const std::string& category) {
    // Gems from "cheat" raise no OnGetJewel, but AddCurrency still reports them as an item change
    // under that name.
    if (where != "cheat") OnGetJewel.Raise({.amount = amount, .where = where, .category = category});
    return AddCurrency(CurrencyType::GEM, amount, where);
}

bool PlayerDataController::SubCurrency(CurrencyType currencyType, uint64_t amount, const std::string& where,
                                       const std::string& detail, const std::string& category) {
    auto* account = AccountOf(currencyType);
    // This test also keeps the subtraction below from wrapping around. With a balance of 100,
    // spending 100 leaves 0, while spending 101 gives false and changes nothing.
    if (!account || !CurrencyIsEnough(currencyType, amount)) return false;
    uint64_t& balance = _playerData->currency.*account->balance;
    uint64_t before = balance, after = before - amount;
    if (currencyType == CurrencyType::GEM) OnUseJewel.Raise({amount, where, detail, category});
    if (account->useReport)
        OnItemChange.Raise({.item = *account->useReport,
                            .isGain = false,
                            .amount = amount,
                            .before = before,
                            .after = after,
                            .where = where + detail});
    balance = after;
    if (account->used) {
        uint64_t& total = GetGamePlayData().*account->used;
        total = Plus(total, amount);
    }
    if (account->isPrecious) OnServerSaveWanted.Raise({.minimumInterval = 5s, .delay = 5s});
    TellCurrency(currencyType);
    saveCalled = true;
    if (currencyType == CurrencyType::GEM)
        life.Start([&] { return CreditSpentGems(ToWhole<int>(static_cast<double>(amount))); });
    return true;
}

// Spent gems count for the season's pass, but not in the middle of what they pay for.
Routine PlayerDataController::CreditSpentGems(int amount) {
    // Waits a frame, so that whoever called SubCurrency can finish the purchase before the season
    // points arrive.
    co_await NextFrame{};
    Utils::AddSeasonPoint(eSeasonTaskType::Gem, amount);
    // The points come later than the spending, so they ask for a save of their own.
    AppendSave();
}

// Overwrites the balance without reports or lifetime totals. It does not set saveCalled either, so
// a caller who needs the value written soon asks for the save.
bool PlayerDataController::SetCurrency(CurrencyType currencyType, uint64_t amount) {
    auto* account = AccountOf(currencyType);
    if (!account) return false;
    _playerData->currency.*account->balance = amount;
    TellCurrency(currencyType);
    return true;
}

void PlayerDataController::TellCurrency(CurrencyType type) {
    if (type == CurrencyType::GOLD) OnUpdateGold.Raise();
    OnUpdateCurrency.Raise(type);
}

// False for a currency without a row, even when the amount is 0.
bool PlayerDataController::CurrencyIsEnough(CurrencyType currencyType, uint64_t amount) const {
    auto* account = AccountOf(currencyType);
    return account && _playerData->currency.*account->balance >= amount;
}

// Throws for a currency without a row, since 0 would look like an empty balance.
uint64_t PlayerDataController::GetCurrency(CurrencyType type) const {
    if (auto* account = AccountOf(type)) return _playerData->currency.*account->balance;
    throw std::invalid_argument("UNDEFINED CURRENCY TYPE");
}
}
