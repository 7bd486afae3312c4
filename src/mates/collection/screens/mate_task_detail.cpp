/*
 * Takes one expedition from choosing its mates, through the wait, to the claim. Open binds the
 * task and clears uids, which holds a mate's uid for each condition, or 0 for a free place, and
 * goes to StartTask as it is. UpdateView draws everything for the task's state and keeps that
 * state in _shownState; UpdateTimers compares against it and redraws the whole only when the task
 * has moved on. Picks come from mateSelectUI and go to the place in _choosingFor.
 */
#include "mate_task_detail.h"

#include "analytics/button_log.h"
#include "core/texts.h"
#include "data/save/player.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "mate_select_ui.h"
#include "mate_task_condition_slot.h"
#include "mate_task_place.h"
#include "mate_task_scene.h"
#include "mates/collection/mate_task_system.h"
#include "rewards/screens/part_reward.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(MateTaskDetail)

namespace {
using namespace std::chrono_literals;
using enum MateTask::State;

std::string AdText(const MateTask& task) {
    if (!task.CanWatchAd())
        return ToLocalizedString("ui_time_reamained_for_watch_ad",
                                 Utils::GetClockText(task.RemainedTimeForAcclerate()));

    // Whole units only: 1800 seconds give 30 to the text in minutes, 7200 give 2 to the one in
    // hours.
    std::chrono::seconds cut(SpecDataController::GetOptionValue("PET_QUEST_AD_SUB_AMOUNT_SEC"));
    return cut < 1h ? ToLocalizedString("mate_task_minutes_sooner", cut / 1min)
                    : ToLocalizedString("mate_task_desc_5", cut / 1h);
}
}

void MateTaskDetail::OnCreated() {
    buttonClose->OnClick([this] { Close(); });
    buttonBack->OnClick([this] { Close(); });

    for (size_t place = 0; place < mateSlots.size(); ++place) {
        mateSlots[place]->_cell->OnClick([this, place] { OnClickSelect(place); });
        mateSlots[place]->_reset->OnClick([this, place] { OnClickResetMateSlot(place); });
    }
    buttonCloseSelect->OnClick([this] { mateSelectUI->Close(); });
    Hear(mateSelectUI->onMateSelected, [this](std::shared_ptr<Mate> mate) { OnMateSelected(*mate); });
    Hear(mateSelectUI->OnClosed, [this] { OnSelectClosed(); });
    autoSelectButton->OnClick([this] { OnClickAutoSelect(); });
    startTaskButton->OnClick([this] { OnClickStartTask(); });

    // Accelerate reports through a callback and Skip by its result, but both end in OnHurried.
    buttonAdReward->OnClick([this] { MateTaskSystem::Accelerate(BindedData, [this] { OnHurried(); }); });
    buttonJewelReward->OnEventSubCurrency = [this](ButtonCurrency&) {
        if (MateTaskSystem::Skip(BindedData)) OnHurried();
    };
    buttonClaim->OnClick([this] { ProcessClickClaim(); });
}

void MateTaskDetail::OnEnabled() {
    enabled.Start([this] { return UpdateTimers(); });

    // It was claimed, or a new day has taken it off the list.
    HearWhileEnabled(Player().GetMateTaskDataSet().OnUpdateMateTaskList, [this] {
        // Shared pointers compare by object, so the list must hold the very task that is bound
        // here.
        if (!std::ranges::count(Player().GetMateTasks(), BindedData)) Close();
    });
}

void MateTaskDetail::OnDisabled() { mateSelectUI->Close(); }

void MateTaskDetail::Open(std::shared_ptr<MateTask> task) {
    constexpr float below = -800, slideSeconds = .2f;
    BindedData = std::move(task);
    // One entry for each condition, as the places index into it; mates chosen for an earlier task
    // are dropped.
    uids.assign(BindedData->MateConditions().size(), 0);
    GetNode().SetActive(true);
    UpdateView();
    ORVSound::PlaySound(UiSound::Open);

    // A slide still running is ended first, or both would shift the root. The new one starts 800
    // below and takes .2 seconds.
    _slide.Kill();
    root->Shift({0, below});
    _slide = Animate(below, 0.f, slideSeconds, [this](float y) { root->Shift({0, y}); });
    _slide.Ease(Ease::OutBack).Real().Of(*this);
}

void MateTaskDetail::Close() {
    GetNode().SetActive(false);
    ORVSound::PlaySound(UiSound::Close);
    OnClosed.Raise();
}

// What it shows

void MateTaskDetail::UpdateView() {
    // Read once, so that all parts are drawn for one state even if the task completes meanwhile.
    _shownState = BindedData->TaskState();
    waitRoot->SetActive(_shownState == Wait);
    onProgressRoot->SetActive(_shownState != Wait);
    for (const auto& part : activeOnProgress) part->SetActive(_shownState == InProgress);
    for (const auto& part : activeOnComplete) part->SetActive(_shownState == Complete);

    auto duration = BindedData->CalculatedTotalDuration();
    expectedTime->Set(duration < 24h ? StringUtils::GetPrettyTimeSpanString(duration) : Utils::GetClockText(duration));
    taskName->Set(BindedData->Name());
    // Only the first reward is shown, and the list must not be empty.
    cellReward->Init(BindedData->Spec()->ParseReward().front());
    _scene->Show(*BindedData);
    ShowPlaces();
    ShowTimes();

    if (_shownState == InProgress) ORVSound::PlaySingleSound("yinxiao_gui_paiqian");
}

