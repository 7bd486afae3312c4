// The panel of one expedition. While it waits its places are filled and it is sent off; on the road it can be hurried;
// at home it is claimed.
#pragma once
#include "data/save/mates/mate_task.h"
#include "engine/time/tween.h"
#include "engine/ui/gauge.h"
#include "ui/button_currency.h"

namespace Orvane {

class MateSelectUI;
class MateTaskConditionSlot;
class MateTaskPlace;
class MateTaskScene;
class PartReward;

class MateTaskDetail : public Component {
public:
    void Open(std::shared_ptr<MateTask> task);
    void Close();

    Event<> OnClosed;  // by the player, or because its expedition is gone

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateView();
    void ShowPlaces();
    void ShowTimes();
    Routine UpdateTimers();

    void OnClickSelect(size_t place);
    void OnMateSelected(const Mate& mate);
    void OnSelectClosed();
    void OnClickResetMateSlot(size_t place);
    void OnClickAutoSelect();
    void OnClickStartTask();
    void OnHurried();
    void ProcessClickClaim();

    std::shared_ptr<MateTask> BindedData;
    MateTask::State _shownState = MateTask::State::Wait;
    std::vector<int> uids;  // of the mates that are chosen, place by place; 0: nobody yet
    size_t _choosingFor = 0;
    Tween _slide;

    Ref<Node> root;
    Ref<Text> taskName, remainedTime, expectedTime;
    Ref<MateTaskScene> _scene;
    Ref<PartReward> cellReward;
    Ref<Gauge> progressBar;
    std::vector<Ref<MateTaskPlace>> mateSlots;
    std::vector<Ref<MateTaskConditionSlot>> mateTaskConditionSlots;
    Ref<MateSelectUI> mateSelectUI;
    Ref<Button> buttonClose, buttonBack, buttonCloseSelect, startTaskButton, autoSelectButton, buttonAdReward,
        buttonClaim;
    Ref<ButtonCurrency> buttonJewelReward;
    Ref<Node> waitRoot, onProgressRoot;
    std::vector<Ref<Node>> activeOnProgress, activeOnComplete;
    FIELDS(root, taskName, remainedTime, expectedTime, _scene, cellReward, progressBar, mateSlots,
           mateTaskConditionSlots, mateSelectUI, buttonClose, buttonBack, buttonCloseSelect, startTaskButton,
           autoSelectButton, buttonAdReward, buttonClaim, buttonJewelReward, waitRoot, onProgressRoot, activeOnProgress,
           activeOnComplete)
};
}
