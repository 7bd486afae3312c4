// The stage panel of the HUD: the stage, the best one, and the way to the next king. It opens the world map.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/button.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/gauge.h"

namespace Orvane {

class ProgressRootWave : public MonoSingleton<ProgressRootWave> {
public:
    void RefreshUI();
    static void CanClaimReward();  // lights the map's red dot while a king's reward waits

    bool emphasizeIncrease = false;  // the next refresh counts up the stages that were jumped

protected:
    void OnStarted() override;

private:
    void ShowStages();
    Routine StartEmphasizeIncrease(uint64_t from);

    uint64_t _lastStage = 0;  // at the refresh before
    Started emphasizeIncreaseCoroutine;

    Ref<Node> _root;
    Ref<Button> buttonWorldmap;
    Ref<Image> imageBoss;
    Ref<Text> txtWaveAndBest, txtBossWave, _txtCounting;
    Ref<Gauge> sldWave, sldBest;
    Ref<EffectView> _fxSprinkles;
    FIELDS(_root, buttonWorldmap, imageBoss, txtWaveAndBest, txtBossWave, _txtCounting, sldWave, sldBest, _fxSprinkles)
};
}
