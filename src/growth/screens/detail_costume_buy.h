// The purchase popup of a costume: its full price, and the lower one that its task opens.
#pragma once
#include "engine/ui/gauge.h"
#include "icon_costume.h"
#include "ui/button_currency.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DetailCostumeBuy : public DialogModel {
public:
    void Init(const SkinSpecData& spec);  // and opens it

    const SkinSpecData* _spec = nullptr;
    Ref<ButtonCurrency> _buy, _saleBuy;  // the wardrobe listens to them

private:
    void UpdateView();

    Ref<IconCostume> _icon;
    Ref<Text> _title, _txtStats1, _txtStats2, _txtTaskDesc, _txtTaskCnt;
    Ref<Gauge> _sldTask;
    Ref<Node> _goBuyOn, _goBuyOff;  // the task is done, or not
    FIELDS_OF(DialogModel, _buy, _saleBuy, _icon, _title, _txtStats1, _txtStats2, _txtTaskDesc, _txtTaskCnt, _sldTask,
              _goBuyOn, _goBuyOff)
};
}
