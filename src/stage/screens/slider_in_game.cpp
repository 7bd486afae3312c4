#include "slider_in_game.h"

#include "engine/drawing/painter.h"
#include "engine/ui/motions.h"
#include "stage/orv_game.h"
#include "ui/color_changer_game_slider.h"

namespace Orvane {
COMPONENT(SliderInGame)

namespace {
constexpr float TWEEN_TIME = .2f;  // of one fill
constexpr int MAX_ITER = 10;       // layers that one change runs through
constexpr float HopHeight = -100, HopSeconds = .65f;

// From the bottom one, 0. A layer that is exactly full is not the next one.
int LayerOf(float per, int layers) { return ToWhole<int>((double(per) - 1e-7) * layers); }
}

void SliderInGame::SetActive(bool active) {
    _hop.Kill();

    // It goes on filling while it leaves: the last blow and the end of the stage come in one frame.
    if (!active) {
        if (!_root->IsSwitchedOn()) return;
        _hop = JumpTo(*_root, _closePos, HopHeight, HopSeconds).Delay(1).Real();
        _hop.OnComplete([this] { _root->SetActive(false); });
        return;
    }

    StopFilling();
    if (_type == eSliderInGameType::Boss) ChangeComponents(ORVGame::StageType() == eStageType::Master);
    ForgetLayers();
    if (auto* colours = Bar().Find<ColorChangerGameSlider>()) colours->InitFill();
    textDescs[_layout]->Set("--");
    Bar().SetValue(0);

    if (!_root->IsSwitchedOn()) _root->SetPosition(_closePos);
    _root->SetActive(true);
    _hop = JumpTo(*_root, _openPos, HopHeight, HopSeconds);
}

// Its way in and out leads through the stage's plate and the top bar: it is not seen there.
void SliderInGame::OnDraw(Painter& painter) {
    constexpr float fadingWay = 90;
    painter.now.alpha *= std::clamp(1 - (_root->Position().y - _openPos.y) / fadingWay, 0.f, 1.f);
}

void SliderInGame::ChangeComponents(bool isMaster) {
    _layout = isMaster;
    for (size_t i = 0; i < sliders.size(); ++i) sliders[i]->GetNode().SetActive(i == _layout);
}

void SliderInGame::ForgetLayers() {
    prevPer = 1;
    leftIter = 0;
}

void SliderInGame::SetSubDescText(const std::string& text) {
    if (_txtSubDesc) _txtSubDesc->Set(text);
}

void SliderInGame::ValueChangeSlider(float per, const std::string& text, int hpBarMultiple) {
    StopFilling();
    textDescs[_layout]->Set(text);
    Text* line = _layout < textLines.size() ? textLines[_layout].Get() : nullptr;
    if (line) line->GetNode().SetActive(hpBarMultiple > 1);

    if (hpBarMultiple < 2) {
        Fill(std::clamp(per, 0.f, 1.f), TWEEN_TIME);
        return;
    }

    int before = LayerOf(std::exchange(prevPer, per), hpBarMultiple);
    int after = LayerOf(per, hpBarMultiple);
    if (line) line->Set("X " + std::to_string(after + 1));
    leftIter += std::clamp(before - after, -MAX_ITER, MAX_ITER);
    enabled.Start([=, this] { return RunThroughLayers(per, hpBarMultiple, before, after); });
}

Routine SliderInGame::RunThroughLayers(float per, int layers, int before, int after) {
    while (leftIter != 0) {
        bool loses = leftIter > 0;
        co_await Fill(loses ? 0 : 1, TWEEN_TIME / float(std::abs(leftIter)) * Bar().Value());

        leftIter += loses ? -1 : 1;
        bool isLast = loses ? after == 0 && leftIter < 2 : before == 0 && leftIter >= -1;
        if (auto* colours = Bar().Find<ColorChangerGameSlider>()) colours->ChangeFill(isLast);
        Bar().SetValue(loses ? 1 : 0);
        co_await NextStep{};
    }
    Fill(std::clamp(per * float(layers) - float(after), 0.f, 1.f), TWEEN_TIME);
}

Tween SliderInGame::Fill(float goal, float seconds) { return _filling = Bar().SetValue(goal, seconds); }

void SliderInGame::StopFilling() {
    enabled.StopAll();
    _filling.Kill();
}
}
