/*
 * Supplies the shared mileage gauge with the mate boxes' points, target and reward. MilageUI
 * decides when to ask for them; this class reads the points from the player's data and the target
 * from MileageRewards, and stores neither.
 */
#include "mate_summon_ui.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "rewards/screens/dialog_reward.h"
#include "shop/mileage_rewards.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(MateSummonUI)

int MateSummonUI::Current() const { return PlayerDataController::Instance()->GetMateMilage(); }

int MateSummonUI::Target() const { return MileageRewards::MateTarget(); }

Event<>& MateSummonUI::OnUpdateMilage() const { return PlayerDataController::Instance()->OnUpdateMateMilage; }

void MateSummonUI::ProcessReward() {
    constexpr int shownBox = 1201;
    // ClaimMate runs while the arguments are built, so the reward is already claimed when the
    // window opens. The box picture is set afterwards, on the dialog that ShowClaimed returns, and
    // is the same whatever was claimed.
    DialogReward& dialog = ShowClaimed(eRewardDialogType::Mate, "ui_mate_milage_reward", MileageRewards::ClaimMate());
    dialog._mateCage->SetPicture(
        GameResourceController::GetBoxIcon(SpecDataController::Instance()->GetCageSpec(shownBox)->resource_key));
}

void MateSummonUI::OnEnabled() {
    // The base hides the detail popup, starts listening and draws the gauge; only the description
    // is added here.
    MilageUI::OnEnabled();

    // Each grade has an option of its own: points(2) reads PET_MILAGE_POINT_GRADE_2.
    auto points = [](int grade) {
        return Utils::GetThousandCommaText(
            SpecDataController::GetOptionValue(fmt::format("PET_MILAGE_POINT_GRADE_{}", grade)));
    };
    descText->Set(ToLocalizedString("cage_mileage_desc_001", Utils::GetThousandCommaText(Target()), points(1),
                                    points(2), points(3)));
}
}
