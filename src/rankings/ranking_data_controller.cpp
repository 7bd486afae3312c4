/*
 * Fetches the ranking from the server, keeps the last good answer and hands it to whoever asks.
 * GetRankingData answers from the kept list while it is fresh; otherwise it queues the listener
 * and lets one Fetch serve the whole queue. Fetch stores the list, its two deadlines and the
 * ranking type before it calls the listeners, so they can query the controller for the matching
 * state. Apart from that, newly fought best stages are posted as scores.
 */
#include "ranking_data_controller.h"

#include "backend/commands.h"
#include "core/timer.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/player_data_controller.h"
#include "inbox/post_handler.h"
#include "ui/hero_figure.h"

namespace Orvane {
COMPONENT(RankingDataController)

void RankingDataController::OnStarted() {
    Hear(PlayerDataController::Instance()->OnBestStageFought, [this](uint64_t stage) { PostScore(stage); });
}

void RankingDataController::GetRankingData(Component& asker, Listener listener) {
    // While a request is under way, newcomers join the queue and start no second one.
    if (!isWaiting && !IsNeedToUpdate()) return Tell(listener);

    std::erase_if(_onComplete, [&](const auto& waiting) { return waiting.first.Get() == &asker; });
    _onComplete.emplace_back(asker, std::move(listener));
    if (!isWaiting) Fetch();
}

Task<> RankingDataController::Fetch() {
    constexpr int soonestRefresh = 10, latestRefresh = 100'000;

    isWaiting = true;
    auto answer = co_await AnswerTo<ResPacketRanking>(NetRequestRanking::Request);
    isWaiting = false;
    // A failed request leaves the old list and the queue as they are. With isWaiting already
    // cleared, the next GetRankingData can fetch again, and its answer also serves those still
    // queued.
    if (!answer || !answer->data || !answer->data->myRanking) co_return OnFailed.Raise();

    const RankingDataContainer& data = *answer->data;
    // The days must be compared before _rankingData is overwritten below.
    bool hasDayEnded = _rankingData && _rankingData->day != data.day;
    if (hasDayEnded) PostHandler::Instance()->UpdatePosts();  // its gems are in the mail

    DateTime now = Timer::Time();
    _finishTime = now + std::chrono::seconds(data.remainDayRewardTime);
    // An answer of 0 seconds still gives 10, so that this deadline is not due again at once.
    _refreshTime = now + std::chrono::seconds(std::clamp(data.remainRefreshTime, soonestRefresh, latestRefresh));
    _rankingData = data;
    SetRankingType(data.rankType);

    // The queue is emptied before the calls, so a listener may ask again without disturbing this
    // loop.
    for (auto& [asker, listener] : std::exchange(_onComplete, {}))
        if (asker) Tell(listener);
}

void RankingDataController::SetRankingType(std::string_view text) {
    // An unknown word becomes None, which matches neither the ranking of the new players nor the
    // global one.
    _currentRankingType = ValueOf<Enum_RankingType>(text).value_or(Enum_RankingType::None);
}

bool RankingDataController::IsNeedToUpdate() const { return !_rankingData || GetRemainTimeToRefresh() <= 0; }

double RankingDataController::GetRemainTimeToRefresh() const {
    // The end of the day makes the list stale even if its refresh lies further off.
    return std::min(Timer::GetRemained(_refreshTime), Timer::GetRemained(_finishTime));
}

EquipmentData RankingDataController::Looks() {
    auto player = PlayerDataController::Instance();
    int weaponClass = int(HeroFigure::MainClass());
    const auto& worn = player->GetSkinDataSet().GetEqSkinIdxList(weaponClass);
    return {.vip = player->GetVipLevel(), .weapon = weaponClass, .costumes = {worn.begin(), worn.end()}};
}

// The server has last seen the player when he posted a score, or never: he himself is shown as he looks now.
void RankingDataController::Tell(const Listener& listener) {
    // His row is found by its rank and changed in the kept list itself, anew at every call.
    for (RankingCellData& row : _rankingData->rankingList)
        if (row.rank == _rankingData->myRanking->rank) row.equipments = Looks();
    listener(*_rankingData);
}

// For the global ranking the server reads the uploaded saves.
void RankingDataController::PostScore(uint64_t stage) const {
    // Until a first answer the type is None, so scores from stage 50 on are posted.
    if (stage < DEF_RankingStartStage || IsMatch(Enum_RankingType::global)) return;

    EquipmentData looks = Looks();
    NetPostRankingScore::Request(stage, looks.weapon, looks.costumes);
}
}
