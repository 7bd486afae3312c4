// One purification slot: locked, empty, counting down with its two ways to hurry, or ready to be opened.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/effect_view.h"
#include "ui/button_currency.h"

namespace Orvane {

struct MateBoxItem;

class SlotModelPurification : public Component {
public:
    // To be called by the owner when the boxes may have changed; a change of state in the shown
    // box calls it too.
    void UpdateView();
    void CloseDetail() { detailRoot->SetActive(false); }
    bool Locked() const;

    // Raised by a click on a locked slot; the purchase itself is left to the listener.
    Event<> OnClickBuyPurificationSlot;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowBox();
    void ShowTimes();
    void Stir();
    Routine CountDown();

    void OnClickSlotModel();
    void OpenDetail();

    // Null while the slot is empty, and set only in UpdateView.
    std::shared_ptr<MateBoxItem> _box;
    Subscription _stateChanges;
    Tween _stirring;

    // Counted from one: the slot is open while the capacity is at least this number.
    int slotIndex = 1;
    Ref<Button> slotButton, accelerateButton, touchAlertRect, detailButton, _buy;
    Ref<ButtonCurrency> skipButton;
    Ref<BoxCurrency> priceText;
    Ref<Node> locked, empty, boxRoot, detailRoot;
    // Shown in the states UPDATE and EXPIRE respectively; without a box both lists are hidden.
    std::vector<Ref<Node>> _whileCounting, _whenReady;
    Ref<EffectView> fxOnStart;
    Ref<Text> nameText, gradeText, rewardCountText, stateText, remainedTime, _regionName, _free;
    Ref<Image> boxIcon, areaIcon;
    FIELDS(slotIndex, slotButton, accelerateButton, touchAlertRect, detailButton, _buy, skipButton, priceText, locked,
           empty, boxRoot, detailRoot, _whileCounting, _whenReady, fxOnStart, nameText, gradeText, rewardCountText,
           stateText, remainedTime, _regionName, _free, boxIcon, areaIcon)
};
}
