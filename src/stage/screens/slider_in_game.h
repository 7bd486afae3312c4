// One of the bars at the top of the battle: kills of the wave, a boss's health, a side dungeon's progress. It hops in
// and out, and a bar of many layers runs through each layer that is lost.
#pragma once
#include "engine/ui/gauge.h"
#include "engine/ui/text.h"
#include "stage/slider_type.h"

namespace Orvane {

class SliderInGame : public Component {
public:
    void SetActive(bool active);  // it leaves a second later
    void ValueChangeSlider(float per, const std::string& text, int hpBarMultiple = 1);
    void SetSubDescText(const std::string& text);
    void ForgetLayers();  // all are there again

protected:
    void OnDraw(Painter& painter) override;

private:
    Routine RunThroughLayers(float per, int layers, int before, int after);
    Tween Fill(float goal, float seconds);
    void StopFilling();
    void ChangeComponents(bool isMaster);
    Gauge& Bar() const { return *sliders[_layout]; }

    float prevPer = 1;
    int leftIter = 0;  // layers that are still to run out; below 0, to come back
    size_t _layout = 0;
    Tween _filling, _hop;

    eSliderInGameType _type{};
    Vec2 _openPos, _closePos;
    Ref<Node> _root;
    // One of each for every layout. The boss's bar has a second one for the master dungeon.
    std::vector<Ref<Gauge>> sliders;
    std::vector<Ref<Text>> textDescs, textLines;
    Optional<Text> _txtSubDesc;
    FIELDS(_type, _openPos, _closePos, _root, sliders, textDescs, textLines, _txtSubDesc)
};
}
