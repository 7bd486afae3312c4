// The row of one task: what it asks for, how far it is, its reward, and the key that claims it or leads to where it is
// done. A milestone is the same with less around it.
#pragma once
#include "data/save/missions/player_task.h"
#include "engine/ui/button.h"
#include "engine/ui/gauge.h"
#include "rewards/screens/part_reward.h"
#include "ui/ui_notification.h"

namespace Orvane {

class DialogModel;

class TaskElementUI : public Component {
public:
    void SetTask(std::shared_ptr<PlayerTask> task);  // one that has its row in the table

    // Closes the dialog and goes where such a task is done, if that is a place.
    static void LeadTo(std::string_view taskType, DialogModel& from);

protected:
    void OnMade() override;
    void OnEnabled() override;

private:
    void UpdateView();
    void OnClickClaim();
    void OnClickCell() const;
    void OnClickNavigate() const;

    std::shared_ptr<PlayerTask> BindedData;

    Ref<UINotification> noti;
    Ref<PartReward> cellReward;
    Ref<Button> buttonClaim;
    Ref<Node> completedIcon;

    // Of a row
    Optional<Text> title, progress;
    Optional<Gauge> gauge;
    Optional<Button> buttonNavigate;
    Optional<Node> buttonDisabled;

    // Of a milestone
    Optional<Text> progressOnlyTarget;
    Optional<Button> buttonRewardCell;
    Optional<Node> lockedIcon;
    FIELDS(noti, cellReward, buttonClaim, completedIcon, title, progress, gauge, buttonNavigate, buttonDisabled,
           progressOnlyTarget, buttonRewardCell, lockedIcon)
};
}
