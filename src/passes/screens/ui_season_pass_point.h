// The HUD's gauge of season pass points. Its grades are the steps done, and then the levels of the chest.
#pragma once
#include "data/save/shop/season_pass_info.h"
#include "pass_gauge.h"

namespace Orvane {

class UISeasonPassPoint : public PassGauge {
public:
    void UpdateLastPointAndGrade(eSeasonTaskType taskType, int taskValue);

private:
    int CurrentGrade() const override;
    int CurrentPoint() const override;
    int Need(int grade) const override;
    void ShowGrade(int grade) override;
    void OnGradeReached(int grade) override;

    FIELDS_OF(PassGauge)
};
}
