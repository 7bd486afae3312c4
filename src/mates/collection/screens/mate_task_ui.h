// The page of the mate dialog with the expeditions: the list of the day, when the next come, and the player's level.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/cell_list.h"

namespace Orvane {

class MateTaskDetail;
class MateTaskInfoRect;

class MateTaskUI : public Component {
public:
    void UpdateView();

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateTasks();
    void UpdateTimes();
    Routine KeepTime();

    void OnClickMateTaskInfo();
    void OnClickMateTaskLevelInfo();

    int _shownOnTheRoad = 0;

    Ref<Button> mateTaskInfoButton, mateTaskLevelInfoButton;
    Ref<Node> mateTaskInfoToastDialog, emptyAlert;
    Ref<MateTaskInfoRect> mateTaskLevelInfoToastDialog;
    Ref<MateTaskDetail> mateTaskDetail;
    Ref<Text> textLevel, textItemCount, resetAfter, title;
    Ref<CellList> mateTaskUIElementSet;
    FIELDS(mateTaskInfoButton, mateTaskLevelInfoButton, mateTaskInfoToastDialog, emptyAlert,
           mateTaskLevelInfoToastDialog, mateTaskDetail, textLevel, textItemCount, resetAfter, title,
           mateTaskUIElementSet)
};
}
