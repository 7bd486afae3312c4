#include "ui_season_pass_point.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "passes/season_pass_rules.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(UISeasonPassPoint)

namespace {
SeasonPassInfo& ShownPass() { return PlayerDataController::Instance()->GetSeasonPassInfo(); }

std::string TextOf(eSeasonTaskType taskType) {
    constexpr int firstTaskText = 8;
    if (taskType == eSeasonTaskType::None) return "";
    if (taskType == eSeasonTaskType::SeasonBuy) return FindText("season_purchase");
    return FindText(fmt::format("season_pass_task_{}", int(taskType) + firstTaskText));
}
}

void UISeasonPassPoint::UpdateLastPointAndGrade(eSeasonTaskType taskType, int taskValue) {
    NoteGain(TextOf(taskType), taskValue);
}

// Whoever has reached the last step has done it too, and fills the chest.
int UISeasonPassPoint::CurrentGrade() const {
    SeasonPassInfo& pass = ShownPass();
    return pass.Step() - (pass._obscuredStep == pass.GetSeasonPassSpecCnt());
}

int UISeasonPassPoint::CurrentPoint() const { return ShownPass()._obscuredCnt; }

int UISeasonPassPoint::Need(int grade) const { return SeasonPassRules::ShownNeed(grade); }

void UISeasonPassPoint::ShowGrade(int grade) {
    if (SeasonPassRules::IsChestStep(grade))
        ShowChest(SeasonPassInfo::GetJewelReward(ShownPass()._jewelStep));
    else
        ShowStep(grade + 1);
}

void UISeasonPassPoint::OnGradeReached(int) {
    constexpr int flyingGems = 10;
    if (ShownPass()._jewelStep > 0) GameUIController::SpawnFXGet("gem_chest", flyingGems, toText->GetNode());
}
}
