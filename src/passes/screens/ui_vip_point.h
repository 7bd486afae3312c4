// The HUD's gauge of VIP points.
#pragma once
#include "icon_vip.h"
#include "point_gauge.h"

namespace Orvane {

class UIVipPoint : public PointGauge {
public:
    void UpdateLastPointAndGrade() { NoteGain(); }

private:
    int CurrentGrade() const override;
    int CurrentPoint() const override;
    int Need(int grade) const override;
    void ShowGrade(int grade) override;
    void MoveBar(float to) override;
    void OnGain(const Gain& gain) override;
    void OnGradeReached(int grade) override;

    bool _showsHighest = false;

    Ref<IconVip> fromText2, toText2;
    FIELDS_OF(PointGauge, fromText2, toText2)
};
}
