// A clover's cell: its level, its stat and the time that is left. A press raises it or switches it on; the fifth also
// chooses the speed of the game.
#pragma once
#include "data/tables/collection_rows.h"
#include "engine/ui/button.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/gauge.h"

namespace Orvane {

class PartClover : public Component {
public:
    void Init(int slot);  // a CloverSlot
    void RefreshUI();

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    void RefreshBuffTime();
    void RefreshExp();
    void RefreshGameSpeedBtn();

    void OnClickButton();
    void OnClickGameSpeed(int addIdx);
    void ActivateBuff();
    void Celebrate();

    CloverSlot _slot = CloverSlot::Attack;
    const CloverSpecData* _spec = nullptr;
    float _tick = 0;

    Color _gaugeOnColor, _gaugeOffColor;
    Ref<Button> _btn, _goLeftBtn, _goRightBtn;
    Ref<Text> _txtStatName, _txtStatValue, _txtLevel, _txtTime;
    Ref<Image> _imgStat, _imgCoolTime;
    Ref<Gauge> _imgExpGauge;
    Ref<Node> _plant, _goWake, _goAdsIcon, _goGameSpeedButton, _goLevelUpIcon, _goFxLevelUp, _goActiveBg, _goFxActive,
        _goMax;
    FIELDS(_gaugeOnColor, _gaugeOffColor, _btn, _goLeftBtn, _goRightBtn, _txtStatName, _txtStatValue, _txtLevel,
           _txtTime, _imgStat, _imgCoolTime, _imgExpGauge, _plant, _goWake, _goAdsIcon, _goGameSpeedButton,
           _goLevelUpIcon, _goFxLevelUp, _goActiveBg, _goFxActive, _goMax)
};
}
