// The cell of a rune, or of a place for one: empty, locked, or ready to be bought.
#pragma once
#include "engine/ui/button.h"
#include "ui_notification.h"

namespace Orvane {

struct Rune;

class SlotRune : public Button {
public:
    static constexpr int Price = 100;  // of one more place

    void SetLock();
    void SetEmpty();
    bool SetToLock(int slotIndex, int level);  // a place not owned yet; true: at this level it can be bought
    void SetData(std::shared_ptr<Rune> rune);  // none: locked
    void UpdateSlot();                         // after IsSelected has changed
    void OnClickSlot();

    const std::shared_ptr<Rune>& BindedData() const { return _rune; }
    UINotification& Noti() const { return *notificationUI; }

    bool IsSelected = false;
    std::function<void(SlotRune&)> OnSlotClicked;

    Ref<Image> addSlotIcon;  // a plus, unless its screen shows that the place costs gems
    Ref<Node> lockIcon, _goEqFx;
    Optional<Node> outLine;
    Ref<Text> txtUnlockLv;  // for its screen to fill
    Ref<UINotification> notificationUI;
    FIELDS_OF(Button, addSlotIcon, lockIcon, _goEqFx, outLine, txtUnlockLv, notificationUI)

protected:
    void OnCreated() override;

private:
    std::shared_ptr<Rune> _rune;
};
}
