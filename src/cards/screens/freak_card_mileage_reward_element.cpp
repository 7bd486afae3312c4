/*
 * Fills one level's cell from its reward rows and ticks it once the player's mileage level reaches
 * it; SetData stores the level that UpdateView compares, so later refreshes need no rows.
 */
#include "freak_card_mileage_reward_element.h"

#include "data/save/player_data_controller.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(FreakCardMileageRewardElement)

void FreakCardMileageRewardElement::SetData(const std::vector<MonsterCardMilageReward>& rows) {
    GetNode().SetActive(!rows.empty());
    if (rows.empty()) return;

    bool isRandom = rows.front().IsRandomCard();
    cellRewardRandom->SetActive(isRandom);
    cellReward->GetNode().SetActive(!isRandom);
    if (isRandom) {
        // For random cards rewardId is the grade. Alternatives of 3, 4 and 5, in whatever order,
        // show the letters for 3 and 5 with the dash between.
        auto [lowest, highest] = std::ranges::minmax(rows, {}, &MonsterCardMilageReward::rewardId);
        ShowGrades(lowest.rewardId, highest.rewardId);
    } else {
        cellReward->Init(rows.front().ParseReward());
    }

    level = rows.front().level;
    if (mileageLevelText) mileageLevelText->Set(std::to_string(level));
    UpdateView();
}

void FreakCardMileageRewardElement::ShowGrades(int lowest, int highest) {
    gradeImages[0]->SetPicture(GameResourceController::GetGradeAlfabatIcon(lowest));
    gradeImages[1]->SetPicture(GameResourceController::GetGradeAlfabatIcon(highest));
    for (auto& letter : gradeImages) letter->SetNaturalSize();

    // A single grade, as with 4 and 4, keeps just the first letter.
    _gradeDash->SetActive(highest != lowest);
    gradeImages[1]->GetNode().SetActive(highest != lowest);
}

void FreakCardMileageRewardElement::UpdateView() {
    if (checkedRect) checkedRect->SetActive(PlayerDataController::Instance()->GetMonsterCardMileageLevel() >= level);
}
}
