// The biweekly event: its currency, its game board, its daily rewards, its pass and its shop.
#pragma once
#include <chrono>
#include <cstdint>
#include <memory>
#include <vector>

#include "biweekly_pass_points.h"
#include "engine/base/json.h"
#include "engine/time/event.h"

namespace Orvane {

struct BiweeklyEventSpecData;

enum class eBiweeklyEventGameType { None, Billboard };
enum class eBiweeklyThemeType { Common, Stone, Firefly };  // none yet, about equipment, about mates
enum class PassPoints { Earned, Extra };                   // by play; bought or drawn

struct BiweeklyEventGameBillboardCellData {
    int _idx = 0;           // place on the board
    int _tier = 0;          // 1 normal, 2 rare, 3 grand
    int _rewardId = 0;      // in the game's table
    int _rewardSubId = -1;  // which of a random prize's variants; -1 until that is settled
    int _isRewarded = 0;

    FIELDS(_idx, _tier, _rewardId, _rewardSubId, _isRewarded)
};
struct BiweeklyEventGameBillboardData {
    static constexpr int GRAND_CELL_SIZE = 1, RARE_CELL_SIZE = 4, NORMAL_CELL_SIZE = 30;
    static constexpr const char *NoGrand = "none", *EquipmentGrand = "equipment", *MateGrand = "mate";

    void InitializeBillboard();  // an event's first board, around a grand prize that suits the hero
    void ResetBillboardData(const std::string& grandType, int grandId, bool isAccResetCount);
    void AddBoardCellToList(int idx, int tier, int rewardId);

    BiweeklyEventGameBillboardCellData* GetCell(int idx) const;
    bool SetRewardToBoardList(int idx);  // false: drawn before, or not there
    void SetSubIdToBoardList(int idx, int subId);

    bool HasGrand() const;
    int CountUndrawn() const;
    bool IsFull() const { return CountUndrawn() == 0; }
    bool CheckNeedReset() const;

    NullableText _grandType;  // "equipment", "mate" or "none"
    int _grandId = 0;
    std::vector<std::shared_ptr<BiweeklyEventGameBillboardCellData>> _boardList;

    FIELDS(_grandType, _grandId, _boardList)
};

struct BiweeklyEventdailyRewardCellData {
    int _step = 0;  // day of the event, from 1
    int _isRewarded = 0;

    FIELDS(_step, _isRewarded)
};
struct BiweeklyEventdailyRewardData {
    void InitializeRewardCellList();
    BiweeklyEventdailyRewardCellData* GetRewardCellByStep(int step) const;
    bool SetRewardToCellList(int step);  // false: claimed before, or not there
    bool IsExistRewardableCell() const;  // today's, or a missed one

    std::vector<std::shared_ptr<BiweeklyEventdailyRewardCellData>> _rewardCellList;

    FIELDS(_rewardCellList)
};

struct BiweeklyEventPassCellData {
    int _stepIdx = 0;
    int _isFreeRewarded = 0, _isPayedRewarded = 0;

    FIELDS(_stepIdx, _isFreeRewarded, _isPayedRewarded)
};
struct BiweeklyEventPassData {
    void InitializeData();
    void InitializeRewardCellList();

    // They climb the steps, and from the last one on fill the chest.
    void AddPoint(int point, PassPoints kind, int multiple = 1, eBiweeklyEventPassPointRewardType pointRewardType = {},
                  bool isShowPointUI = true);
    static bool isBoostMode();  // points count double
    bool IsPayedUser() const { return _obsucredPayed != 0; }
    void ConvertToPayedUser() { _obsucredPayed = 1; }

    BiweeklyEventPassCellData* GetRewardCellByStep(int stepIdx) const;
    bool SetRewardToCellList(bool isFree, int stepIdx);  // false: claimed before, or not there
    bool IsExistRewardableCell() const;
    void MailWhatWaits();  // of a bought pass; its currency joins what is left of it

    bool CheckChestDueDateValid() const;                   // the chest day still runs
    void InitializeChest(bool isInitializePoint = false);  // a new one begins
    void RenewChestDay();                                  // if the last one is over
    void InitializeChestDueDate();
    std::chrono::milliseconds GetChestLeftTimeToEnd() const;
    bool IsChestOpened() const;  // the last step is reached
    bool CheckEnoughChestPoint(int pointToSpend) const { return _obscuredChestPoint >= pointToSpend; }
    void SpendChestPoint(int pointToSpend) { _obscuredChestPoint -= pointToSpend; }
    void AddChestRewardCound(int countToAdd) { _chestRewardCount += countToAdd; }
    int ChestReward() const;  // currency: twice as much with the pass

