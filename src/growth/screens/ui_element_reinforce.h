// One row of the training dialog: a stat, what training adds to it now and after the next level, and the key that buys
// that level. Presses in quick succession are reported as one.
#pragma once
#include "data/save/growth/reinforce_data_set.h"
#include "engine/time/tween.h"
#include "engine/ui/effect_view.h"
#include "ui/box_currency.h"
#include "ui/button_long_press.h"

namespace Orvane {

class UIElementReinforce : public Component {
public:
    void SetData(std::string type);  // the key of the stat, and of its record in the save
    void UpdateView();

    Event<> OnUpdateLevelUp;  // with each report
    Event<> onTrained;        // at once, as often as the eye can follow

protected:
    void OnCreated() override;

private:
    const ReinforceData& BindedData() const;  // throws before SetData
    std::string WriteValue(uint64_t value) const;
    void OnClickLevelUp();
    void Celebrate();
    static bool CompletesMission();
    void SayWhatIsMissing();
    void Report();

    std::string _type;
    float _bonus = 0;          // share that relics and cards add, as it was when the dialog opened
    bool _hasRefused = false;  // in this press
    Tween _report, _pop;

    Ref<Node> _picture;
    Ref<EffectView> FXReinforce;
    Ref<Text> reinforceName, reinforceLevel, reinforceValue, _nextValue;
    Ref<ButtonLongPress> _levelUp;
    Ref<BoxCurrency> _cost;
    FIELDS(_picture, FXReinforce, reinforceName, reinforceLevel, reinforceValue, _nextValue, _levelUp, _cost)
};
}
