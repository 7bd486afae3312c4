// The task dialog: a tab for the tasks of the day, and one for those of the week.
#pragma once
#include "task_element_root.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogTask : public DialogModel {
public:
    void Show(eTaskGroup group) { selectGroup->OnPressTabButton(int(group)); }

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    eTaskGroup View() const { return eTaskGroup(selectGroup->Selected()); }
    void OnSelectTeamChanged();
    void TaskTriggerEvent() const;

    Ref<SelectTeam> selectGroup;
    std::vector<Ref<TaskElementRoot>> roots;  // one for each tab
    FIELDS_OF(DialogModel, selectGroup, roots)
};
}
