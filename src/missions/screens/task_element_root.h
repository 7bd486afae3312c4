// A page of the task dialog: the tasks of the day or of the week, their milestones on a bar, and the time until new
// ones come.
#pragma once
#include "engine/ui/cell_list.h"
#include "engine/ui/countdown.h"
#include "task_element_ui.h"

namespace Orvane {

// The bar of three milestones. Each has its fixed place on it, however many tasks lie between them.
class ProgressRoot {
public:
    static constexpr std::array<float, 3> scaleFactor = {.37f, .68f, 1};

    void Set(size_t index, int current, int target);
    float Fill() const;

private:
    std::array<float, 3> currents{}, targets{1, 1, 1};
};

class TaskElementRoot : public Component {
public:
    void Open();  // from its top
    void UpdateView();

protected:
    void OnEnabled() override;

private:
    void ShowMilestones(std::vector<std::shared_ptr<PlayerTask>> milestones);
    void ShowTimeLeft();

    eTaskGroup Group = eTaskGroup::None;
    Ref<CellList> taskElementUIs;
    std::vector<Ref<TaskElementUI>> filteredTaskElementUIs;  // the milestones
    Ref<Gauge> progressBar;
    Ref<Text> _claimed;
    Ref<Countdown> remainedTimeText;
    FIELDS(Group, taskElementUIs, filteredTaskElementUIs, progressBar, _claimed, remainedTimeText)
};
}