    int _obscuredPoint = 0;  // on the way to the next step
    int _step = 0;
    int _obsucredPayed = 0;       // 1: the pass was bought
    int _obscuredChestPoint = 0;  // beyond the last step
    int _extraChestPoint = 0;     // bought or drawn: what they fill comes on top of a day's chests
    int _chestRewardCount = 0;    // of a day's chests, opened in this one
    NullableText _chestDueDate;   // when it ends
    int _bossKillCount = 0;       // on the way to the next point
    std::vector<std::shared_ptr<BiweeklyEventPassCellData>> _rewardList;

    FIELDS(_obscuredPoint, _step, _obsucredPayed, _obscuredChestPoint, _extraChestPoint, _chestRewardCount,
           _chestDueDate, _bossKillCount, _rewardList)
};

struct BiweeklyEventShopCellData {
    int _id = 0;
    int _buyCount = 0;  // in this shop day
    NullableText _adEndTime;

    FIELDS(_id, _buyCount, _adEndTime)
};
struct BiweeklyEventShopData {
    void InitializeShop();  // a new shop day: all is in stock again
    void InitializeShopDueDate();
    void InitializeShopItemList();
    bool CheckShopDueDateValid() const;
    std::chrono::milliseconds GetShopLeftTimeToEnd() const;

    BiweeklyEventShopCellData* GetShopCellById(int id) const;
    void AddShopCellBuyCount(int id, int countToAdd);

    void ResetItemAdTime(int id, int addTime);  // seconds from now
    std::chrono::milliseconds GetAdLeftTime(int id) const;
    bool IsAdEndTime(int id) const { return GetAdLeftTime(id).count() <= 0; }
    bool IsExistBuyableAdCell() const;

    NullableText _shopDueDate;  // when the shop day ends
    std::vector<std::shared_ptr<BiweeklyEventShopCellData>> _shopItemList;

    FIELDS(_shopDueDate, _shopItemList)
};

struct BiweeklyEventDataSet {
    static BiweeklyEventDataSet& OfPlayer();

    void InitializeData();           // after the save was loaded
    bool CheckNowOpenedEvent();      // follows the calendar; true while an event is open
    static int GetNowOpenedKeyId();  // row of the event that the calendar names; -1: none
    bool IsRunning() const { return _id >= 1 && GetNowOpenedKeyId() >= 1; }
    void ResetAndUpdateToNewSeason();
    void ResetEventData();     // what is left of the currency comes by mail, as gems
    void SetEventThemeType();  // all that is Themed follows

    // Without an event there is no row, and the spans are zero.
    const BiweeklyEventSpecData* EventSpecData() const;
    std::chrono::milliseconds GetLeftTimeToEnd() const;
    std::chrono::milliseconds GetSpendingTimeFromStart() const;
    int GetSpendingDay() const;  // whole days since the start
    int TodaysStep() const { return GetSpendingDay() + 1; }
    std::string EndOfDay() const;  // the next midnight, or the event's end if that comes first

    void AddCurrency(int addAmount);
    void SpendCurrency(int spendAmount);  // whoever spends looks at the balance first

    // As the reports write them
    std::string EventKey() const;
    std::string PassAnswer() const;

    eBiweeklyEventGameType curEventGameType = eBiweeklyEventGameType::Billboard;
    eBiweeklyThemeType _curEventThemeType = eBiweeklyThemeType::Common;

    int _id = 0;       // row of the event; 0: none seen yet, -1: the last one is over
    int _eventId = 0;  // its kind
    int _obscuredCurrency = 0;
    int64_t _accCurrencyAcquired = 0, _accCurrencySpend = 0, _accGameReset = 0;  // since it began
    std::shared_ptr<BiweeklyEventGameBillboardData> _gameBillBoard;
    std::shared_ptr<BiweeklyEventdailyRewardData> _dailyReward;
    std::shared_ptr<BiweeklyEventPassData> _eventPass;
    std::shared_ptr<BiweeklyEventShopData> _eventShop;

    bool isPlaying = false;      // a draw is being shown: nothing gives its prize away, or takes it off the screen
    Event<> OnEventStateChange;  // an event has begun or ended
    Event<> OnNeedUpdateUI;

    FIELDS(_id, _eventId, _obscuredCurrency, _accCurrencyAcquired, _accCurrencySpend, _accGameReset, _gameBillBoard,
           _dailyReward, _eventPass, _eventShop)
};
}
