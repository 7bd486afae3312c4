#include "dialog_season_pass.h"

#include <numeric>

#include "analytics/button_log.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/season_points.h"
#include "data/tables/spec_data_controller.h"
#include "part_step_season.h"
#include "rewards/special_package_system.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogSeasonPass)

namespace {
enum ChestText { AfterStep, GemsForPoints, ByMail, WithPass, WithoutPass };

enum ChestLook { EmptyChest, FillingChest, FullChest };

enum ChestEffect { ChestGlow, ChestSparkle };

SeasonPassInfo& OwnPass() { return PlayerDataController::Instance()->GetSeasonPassInfo(); }

int ChestLevels() { return SpecDataController::GetOptionValue("SEASON_PASS_JEWEL_CHEST_MAX_LEVEL"); }

bool IsChestFull() { return OwnPass()._jewelStep >= ChestLevels(); }

// Or the step that the player stands on.
int FirstStepThatWaits() {
    int step = 0;
    auto waits = [&](PassRow row) { return SeasonPassRules::GetCellState(step, row) == ClaimState::Claimable; };
    while (step < OwnPass()._obscuredStep && !waits(PassRow::Free) && !waits(PassRow::Paid)) ++step;
    return step;
}
}

void DialogSeasonPass::OnCreated() {
    _goPurchase->OnClick(OnClickBuy);
    _goBenefit->OnClick(OnClickBuy);
    _help->OnClick([this] { ToggleBubble(*_goDesc); });

    for (size_t task = 0; task < _txtTaskPont.size(); ++task)
        _txtTaskPont[task]->Set(fmt::format("+{}", Utils::SEASON_PASS_QUEST_POINT.at(task)));
}

void DialogSeasonPass::OnOpened() {
    SeasonPassRules::SeasonEndCheck();
    OpenUI();

    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateSeasonPass, [this](eSeasonTaskType source, int) {
        bool isNewSeason = source == eSeasonTaskType::None;
        if (isNewSeason)
            OpenUI();
        else
            RefreshUI();
    });
    enabled.Start([&] { return UpdateTime(); });
}

void DialogSeasonPass::OnClosed() { SeasonPassRules::CheckNoti(); }

Routine DialogSeasonPass::UpdateTime() {
    while (true) {
        SeasonPassRules::SeasonEndCheck();
        RefreshEndTime();
        co_await RealSeconds(1);
    }
}

void DialogSeasonPass::RefreshEndTime() {
    auto left = std::chrono::duration_cast<std::chrono::seconds>(Utils::SeasonEndTime() - Timer::Time());
    _txtSeasonEndTime->Set(Utils::GetLeftTimeString(left.count()));
}

void DialogSeasonPass::OpenUI() {
    _goDesc->SetActive(false);
    _txtSeasonCnt->Set(ToLocalizedString("season_pass_temporary_0002", Utils::NowSeason()));
    InitSetting();
    RefreshUI();
}

void DialogSeasonPass::InitSetting() {
    std::vector<int> steps(OwnPass().GetSeasonPassSpecCnt());
    std::iota(steps.begin(), steps.end(), 0);
    _steps->Show<PartStepSeason>(steps, [](PartStepSeason& cell, int step) { cell.Init(step); });
    ScrollToWhatWaits();

    int need = SeasonPassInfo::GetNextNeedPointForJewelStep(OwnPass()._jewelStep);
    int gems = SeasonPassInfo::GetJewelReward(OwnPass()._jewelStep);
    seasonPassJewelDescTexts[AfterStep]->SetSource(
        [last = steps.size()] { return ToLocalizedString("season_pass_jewel_desc_1", last); });
    seasonPassJewelDescTexts[GemsForPoints]->SetSource(
        [=] { return ToLocalizedString("season_pass_jewel_desc_2", need, gems, ChestLevels() * gems); });
    seasonPassJewelDescTexts[ByMail]->SetKey("season_pass_jewel_desc_3");
}

