// Asks before gems are spent on goods of the shop.
#pragma once
#include "ui/dialog_model.h"

namespace Orvane {

class DialogCurruncyConsume : public DialogModel {
public:
    // The callback pays, or says what is missing.
    void Init(std::function<void()> callBack, int gemCnt, int rewardCnt, const std::string& sprite,
              const std::string& name);

protected:
    void OnCreated() override;

private:
    void ShowPrice(int gemCnt);
    void OnClickOk();

    std::function<void()> _callBack;

    Ref<Image> _imgThum;
    Ref<Text> _txtCnt, _txtRewardCnt, _txtTitle;
    Ref<Button> _ok;
    FIELDS_OF(DialogModel, _imgThum, _txtCnt, _txtRewardCnt, _txtTitle, _ok)
};
}
