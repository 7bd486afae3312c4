#include "part_step_season.h"

#include "data/save/player_data_controller.h"
#include "data/save/shop/season_pass_info.h"
#include "dialog_season_pass.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(PartStepSeason)

void PartStepSeason::OnCreated() {
    _freeCell->OnClick([this] { OnClickCell(PassRow::Free); });
    _paidCell->OnClick([this] { OnClickCell(PassRow::Paid); });
}

void PartStepSeason::Init(int step) {
    _idx = step;
    _txt->Set(std::to_string(step + 1));
    _way->SetActive(!SeasonPassRules::IsChestStep(step));
    _freeCell->Show(SeasonPassRules::RewardOf(step, PassRow::Free));
    _paidCell->Show(SeasonPassRules::RewardOf(step, PassRow::Paid));
    RefreshState();
}

void PartStepSeason::RefreshState() {
    const SeasonPassInfo& pass = PlayerDataController::Instance()->GetSeasonPassInfo();
    _goOn->SetActive(pass._obscuredStep >= _idx);
    _goOff->SetActive(pass._obscuredStep < _idx);
    _freeCell->SetState(SeasonPassRules::GetCellState(_idx, PassRow::Free));
    _paidCell->SetState(SeasonPassRules::GetCellState(_idx, PassRow::Paid));

    if (_idx == pass._obscuredStep)
        _progress->SetFill(float(pass._obscuredCnt) / float(std::max(SeasonPassRules::ShownNeed(_idx), 1)));
    else
        _progress->SetFill(_idx < pass._obscuredStep ? 1 : 0);
}

void PartStepSeason::OnClickCell(PassRow row) {
    switch (SeasonPassRules::GetCellState(_idx, row)) {
        case ClaimState::NotBought:
            return DialogSeasonPass::OnClickBuy();
        case ClaimState::NotReached:
            return GameUIController::ShowAlert("season_pass_temporary_0016");
        case ClaimState::Claimable:
            SeasonPassRules::Claim(_idx, row);
            return RefreshState();
        case ClaimState::Claimed:
            return;
    }
}
}