void DialogSeasonPass::ScrollToWhatWaits() {
    _steps->ScrollTo(float(std::max(FirstStepThatWaits() - 1, 0)) * _steps->cellSize.y);
}

void DialogSeasonPass::RefreshIfOpened() {
    if (!DialogManager::IsOpened(DialogType::DialogSeasonPass)) return;

    auto dialog = DialogManager::Instance()->GetDialog<DialogSeasonPass>(DialogType::DialogSeasonPass);
    dialog->RefreshUI();
    dialog->ScrollToWhatWaits();
}

void DialogSeasonPass::RefreshUI() {
    _goPurchase->GetNode().SetActive(!SeasonPassRules::IsBought());
    _goBenefit->GetNode().SetActive(!SeasonPassRules::IsBought());
    _goPurchaseComplete->SetActive(SeasonPassRules::IsBought());
    RefreshProgress();

    for (int step = 0; step < _steps->Count(); ++step)
        if (Node* cell = _steps->CellOf(step)) cell->Find<PartStepSeason>()->RefreshState();
    UpdateChest();
}

void DialogSeasonPass::RefreshProgress() {
    SeasonPassInfo& pass = OwnPass();
    int step = pass._obscuredStep, need = SeasonPassRules::ShownNeed(step);
    bool isAtChest = SeasonPassRules::IsChestStep(step), isDone = isAtChest && IsChestFull();

    _txtMyStep->Set(std::to_string(std::min(step + 1, pass.GetSeasonPassSpecCnt())));
    _txtNextStep->Set(isDone ? "Max" : isAtChest ? "" : std::to_string(step + 2));
    goIconJewelLevel->SetActive(isAtChest && !isDone);

    _txtMyCnt->Set(isDone ? "Max" : fmt::format("{}/{}", pass._obscuredCnt, need));
    _sldCul->SetValue(isDone ? 1 : float(pass._obscuredCnt) / float(need));
}

void DialogSeasonPass::UpdateChest() {
    SeasonPassInfo& pass = OwnPass();
    bool isFull = IsChestFull(), isBought = SeasonPassRules::IsBought();
    size_t look = pass._jewelStep == 0 ? EmptyChest : isFull ? FullChest : FillingChest;

    jewelChestAmountText->Set(Utils::GetThousandCommaText(pass._jewelChest));
    for (size_t one = 0; one < jewelChestSprites.size(); ++one) jewelChestSprites[one]->SetActive(one == look);
    fxJewelChest[ChestGlow]->SetActive(look != EmptyChest);
    fxJewelChest[ChestSparkle]->SetActive(look == FullChest);
    goMaxChest->SetActive(isFull);
    goCurrentChest->SetActive(!isFull);

    seasonPassJewelDescTexts[WithPass]->GetNode().SetActive(isBought);
    seasonPassJewelDescTexts[WithoutPass]->GetNode().SetActive(!isBought && !isFull);
    jewelMaxTag->SetActive(!isBought && isFull);

    constexpr int lastStepOfTrack = 33;
    _cellSeasonStep->SetActive(pass._obscuredStep > lastStepOfTrack);
}

void DialogSeasonPass::OnClickBuy() {
    SpecialPackageSystem& offers = MainController::Instance()->GetSpecialPackageSystem();
    if (offers.IsActiveSpecialPack(SpecialPackageType::SeasonPass))
        return offers.OpenSpecialPackage(SpecialPackageType::SeasonPass);

    DialogManager::Instance()->Open(DialogType::DialogSeasonPassBuy);
    GameEventDataContainer::LogButtonInteractionDetail("open_season_pass_detail", "season_pass", "");
}

Routine DialogSeasonPass::GetReward() {
    co_await Until(GameUIController::IsScreenFree);
    DialogManager::Instance()->Open(DialogType::DialogReview);
}
}
