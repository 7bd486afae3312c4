/*
 * Runs the play record: kills, the main mission, dungeon difficulties, first times, and the
 * packages and offers that last for a time. Dates are kept as texts and parsed at each use, so an
 * unreadable one has to have a meaning everywhere. The end of the grow-up package works only
 * through CheckGrowUpPackageTime, which hands the multipliers to the player. For the card packs,
 * the date last received marks how far the mails have been paid.
 */
#include "game_play_data.h"

#include <fmt/core.h>

#include <algorithm>

#include "core/dates.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/timer.h"
#include "data/tables/spec_data_controller.h"
#include "ended_periods.h"
#include "engine/stores/data_folder.h"
#include "player_data.h"
#include "player_data_controller.h"
#include "stats/role_stat_system.h"
#include "stored_values.h"

namespace Orvane {
namespace {
constexpr size_t mostLogs = 11;
constexpr auto day = std::chrono::days(1);

using Utils::ConvertDateTimeToString, Utils::TryConvertStringToDateTime;

constexpr std::string_view growUpPackage = "grow-up package";
constexpr int lastPackage = 1;

// Empties the end that has passed, unless a package is found that only a wrong clock has ended.
void ResumeGrowUpPackage(NullableText& end) {
    // The end is emptied before anything else. The first call after it has passed hands the old
    // text to EndedPeriods; a later call finds it empty, asks for it back, and restores it only if
    // it lies ahead of the clock.
    std::array ends{std::exchange(end, {})};
    if (!ends[0].empty()) return EndedPeriods::Keep(growUpPackage, lastPackage, ToJson(ends));
    if (EndedPeriods::TakeUp(growUpPackage, lastPackage, ends) && MomentOf(ends[0]) > Timer::Time()) end = ends[0];
}
}

// Kills

std::shared_ptr<GamePlayData::KillCount> GamePlayData::GetKillCount(int id) const {
    auto found = std::ranges::find(killCountList, id, &KillCount::id);
    return found == killCountList.end() ? nullptr : *found;
}

void GamePlayData::AddKillCount(int id) {
    auto kills = GetKillCount(id);
    if (!kills) {
        kills = killCountList.emplace_back(std::make_shared<KillCount>());
        kills->id = id;
    }
    // Listeners of the single monster are called before the total is raised, so they still see the
    // old total. The shared pointer keeps the entry alive even if one of them resets the counts.
    ++kills->value;
    kills->OnUpdateKillCount.Raise();
    ++totalKillCount;
    OnUpdateTotalKillCount.Raise();
}

// Neither event is raised here, so whoever shows kills has to refresh by other means.
void GamePlayData::ResetKillCount() {
    killCountList.clear();
    totalKillCount = 0;
}

// The mission

void Mission::StartListen(std::function<int64_t()> getCurrentValue, int64_t target) {
    GetCurrentValue = std::move(getCurrentValue);
    targetValue = target;
    isValid = true;
    // The getter is called at once and must not be empty. A target already met sets the flag here
    // without OnMissionCompleted, and later updates will not raise it either, since the flag is
    // set by then.
    if (GetCurrentValue() >= targetValue) IsCompleted = true;
    OrvaneGameEventManager::SendEvent(UIEvent::UpdateMission, shared_from_this());
}

void Mission::OnUpdateCurrentValue() {
    // Nobody listens for the step that stands for the end of the chain.
    if (!GetCurrentValue || !MainController::Instance()->Initialized) return;

    // The exchange runs only once the target is met, and lets the event out a single time, however
    // often the value changes afterwards.
    if (GetCurrentValue() >= targetValue && !std::exchange(IsCompleted, true))
        PlayerDataController::Instance()->OnMissionCompleted.Raise();
    OrvaneGameEventManager::SendEvent(UIEvent::UpdateMission, shared_from_this());
}

void Mission::ProcessReward() {
    if (!isValid) return;
    // Listeners still see the mission as valid and completed, because the flags fall only after
    // them. A second call then does nothing until StartListen runs again.
    PlayerDataController::Instance()->OnMissionRewarded.Raise();
    isValid = IsCompleted = false;
}

float Mission::Progress() const {
    int64_t value = GetCurrentValue();
    // Comparing first caps the result at 1 and keeps 0 of 0 from dividing by zero. 3 of 12 gives
    // 0.25.
    return value >= targetValue ? 1 : static_cast<float>(value) / static_cast<float>(targetValue);
}

// Dungeons

GamePlayData::DungeonInfo& GamePlayData::GetDungeonInfo(SideDungeon dungeon) {
    // A missing entry is made on first request. The reference points into a vector, so a later
    // call that adds another dungeon can make it invalid.
    auto found = std::ranges::find(dungeonInfos, dungeon, &DungeonInfo::index);
    if (found != dungeonInfos.end()) return *found;

    int number = static_cast<int>(dungeon);
    // Checked before the entry is made, so that an unknown number never gets into the record.
    if (!std::ranges::count(sideDungeons, dungeon))
        throw std::out_of_range(fmt::format("there is no dungeon {}", number));

    int cleared = FileStore().GetInt(fmt::format("DungeonClearDiff{}", number));  // where older games kept it
    return dungeonInfos.emplace_back(DungeonInfo{.index = dungeon, .clearDiff = cleared, .lastEnteredDiff = cleared});
}

void GamePlayData::SetClearDiff(SideDungeon dungeon, int val) {
    auto& info = GetDungeonInfo(dungeon);
    bool hasChoice = dungeon != SideDungeon::Scroll;
    // Must compare before the new value is stored: from 4 to 5 marks something new, 5 again does
    // not. Scroll is never marked.
    if (hasChoice && info.clearDiff < val) info.isNew = true;
    info.clearDiff = val;
}

// Records of play

bool GamePlayData::UpdateMaxReachedStage(int stageLevel) {
    if (maxReachedStage >= stageLevel) return false;
    maxReachedStage = stageLevel;
    return true;
}

void GamePlayData::Log(std::string_view key) {
    // The first eleven entries stay and later ones are dropped. A repeated key takes up another
    // place, so ask CheckLog first where one entry is enough.
    if (playLogs.size() < mostLogs) playLogs.push_back({std::string(key), Timer::TimeString()});
}

bool GamePlayData::CheckLog(std::string_view key) const {
    return std::ranges::find(playLogs, key, &PlayLog::key) != playLogs.end();
}

void GamePlayData::AddEquipmentCollection(const std::string& collectionKey) {
    if (!std::ranges::count(equipmentCollections, collectionKey)) equipmentCollections.push_back(collectionKey);
}

// The package that lets gold and experience grow

DateTime GamePlayData::GrowUpPackageExpireDate() const {
    return TryConvertStringToDateTime(growUpPackageStr).value_or(DateTime());
}

bool GamePlayData::GrowUpPackageEnabled() const { return GrowUpPackageExpireDate() > Timer::Time(); }

DateTime GamePlayData::LastGrowUpPackageEnd() const {
    // Works on a copy, so looking up an ended package does not bring it back into the record.
    std::array ends{growUpPackageStr};
    if (ends[0].empty()) EndedPeriods::TakeUp(growUpPackage, lastPackage, ends);
    return MomentOf(ends[0]);
}

GrowUpEffect GamePlayData::EffectOfGrowUpPackage() {
    auto increase = [isMax = PlayerDataController::Instance()->GetPlayerData().IsHighestLevel()](auto what) {
        auto key = fmt::format("GROW_UP_PACK_{}_INCREASE_{}", what, isMax ? "MAX" : "NORMAL");
        // The option is a percentage: 50 gives a factor of 1.5.
        return 1 + static_cast<float>(SpecDataController::GetOptionValue(key)) / 100;
    };
    return {.gold = increase("GOLD"), .exp = increase("EXP"), .stageGoldPer = 100};
}

void GamePlayData::SetGrowUpPackageTime(DateTime end) {
    growUpPackageStr = ConvertDateTimeToString(end);
    CheckGrowUpPackageTime();
}

void GamePlayData::AddGrowUpPackageTime(int seconds) {
    // Counts from the present end, not from now: an end at 10:00 and 3600 seconds give 11:00. With
    // no end stored, the sum would start from the default date.
    SetGrowUpPackageTime(GrowUpPackageExpireDate() + std::chrono::seconds(seconds));
}

void GamePlayData::CheckGrowUpPackageTime() {
    // Comes first, since the stats and the factors below depend on whether an end remains. With an
    // empty text both factors return to 1.
    if (!GrowUpPackageEnabled()) ResumeGrowUpPackage(growUpPackageStr);
    if (auto main = MainController::Instance()) main->GetRoleStatSystem().OnUpdatePaidStats();

    auto& player = PlayerDataController::Instance()->GetPlayerData();
    GrowUpEffect effect = growUpPackageStr.empty() ? GrowUpEffect() : EffectOfGrowUpPackage();
    player.GoldFigure = effect.gold;
    player.ExpFigure = effect.exp;
}

// The three packs that mail card points, one mail a day

bool GamePlayData::CardDailyPackageInUse(int pack) const {
    auto purchased = TryConvertStringToDateTime(cardDailyPackDatePurchasedTimeStrings.at(pack));
    auto end = TryConvertStringToDateTime(cardDailyPackDateExpireTimeStrings.at(pack));
    auto last = TryConvertStringToDateTime(cardDailyPackDateLastReceivedTimeStrings.at(pack));
    // A pack is in use until the last mail's date reaches the end. With an end on the 4th, a last
    // date on the 3rd leaves one mail to come, and the 4th closes the pack.
    return purchased && end && (!last || *last < *end);
}

void GamePlayData::SetCardDailyPackStart(int pack, DateTime start, DateTime end) {
    cardDailyPackDatePurchasedTimeStrings.at(pack) = ConvertDateTimeToString(start);
    cardDailyPackDateExpireTimeStrings.at(pack) = ConvertDateTimeToString(end);
    // The empty text means that no mail has gone out yet, and makes the update below send the
    // first one at once.
    cardDailyPackDateLastReceivedTimeStrings.at(pack).clear();
    UpdateCardDailyPack();
}

void GamePlayData::UpdateCardDailyPack() {
    for (int pack = 0; pack < 3; ++pack) {
        auto& last = cardDailyPackDateLastReceivedTimeStrings[pack];
        auto mail = [&](DateTime countedFor) {
            last = ConvertDateTimeToString(countedFor);
            PlayerDataController::Instance()->GetPlayerData().AddDailyCardPointReward(pack);
        };
        if (!CardDailyPackageInUse(pack)) continue;
        if (last.empty()) {
            // Dated by the purchase and not by now, so the following mails fall due at the same
            // time of day. They wait for the next call.
            mail(Utils::ConvertStringToDateTime(cardDailyPackDatePurchasedTimeStrings[pack]));
            continue;
        }
        // Nobody knows which days were paid: the pack goes on from today.
        if (!TryConvertStringToDateTime(last)) last = ConvertDateTimeToString(Timer::Time());
        // Catches up day by day. With a last mail for the 1st at 10:00 and the clock on the 3rd at
        // 12:00, it mails for the 2nd and the 3rd, then stops because the 4th is still ahead.
        while (CardDailyPackageInUse(pack)) {
            DateTime next = Utils::ConvertStringToDateTime(last) + day;
            if (next > Timer::Time()) break;
            mail(next);
        }
    }
}

int GamePlayData::GetRemainedDays(int pack) const {
    auto end = TryConvertStringToDateTime(cardDailyPackDateExpireTimeStrings.at(pack));
    auto last = TryConvertStringToDateTime(cardDailyPackDateLastReceivedTimeStrings.at(pack));
    // Only whole days count: 6 days and 23 hours give 6. Before the first mail the answer is 0.
    return end && last ? static_cast<int>((*end - *last) / day) : 0;
}

// Offers that come for a while

DateTime GamePlayData::SpecialPackageHistory::InvokedDateTime() const {
    return TryConvertStringToDateTime(invokedDateTimeStr).value_or(DateTime());
}

bool GamePlayData::SpecialPackageHistory::IsExpired() const {
    // The last second still belongs to the offer: opened at 10:00:00 for 3600 seconds, it is open
    // at 11:00:00 and over at 11:00:01.
    return interacted || InvokedDateTime() + std::chrono::seconds(Available) < Timer::Time();
}

void GamePlayData::AddSpecialPackageHistory(std::shared_ptr<SpecialPackageHistory> item) {
    // The first entry for a product stays, and a second with the same id is dropped. The item must
    // not be null, as its id is read.
    if (!GetSpecialPackageHistory(item->_id)) specialPackageHistories.push_back(std::move(item));
}

std::shared_ptr<GamePlayData::SpecialPackageHistory> GamePlayData::GetSpecialPackageHistory(
    std::string_view productId) const {
    auto found = std::ranges::find(specialPackageHistories, productId, &SpecialPackageHistory::_id);
    return found == specialPackageHistories.end() ? nullptr : *found;
}
}