void MateTaskDetail::ShowPlaces() {
    auto conditions = BindedData->MateConditions();
    // The two rows of cells share an index. With three cells and two conditions, the third of each
    // row is hidden.
    for (size_t place = 0; place < mateSlots.size(); ++place) {
        bool isAsked = place < conditions.size();
        mateSlots[place]->GetNode().SetActive(isAsked);
        mateTaskConditionSlots[place]->GetNode().SetActive(isAsked);
        if (!isAsked) continue;

        mateSlots[place]->Show(conditions[place], Player().GetMateDataSet().uidDic.Find(uids[place]));
        mateTaskConditionSlots[place]->SetConditionData(conditions[place]);
    }

    // Uids of 12, 0 and 7 leave a place free, so the start key is grey and auto-select is not.
    bool isFull = !std::ranges::count(uids, 0);
    startTaskButton->SetGrey(!isFull);
    autoSelectButton->SetGrey(isFull);
}

void MateTaskDetail::ShowTimes() {
    remainedTime->Set(BindedData->RemainedTimeSpanText());
    // The bar runs against the proportion: .25 sets it to .75.
    progressBar->SetValue(1 - BindedData->ProgressProportion());
    if (_shownState != InProgress) return;

    buttonAdReward->_label->Set(AdText(*BindedData));
    buttonAdReward->SetGrey(!BindedData->CanWatchAd());
    buttonJewelReward->UpdateButton(BindedData->NeedJewel());
}

// More often than the text changes, so that no second is left out.
Routine MateTaskDetail::UpdateTimers() {
    constexpr float lookSeconds = .2f;
    while (true) {
        co_await RealSeconds(lookSeconds);
        // The routine starts with the panel and may look before a task is bound.
        if (!BindedData) continue;

        if (BindedData->TaskState() == _shownState)
            ShowTimes();
        else
            UpdateView();
    }
}

// Choosing its mates

void MateTaskDetail::OnClickSelect(size_t place) {
    _choosingFor = place;
    for (size_t i = 0; i < mateSlots.size(); ++i) mateSlots[i]->SetChoosing(i == place);

    buttonCloseSelect->GetNode().SetActive(true);
    mateSelectUI->Open(BindedData->MateConditions()[place], uids);
}

void MateTaskDetail::OnMateSelected(const Mate& mate) {
    // The picker has closed by now, but OnSelectClosed leaves _choosingFor alone, so the pick
    // still finds its place.
    uids[_choosingFor] = mate.uid;
    ShowPlaces();
    mateSlots[_choosingFor]->_cell->Pop();
}

void MateTaskDetail::OnSelectClosed() {
    for (const auto& place : mateSlots) place->SetChoosing(false);
    buttonCloseSelect->GetNode().SetActive(false);
    // When the whole panel goes, it takes the picker along, and Close plays the sound for both.
    if (IsActive()) ORVSound::PlaySound(UiSound::Close);
}

void MateTaskDetail::OnClickResetMateSlot(size_t place) {
    // The picker's list was made for the uids as they were, so it closes before they change.
    mateSelectUI->Close();
    uids[place] = 0;
    ShowPlaces();
}

void MateTaskDetail::OnClickAutoSelect() {
    mateSelectUI->Close();
    // The old list is kept to tell whether anyone was added; if not, there is no sound.
    std::vector<int> before = std::exchange(uids, BindedData->FillPlaces(uids));
    ShowPlaces();

    if (uids != before) ORVSound::PlaySingleSound("yinxiao_gui_zhuangbei");
    // A 0 that is left means a place nobody could fill. Those filled stay filled.
    if (std::ranges::count(uids, 0)) GameUIController::ShowAlert("not_enough_mates_for_task");
}

// Leaving and coming home

void MateTaskDetail::OnClickStartTask() {
    mateSelectUI->Close();
    // After a failed start the chosen mates stay in their places.
    if (!MateTaskSystem::StartTask(BindedData, uids))
        return GameUIController::ShowAlert("dialog_mate_task_detail_failed_to_start_2");

    UpdateView();
}

void MateTaskDetail::OnHurried() {
    UpdateView();
    // An ad may only shorten the wait, so the claim follows at once only if the task is now
    // complete.
    if (_shownState == Complete) ProcessClickClaim();
}

void MateTaskDetail::ProcessClickClaim() {
    // No Close after a claim: the listener in OnEnabled closes the panel once the task is off the
    // list.
    if (!MateTaskSystem::ClaimTaskReward(BindedData)) return GameUIController::ShowAlert("failed_to_claim_mate_task");

    GameEventDataContainer::LogButtonInteractionDetail("claim_mate_task", "mate", "mate_task");
}
}
