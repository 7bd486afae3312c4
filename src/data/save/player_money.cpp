#include <algorithm>

#include "engine/base/numbers.h"
#include "player_data_controller.h"

namespace Orvane {
namespace {
// What a currency does beyond changing its balance.
struct Account {
    CurrencyType type;
    uint64_t Currency::* balance;
    std::optional<StuffType> gainReport = {}, useReport = {};
    uint64_t GamePlayData::* gained = nullptr;
    uint64_t GamePlayData::* used = nullptr;
    bool isPrecious = false;  // the server has to know soon when it is spent
};

const Account accounts[] = {
    {CurrencyType::GOLD, &Currency::_goldObscuredULong},
    {CurrencyType::GEM, &Currency::_gemObscuredULong, StuffType::Gem, StuffType::Gem, &GamePlayData::accumulativeGem,
     &GamePlayData::accumulativeUsedGem, true},
    {CurrencyType::REINFORCE_STONE, &Currency::_reinforceStoneObscuredULong, StuffType::RelicStone,
     StuffType::RelicStone},
    {CurrencyType::EQUIPMENT_STONE, &Currency::_equipmentStoneObscuredULong, StuffType::EqScroll, StuffType::EqScroll},
    {CurrencyType::ABILITY_STONE, &Currency::_abilityStoneObscuredULong, StuffType::AbilityPoint,
     StuffType::AbilityPoint},
    {CurrencyType::CARD_POINT_1,
     &Currency::_cardPoint1ObscuredULong,
     {},
     StuffType::CardPoint1,
     &GamePlayData::accumulativeCardPoint1,
     &GamePlayData::accumulativeUsedCardPoint1,
     true},
    {CurrencyType::CARD_POINT_2,
     &Currency::_cardPoint2ObscuredULong,
     {},
     StuffType::CardPoint2,
     &GamePlayData::accumulativeCardPoint2,
     &GamePlayData::accumulativeUsedCardPoint2,
     true},
    {CurrencyType::CARD_POINT_3,
     &Currency::_cardPoint3ObscuredULong,
     {},
     StuffType::CardPoint3,
     &GamePlayData::accumulativeCardPoint3,
     &GamePlayData::accumulativeUsedCardPoint3,
     true},
    {CurrencyType::TRANSCENDENCE_DICE,
     &Currency::_transcendenceDice,
     {},
     {},
     &GamePlayData::accumulativeTranscendenceDice,
     &GamePlayData::accumulativeUsedTranscendenceDice},
};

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
    if (account->gainReport) OnItemChange.Raise({*account->gainReport, true, amount, before, after, where});
    balance = after;
    if (account->gained) {
        uint64_t& total = GetGamePlayData().*account->gained;
        total = Plus(total, amount);
    }
    TellCurrency(currencyType);
    if (currencyType == CurrencyType::GEM) {
        AppendSave();
        OnServerSaveWanted.Raise(1, 1);
    }
    saveCalled = true;
    return true;
}

bool PlayerDataController::AddGem(uint64_t amount, const std::string& where, const std::string& category) {
    if (where != "cheat") OnGetJewel.Raise({amount, where, "", category});
    return AddCurrency(CurrencyType::GEM, amount, where);
}

bool PlayerDataController::SubCurrency(CurrencyType currencyType, uint64_t amount, const std::string& where,
                                       const std::string& detail, const std::string& category) {
    auto* account = AccountOf(currencyType);
    if (!account || !CurrencyIsEnough(currencyType, amount)) return false;
    uint64_t& balance = _playerData->currency.*account->balance;
    uint64_t before = balance, after = before - amount;
    if (currencyType == CurrencyType::GEM) OnUseJewel.Raise({amount, where, detail, category});
    if (account->useReport) OnItemChange.Raise({*account->useReport, false, amount, before, after, where + detail});
    balance = after;
    if (account->used) {
        uint64_t& total = GetGamePlayData().*account->used;
        total = Plus(total, amount);
    }
    if (account->isPrecious) OnServerSaveWanted.Raise(5, 5);
    TellCurrency(currencyType);
    saveCalled = true;
    if (currencyType == CurrencyType::GEM)
        life.Start([&] { return CreditSpentGems(ToWhole<int>(static_cast<double>(amount))); });
    return true;
}

// Spent gems count for the season's pass, but not before the player has seen what was bought.
Routine PlayerDataController::CreditSpentGems(int amount) {
    co_await Seconds(0.35);
    co_await Until([this] { return !isRewardShown(); });
    OnGemsCredited.Raise(amount);
}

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

bool PlayerDataController::CurrencyIsEnough(CurrencyType currencyType, uint64_t amount) const {
    auto* account = AccountOf(currencyType);
    return account && _playerData->currency.*account->balance >= amount;
}

uint64_t PlayerDataController::GetCurrency(CurrencyType type) const {
    if (auto* account = AccountOf(type)) return _playerData->currency.*account->balance;
    throw std::invalid_argument("UNDEFINED CURRENCY TYPE");
}
}
