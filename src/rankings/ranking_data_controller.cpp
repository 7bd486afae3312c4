#include "ranking_data_controller.h"

#include "backend/commands.h"
#include "core/timer.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/player_data_controller.h"
#include "inbox/post_handler.h"

namespace Orvane {
COMPONENT(RankingDataController)

void RankingDataController::OnStarted() {
    Hear(PlayerDataController::Instance()->OnBestStageFought, [this](uint64_t stage) { PostScore(stage); });
}

void RankingDataController::GetRankingData(Component& asker, Listener listener) {
    if (!isWaiting && !IsNeedToUpdate()) return listener(*_rankingData);

    std::erase_if(_onComplete, [&](const auto& waiting) { return waiting.first.Get() == &asker; });
    _onComplete.emplace_back(asker, std::move(listener));
    if (!isWaiting) Fetch();
}

Task<> RankingDataController::Fetch() {
    constexpr int soonestRefresh = 10, latestRefresh = 100'000;

    isWaiting = true;
    auto answer = co_await AnswerTo<ResPacketRanking>(NetRequestRanking::Request);
    isWaiting = false;
    if (!answer || !answer->data || !answer->data->myRanking) co_return OnFailed.Raise();

    const RankingDataContainer& data = *answer->data;
    bool hasDayEnded = _rankingData && _rankingData->day != data.day;
    if (hasDayEnded) PostHandler::Instance()->UpdatePosts();  // its gems are in the mail

    DateTime now = Timer::Time();
    _finishTime = now + std::chrono::seconds(data.remainDayRewardTime);
    _refreshTime = now + std::chrono::seconds(std::clamp(data.remainRefreshTime, soonestRefresh, latestRefresh));
    _rankingData = data;
    SetRankingType(data.rankType);

    for (auto& [asker, listener] : std::exchange(_onComplete, {}))
        if (asker) listener(data);
}

void RankingDataController::SetRankingType(std::string_view text) {
    _currentRankingType = ValueOf<Enum_RankingType>(text).value_or(Enum_RankingType::None);
}

bool RankingDataController::IsNeedToUpdate() const { return !_rankingData || GetRemainTimeToRefresh() <= 0; }

double RankingDataController::GetRemainTimeToRefresh() const {
    return std::min(Timer::GetRemained(_refreshTime), Timer::GetRemained(_finishTime));
}

// For the global ranking the server reads the uploaded saves.
void RankingDataController::PostScore(uint64_t stage) const {
    if (stage < DEF_RankingStartStage || IsMatch(Enum_RankingType::global)) return;

    auto player = PlayerDataController::Instance();
    auto weapon = player->Weapon1() ? player->Weapon1() : player->Weapon2();
    int weaponClass = int(weapon ? weapon->weaponClass : eWeaponClass::Greatsword);
    const auto& worn = player->GetSkinDataSet().GetEqSkinIdxList(weaponClass);
    NetPostRankingScore::Request(stage, weaponClass, {worn.begin(), worn.end()});
}
}
