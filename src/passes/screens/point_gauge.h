// A gauge that comes up where it hides nothing when points are gained: between the battle's keys, or below a window. It
// counts the gain, runs through every grade that was passed since it last looked, and goes again. A press sends it away
// early.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/gauge.h"

namespace Orvane {

class PointGauge : public Button {
public:
    void Close();

protected:
    struct Standing {
        int grade = 0, point = 0;
        auto operator<=>(const Standing&) const = default;
    };
    Standing Now() const { return {CurrentGrade(), CurrentPoint()}; }
    bool HasShown(Standing standing) const { return _last == standing; }

    // Called before and after each gain: shows what has come since it last did, once there is room and no other
    // gauge is shown. The first call only looks.
    void ShowIncrease();
    void OnMade() override;
    void OnFrame() override;

    virtual int CurrentGrade() const = 0;
    virtual int CurrentPoint() const = 0;
    virtual int Need(int grade) const = 0;                     // to leave it, as the gauge shows it
    virtual int Cost(int grade) const { return Need(grade); }  // and in truth
    virtual void ShowGrade(int grade) = 0;                     // the labels at both ends
    virtual void MoveBar(float to);
    virtual void OnGain() {}
    virtual void OnGradeReached(int /*grade*/) {}

    Ref<Text> increasedText, pointValueText, fromText, toText;
    Ref<Gauge> gaugeBar;
    Ref<EffectView> fxLevelUp;
    FIELDS_OF(Button, increasedText, pointValueText, fromText, toText, gaugeBar, fxLevelUp)

private:
    float Proportion(Standing standing) const;
    void LookAfter(float seconds);
    bool HasRoom() const;
    bool IsOtherShown() const;
    void Compare();
    void TakePlace();
    void ShowGain(Standing from, Standing to);
    void UpdateUI(Standing from);  // one grade
    void LeaveAfter(float seconds);
    void Leave();

    std::optional<Standing> _last;
    Standing _from;  // where the gain that is shown has begun
    std::optional<Vec2> _place;
    double _cameAt = 0;  // the last gain, on the player's clock
    bool animating = false;
    Tween _waiting, _gainCount, _pointCount, _steps, _closing;
};
}
