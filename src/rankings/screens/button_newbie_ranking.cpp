/*
 * Shows the player's rank on the HUD with a countdown to the next list, and opens the ranking
 * dialog on a click. ShowIcon and UpdateRank ask the controller, and ShowRank starts the countdown
 * once an answer is there. When the countdown runs out, OnFrame stops it and asks anew, and the
 * next answer starts it again.
 */
#include "button_newbie_ranking.h"

#include "backend/network_manager.h"
#include "core/texts.h"
#include "engine/ui/motions.h"
#include "rankings/ranking_data_controller.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"

namespace Orvane {
COMPONENT(ButtonNewbieRanking)

void ButtonNewbieRanking::OnCreated() {
    _button->OnClick([] { DialogManager::Instance()->Open(DialogType::DialogRanking); });
}

bool ButtonNewbieRanking::ShowIcon() {
    // True means that the key still exists; the rank itself may come later, with the answer.
    if (!_button) return false;

    RankingDataController::Instance()->GetRankingData(*this, [this](const RankingDataContainer& data) {
        if (CheckAvailable()) ShowRank(data.myRanking->rank);
    });
    return true;
}

void ButtonNewbieRanking::UpdateRank() {
    RankingDataController::Instance()->GetRankingData(*this, [this](const RankingDataContainer& data) {
        constexpr float way = 40;
        if (!CheckAvailable()) return;

        int rank = data.myRanking->rank;
        // A smaller number is the better rank: from 12 to 9 RankUp rises, from 9 to 12 RankDown
        // sinks. The comparison needs the old _shownRank, so ShowRank comes last.
        if (rank < _shownRank) ShowChange(*RankUp, way);
        if (rank > _shownRank) ShowChange(*RankDown, -way);
        ShowRank(rank);
    });
}

void ButtonNewbieRanking::OnFrame() {
    if (!_countsDown || !_button) return;

    int rankView = NetworkManager::Instance()->game.beginnerRankView;
    double delay = RankingDataController::Instance()->GetRemainTimeToRefresh();
    // Rounded up, so 0.4 seconds still reads as 1, and 0 appears when the list is due.
    int seconds = int(std::ceil(std::max(delay, 0.)));
    // The text is rewritten when the whole second changes; the initial -1 makes sure of the first
    // time.
    if (std::exchange(_shownSeconds, seconds) != seconds) _txtRemainTime->Set(Utils::GetReplaceTime3(seconds));

    // Cleared before UpdateRank, so that a due list is asked for once and not at every frame, and
    // so that ShowRank can set it again.
    _countsDown = delay > 0 && rankView != 0;
    if (rankView == 0) _button->GetNode().SetActive(false);
    if (delay <= 0 && rankView == 1) UpdateRank();
}

bool ButtonNewbieRanking::CheckAvailable() {
    if (!_button) return false;

    bool isNew = RankingDataController::Instance()->IsMatch(Enum_RankingType::nru);
    // Another ranking type destroys the key for good, whereas a beginnerRankView of 0 merely
    // deactivates it.
    if (isNew)
        _button->GetNode().SetActive(true);
    else
        _button->GetNode().Destroy();
    return isNew;
}

void ButtonNewbieRanking::ShowRank(int rank) {
    _shownRank = rank;
    _txtRank->Set(std::to_string(rank));
    _countsDown = true;
}

void ButtonNewbieRanking::ShowChange(Image& arrow, float way) {
    constexpr float seconds = 1.6f, swollen = 1.8f, settleSeconds = .5f;
    Node& node = arrow.GetNode();
    // The last run faded the arrow to 0, so its alpha is restored first.
    arrow.color.a = White.a;
    // The path is centred on 0: a way of 40 runs from -20 to 20, and -40 runs back down.
    node.SetPosition({0, -way / 2});
    MoveYTo(node, way / 2, seconds).Real();
    FadeTo(arrow, 0, seconds).Ease(Ease::InQuad).Real();

    SpringFrom(_txtRank->GetNode(), swollen, settleSeconds);
}
}
