/*
 * Shows the player's progress on the pass. RefreshUI first brings the saved data up to date and
 * then redraws cells, bars and chest from it, and Initialize also scrolls to the step of interest.
 * The scrolling is kept out of RefreshUI, so a reward taken in the middle of the ladder doesn't
 * move the list under the player's finger. The hub's tick renews the clocks between refreshes.
 */
#include "dialog_event_pass.h"

#include "data/save/events/biweekly_event_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_event.h"
#include "dialog_event_pass_buy.h"
#include "dialog_event_pass_step.h"
#include "engine/base/log.h"
#include "ui/flourishes.h"

namespace Orvane {
COMPONENT(DialogEventPass)

namespace {
BiweeklyEventPassData& ShownEventPass() { return *BiweeklyEventDataSet::OfPlayer()._eventPass; }

std::vector<BiweeklyEventPassSpecData> LadderRows() {
    int eventId = BiweeklyEventDataSet::OfPlayer()._eventId;
    std::vector<BiweeklyEventPassSpecData> rows;
    for (auto* row : SpecDataController::Instance()->GetBiweeklyEventPassSpecsByEventId(eventId)) rows.push_back(*row);
    return rows;
}

// The first that has something to take, or else the one that the player stands on.
int StepToShow() {
    using EventPassRules::Side;
    // The step that the player stands on is not searched, as it is the answer anyway when nothing
    // is found. At step 4 the search covers 1 to 3, both sides of each.
    for (int step = 1; step < ShownEventPass()._step; ++step)
        for (Side side : {Side::Free, Side::Payed})
            if (EventPassRules::GetState(step, side) == ClaimState::Claimable) return step;
    return ShownEventPass()._step;
}
}

void DialogEventPass::OnCreated() {
    for (const auto& button : {_buttonPassBuy, _buttonPassBenefit})
        button->OnClick([this] { Hub().PassPanel().Open(); });
    _infoButton->OnClick([this] { OpenInfoDialog(); });
}

void DialogEventPass::Initialize() {
    RefreshUI();
    // Step 1 is at offset 0 and step 5 lies four cell heights down. The cap keeps the last steps
    // from scrolling past the end of the list.
    _stepCells->ScrollTo(std::min(float(StepToShow() - 1) * _stepCells->cellSize.y, _stepCells->MaxOffset()));
}

void DialogEventPass::RefreshUI() {
    if (LadderRows().empty()) return LogError("Spec Data length is 0 in biweekly event daily reward. please check!");
    // The reward list and the chest's day are renewed before any cell is drawn, since the cells
    // show what is saved there.
    if (ShownEventPass()._rewardList.empty()) ShownEventPass().InitializeRewardCellList();
    ShownEventPass().RenewChestDay();

    InitializeCells();
    InitializeBarTop();
    InitializeBarBottom();
    _chestCell->Initialize();
}

void DialogEventPass::UpdateLeftTime() {
    // When the chest's day is over, a full refresh renews it and draws the chest again, so the
    // clock needs no update of its own.
    if (!ShownEventPass().CheckChestDueDateValid()) return RefreshUI();

    _iconBoost->SetActive(BiweeklyEventPassData::isBoostMode());
    _chestCell->UpdateChestLeftTime();
}

void DialogEventPass::InitializeCells() {
    auto rows = LadderRows();
    // The last row is passed by its id, so that its cell can know it ends the ladder. rows.back()
    // relies on RefreshUI having turned away an empty ladder.
    _stepCells->Show<DialogEventPassStep>(
        rows, [last = rows.back().id](DialogEventPassStep& cell, const BiweeklyEventPassSpecData& row) {
            cell.Initialize(row, row.id == last);
        });
}

void DialogEventPass::InitializeBarTop() {
    const auto& pass = ShownEventPass();
    auto rows = LadderRows();
    // Kept within the ladder because it serves as an index below. With 10 rows, a saved step of 11
    // is shown as 10.
    int last = int(rows.size()), step = std::clamp(pass._step, 1, last);

    _textCurStep->Set(std::to_string(step));
    // With 10 steps, step 8 is followed by the number 9. From step 9 on the next one is the last,
    // and the gem takes the number's place.
    _textNextStep->Set(step + 1 < last ? std::to_string(step + 1) : "");
    _iconGemStep->SetActive(step + 1 >= last);
    _iconBoost->SetActive(BiweeklyEventPassData::isBoostMode());

    // At the top there is no next step to collect for, so the bar is simply full and the row's
    // points are not read.
    if (step == last) {
        _textCurPoint->SetKey("label_max");
        _sliderCurPoint->SetValue(1);
        return;
    }

    // Steps count from 1 and rows from 0. With 30 points of 120 the text is 30/120 and the bar
    // stands at a quarter.
    int need = rows[step - 1].point;
    _textCurPoint->Set(fmt::format("{}/{}", pass._obscuredPoint, need));
    _sliderCurPoint->SetValue(float(pass._obscuredPoint) / float(need));
}

void DialogEventPass::InitializeBarBottom() {
    _buttonPassBuy->GetNode().SetActive(!ShownEventPass().IsPayedUser());
    _buttonPassBenefit->GetNode().SetActive(ShownEventPass().IsPayedUser());
}

void DialogEventPass::OpenInfoDialog() {
    auto deeds = Utils::GetBiweeklyPassPointSources();
    // Stops at the shorter of the two lists, so extra sources are left out and extra lines keep
    // their text.
    for (size_t line = 0; line < std::min(deeds.size(), _textInfoName.size()); ++line) {
        _textInfoName[line]->SetKey(fmt::format("biweekly_point_reward_type_{}", int(deeds[line].type)));
        _textInfoValue[line]->Set(std::to_string(deeds[line].points));
    }
    ToggleBubble(*_infoDialogRoot);
}
}
