/*
 * Shows one waiting box and starts its purification. SetSelected binds the box, draws everything
 * and only then opens the panel; nothing redraws it while it stands open. Close just switches the
 * node off, and onClosed is raised from OnDisabled.
 */
#include "mate_box_detail.h"

#include "cage_chances.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/player_data_controller.h"
#include "data/tables/mate_rows.h"
#include "mates/collection/purification.h"
#include "mates/collection/region_name.h"
#include "missions/tutorial_controller.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(MateBoxDetail)

std::string MateBoxDetail::MateCountText(const CageSpecData& cage) {
    // A base count of 5 and a real one of 7 give "5+2"; with no gain, or a loss, the base count
    // stands alone.
    int extra = cage.GetRerwardCnt(/*realData=*/true) - cage.reward_count;
    return extra > 0 ? fmt::format("{}+{}", cage.reward_count, extra) : std::to_string(cage.reward_count);
}

void MateBoxDetail::OnCreated() {
    buttonClose->OnClick([this] { Close(); });
    buttonStartPurify->OnClick([this] { OnClickStartPurify(); });
    buttonChanceDetail->OnClick([this] { ToggleBubble(*chanceDetailRoot); });
}

void MateBoxDetail::OnDisabled() { onClosed.Raise(); }

void MateBoxDetail::SetSelected(std::shared_ptr<MateBoxItem> box) {
    BindedData = std::move(box);
    UpdateView();
    // A bubble left open for the last box is folded away before this one is seen.
    chanceDetailRoot->SetActive(false);
    GetNode().SetActive(true);
}

void MateBoxDetail::UpdateView() {
    const CageSpecData& cage = BindedData->CageSpec();
    mateBoxName->Set(BindedData->Name());
    boxDetailDesc->Set(BindedData->Desc());
    mateBoxIcon->SetPicture(GameResourceController::GetBoxIcon(cage.resource_key));
    regionSprite->SetPicture(GameResourceController::GetRegionIcon(cage.region));
    regionName->SetKey(RegionNameKey(cage.region));

    mateCount->Set(MateCountText(cage));
    gradeDesc->Set(BindedData->GradeRange());
    totalTime->Set(BindedData->TotalTime());
    _chances->UpdateChances(cage);
    // Without a free slot there is nowhere to put the box, so the key is grey.
    buttonStartPurify->SetGrey(PlayerDataController::Instance()->GetAvailablePurificationSlotIndexes().empty());
}

void MateBoxDetail::OnClickStartPurify() {
    constexpr float firstBoxSeconds = 5;
    Purification::Start(BindedData);
    Close();

    // Close has only hidden the panel, so the box is still bound here.
    if (BindedData->id == MateBoxItem::TutorialId) TutorialController::HideHandFor(firstBoxSeconds);
}
}
