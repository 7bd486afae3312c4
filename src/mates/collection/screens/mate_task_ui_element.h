// One row of the list of expeditions: its reward, whom it asks for or how far it has come, and the key to go on.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/gauge.h"

namespace Orvane {

class MateTaskConditionSlot;
class MateTaskScene;
class PartReward;
struct MateTask;

class MateTaskUIElement : public Component {
public:
    void SetData(std::shared_ptr<MateTask> task);
    void UpdateTime();
    const std::shared_ptr<MateTask>& Data() const { return BindedData; }

    std::function<void()> onClickItem;

protected:
    void OnCreated() override;

private:
    void ShowConditions();
    void OnClickClaimReward();

    std::shared_ptr<MateTask> BindedData;

    Ref<Button> buttonStart, buttonAccelerate, buttonClaimReward;
    std::vector<Ref<MateTaskConditionSlot>> mateConditionSlots;
    Ref<Text> duartion, taskName;
    Ref<MateTaskScene> _scene;
    Ref<PartReward> cellReward;
    Ref<Gauge> progressBar;
    std::vector<Ref<Node>> activeOnWait, activeOnProgress, activeOnComplete;
    FIELDS(buttonStart, buttonAccelerate, buttonClaimReward, mateConditionSlots, duartion, taskName, _scene, cellReward,
           progressBar, activeOnWait, activeOnProgress, activeOnComplete)
};
}
