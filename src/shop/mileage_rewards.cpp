/*
 * Trades a full mileage gauge for one random reward. Each claim takes the target off its counter,
 * draws a grade, pays, raises its two claim counts and ends in FinishClaim, which saves. The grade
 * has to be drawn before the counts rise, because DrawGrade knows a first claim by a count of
 * zero.
 */
#include "mileage_rewards.h"

#include "analytics/button_log.h"
#include "core/chance.h"
#include "core/grades.h"
#include "core/main_controller.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "rewards/reward_payments.h"

namespace Orvane::MileageRewards {
namespace {
int DrawGrade(const std::string& options, int earlierClaims) {
    int weightSS = SpecDataController::GetOptionValue(options + "_SS_PROB");
    int weightS = SpecDataController::GetOptionValue(options + "_S_PROB");

    // With weights of 10 for SS and 90 for S, the draw lies in 0 to 99, and 0 to 9 give SS.
    bool isLucky = GameLoop::Get().random.Range(0, weightSS + weightS) < weightSS;
    return isLucky || earlierClaims == 0 ? GradeSS : GradeS;
}

void FinishClaim(const std::string& button) {
    PlayerDataController::Instance()->AppendSave();
    MainController::Instance()->ForceSaveUserData();
    GameEventDataContainer::LogButtonInteractionDetail(button, "shop", "");
}
}

int MateTarget() { return SpecDataController::GetOptionValue("PET_MILAGE_MAX_POINT"); }

int EquipmentTarget() { return SpecDataController::GetOptionValue("EQ_MILAGE_MAX_POINT"); }

RewardData ClaimMate() {
    constexpr int regions = 3;
    auto player = PlayerDataController::Instance();
    GamePlayData& record = player->GetGamePlayData();
    player->SubMateMilage(MateTarget());

    int grade = DrawGrade("PET_MILAGE", record.mateMileageRewardedCount);
    int region = GameLoop::Get().random.Range(1, regions + 1);
    RewardData reward{.itemType = eItemType::RandomMate, .itemIdx = region, .cnt = 1, .grade = grade};
    // The request names just a region and a grade. The mate that came out of it is the first entry
    // of what the payment returns, and the caller gets that one.
    RewardData mate = Utils::RewardPayments(reward, "MateSummonUI", "Shop").at(0);

    ++record.mateMileageRewardedCount;
    ++record.mateMileageRewardedCountNew;
    FinishClaim("mileage_mate");
    return mate;
}

RewardData ClaimEquipment() {
    auto player = PlayerDataController::Instance();
    GamePlayData& record = player->GetGamePlayData();
    player->SubEquipmentMilage(EquipmentTarget());

    int grade = DrawGrade("EQ_MILAGE", record.equipmentMileageRewardedCount);
    // A series is listed once for each of its rows in this grade, so one with two rows is picked
    // twice as often.
    std::vector<int> series;
    for (const EquipmentSpecData& row : SpecDataController::Instance()->GetEquipmentSpecDatas())
        if (row.grade == grade) series.push_back(row.group);
    RewardData reward{.itemType = eItemType::Eq, .itemIdx = Utils::RandomPick(series), .cnt = -1, .grade = grade};
    Utils::RewardPayments(reward, "UIEquipmentSummon", "Shop");

    ++record.equipmentMileageRewardedCount;
    ++record.equipmentMileageRewardedCountNew;
    FinishClaim("mileage_equipmnet");
    return reward;
}
}
