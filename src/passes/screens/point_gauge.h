// A gauge that comes up when points are gained: it counts the gain, runs through every grade that was passed, and goes
// again. A press sends it away early. The GainQueue around it says when its turn has come.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/gauge.h"

namespace Orvane {

class PointGauge : public Button {
public:
    struct Standing {
        int grade = 0, point = 0;
        auto operator<=>(const Standing&) const = default;
    };

    // What a deed has earned.
    struct Gain {
        Ref<PointGauge> gauge;
        Standing from, to;
        std::string deed;  // the text for it, with a place for the amount
        int amount = 0;
        double cameAt = 0;  // on the player's clock

        bool IsOfSameDeed(const Gain& other) const { return gauge == other.gauge && deed == other.deed; }
    };

    void Show(const Gain& gain);
    bool IsRead() const;
    void Leave();
    void Close();

protected:
    // Called before and after each gain. The first call only looks.
    void NoteGain(const std::string& deed = "", int amount = 0);
    void OnMade() override;
    void OnFrame() override;

    virtual int CurrentGrade() const = 0;
    virtual int CurrentPoint() const = 0;
    virtual int Need(int grade) const = 0;  // to leave it
    virtual void ShowGrade(int grade) = 0;  // the labels at both ends
    virtual void MoveBar(float to);
    virtual void OnGain(const Gain& /*gain*/) {}
    virtual void OnGradeReached(int /*grade*/) {}

    Ref<Text> increasedText, pointValueText, fromText, toText;
    Ref<Gauge> gaugeBar;
    Ref<EffectView> fxLevelUp;
    FIELDS_OF(Button, increasedText, pointValueText, fromText, toText, gaugeBar, fxLevelUp)

private:
    float Proportion(Standing standing) const;
    void UpdateUI(Standing from);  // one grade

    std::optional<Standing> _noted;  // at the last call
    Standing _end;                   // of the gain that is shown
    double _leavesAt = 0;            // on the player's clock
    bool animating = false;
    Tween _gainCount, _pointCount, _steps;
};
}
