// The season pass's dialog: this month's steps with their free and paid rewards, and the chest that follows them.
#pragma once
#include "engine/ui/cell_list.h"
#include "engine/ui/gauge.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogSeasonPass : public DialogModel {
public:
    static void RefreshIfOpened();  // after the purchase, which opens rewards of steps long passed
    static void OnClickBuy();       // the offer of the pass if one runs, else its usual price
    Routine GetReward();            // asks for a review, once all dialogs are closed

protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void OpenUI();
    void InitSetting();
    void ScrollToWhatWaits();
    void RefreshUI();
    void RefreshProgress();
    void UpdateChest();
    void RefreshEndTime();
    Routine UpdateTime();

    Ref<CellList> _steps;
    Ref<Text> _txtSeasonCnt, _txtSeasonEndTime, _txtMyCnt, _txtMyStep, _txtNextStep;
    Ref<Gauge> _sldCul;
    Ref<Button> _goPurchase, _goBenefit, _help;
    Ref<Node> _goPurchaseComplete, _goDesc, goIconJewelLevel;
    std::vector<Ref<Text>> _txtTaskPont;  // by eSeasonTaskType

    Ref<Text> jewelChestAmountText;
    std::vector<Ref<Text>> seasonPassJewelDescTexts;  // three rules; the notes with the pass and without it
    std::vector<Ref<Node>> jewelChestSprites;         // empty, filling, full
    std::vector<Ref<Node>> fxJewelChest;              // with any gems; when it is full
    Ref<Node> goMaxChest, goCurrentChest, jewelMaxTag, _cellSeasonStep;
    FIELDS_OF(DialogModel, _steps, _txtSeasonCnt, _txtSeasonEndTime, _txtMyCnt, _txtMyStep, _txtNextStep, _sldCul,
              _goPurchase, _goBenefit, _help, _goPurchaseComplete, _goDesc, goIconJewelLevel, _txtTaskPont,
              jewelChestAmountText, seasonPassJewelDescTexts, jewelChestSprites, fxJewelChest, goMaxChest,
              goCurrentChest, jewelMaxTag, _cellSeasonStep)
};
}
