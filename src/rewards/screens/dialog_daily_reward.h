// The daily reward: seven gifts, of which one can be collected each day.
#pragma once
#include "part_gift_day.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogDailyReward : public DialogModel {
public:
    void RefreshUI();  // also its key on the HUD, and that key's red dot

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void OnClickCollect();
    static void ShowOnHud(const std::optional<RewardData>& today);

    std::vector<Ref<PartGiftDay>> _cells;
    Ref<Button> _btnCollect, _goClosePanel;
    Ref<Text> _txtMasterDesc;
    FIELDS_OF(DialogModel, _cells, _btnCollect, _goClosePanel, _txtMasterDesc)
};
}
