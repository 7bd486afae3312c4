/*
 * Fills the ranking dialog from the controller's list and keeps it up to date while it runs. Ask
 * requests the list, SetData spreads it over the podium, the scrolling list and the player's own
 * row, and KeepFresh looks every second whether to update the times, ask or report a failure. The
 * two counters behind this are _day, empty until a first list has come, and _secondsAsked, which
 * is 0 when no answer is awaited.
 */
#include "dialog_ranking.h"

#include "core/texts.h"
#include "core/timer.h"
#include "rankings/ranking_data_controller.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"

namespace Orvane {
COMPONENT(DialogRanking)

void DialogRanking::OnCreated() {
    _info->OnClick([this] { ToggleBubble(*_goInfo); });
    Hear(RankingDataController::Instance()->OnFailed, [this] { ShowFailure(); });

    for (auto& ranker : _rankers) ranker->SetInfo(nullptr);
}

void DialogRanking::OnOpened() {
    _goInfo->SetActive(false);
    // On reopening, an earlier list stays visible while a new one is fetched.
    if (!_day) _txtStatus->SetKey("loading");

    enabled.Start([this] { return KeepFresh(); });
    Ask();
}

void DialogRanking::Ask() {
    // Set before the call, because a fresh list is delivered at once and SetData then puts it back
    // to 0.
    _secondsAsked = 1;
    RankingDataController::Instance()->GetRankingData(*this, [this](const auto& data) { SetData(data); });
}

// A server that does not answer is not asked again at every tick.
Routine DialogRanking::KeepFresh() {
    constexpr int patience = 8;  // seconds
    for (;;) {
        co_await RealSeconds(1);
        if (!RankingDataController::Instance()->IsNeedToUpdate()) {
            RefreshTimeUI();
        } else if (_secondsAsked == 0) {
            // The list has gone stale and nothing is awaited yet.
            Ask();
        } else if (++_secondsAsked > patience) {
            ShowFailure();
            Ask();
        }
    }
}

void DialogRanking::SetData(const RankingDataContainer& data) {
    _secondsAsked = 0;

    // Only the ranking of the new players has days, and a last one.
    bool isOver = _txtDay && !RankingDataController::Instance()->IsMatch(Enum_RankingType::nru);
    // A dialog without _txtDay is not closed here, whatever the type of the ranking.
    if (isOver && IsOpened()) return DialogManager::Instance()->Close(*this);

    _day = data.day;
    _myRow->SetData(*data.myRanking);
    _myRow->GetNode().SetActive(true);

    const auto& list = data.rankingList;
    // With fewer players than places, the places left over get nullptr and show as vacant.
    for (size_t place = 0; place < _rankers.size(); ++place)
        _rankers[place]->SetInfo(place < list.size() ? &list[place] : nullptr);

    // The minimum keeps the start within the list: with three places, ten rows leave seven, and
    // two rows leave none.
    std::vector<RankingCellData> rest(list.begin() + std::min(list.size(), _rankers.size()), list.end());
    _goStatus->SetActive(rest.empty());
    // Whoever is on it knows how to get there.
    _txtStatus->SetKey(data.myRanking->rank == 0 ? "ranking_room_left" : "ranking_nobody_else");
    _scroller->Show<DialogRankingCellView>(
        std::move(rest), [](DialogRankingCellView& cell, const RankingCellData& row) { cell.SetData(row); });

    RefreshTimeUI();
}

// A list that is there stays, stale as it is.
void DialogRanking::ShowFailure() { (_day ? _txtRefresh : _txtStatus)->SetKey("exit_save_desc2"); }

void DialogRanking::RefreshTimeUI() {
    // Until a first list has come there is neither a day nor a time to show.
    if (!_day) return;

    auto ranking = RankingDataController::Instance();
    _txtDay->Set(ToLocalizedString("ranking_day", *_day));
    _txtDayUntil->Set(ToLocalizedString("ranking_day_until", *_day));
    _txtDayRemain->Set(TimeUntil(ranking->FinishTime()));
    // The earlier of the two, as in the controller's GetRemainTimeToRefresh.
    _txtRefresh->Set(
        ToLocalizedString("refresh_remain", TimeUntil(std::min(ranking->RefreshTime(), ranking->FinishTime()))));
}

std::string DialogRanking::TimeUntil(DateTime time) {
    // Times already past count as 0; others are rounded to the nearest second, so 59.6 becomes 60.
    return Utils::GetReplaceTime3(int(std::lround(std::max(Timer::GetRemained(time), 0.))));
}
}
