// The mate dialog: boxes, the mates themselves and their expeditions, each a page with a prefab of its own. It decides
// which page is shown, switches the mate presets, and sells the second purification slot.
#pragma once
#include "ui/box_currency.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class MateTaskUI;
class MateView;
class SpawningPool;

class DialogMate : public DialogModel {
public:
    enum class Page { Boxes = 1, Mates, Expeditions };

    static bool IsLocked(Page page);
    void OnClickChangeView(Page page) { selectGroup->OnPressTabButton(int(page)); }  // a locked one says so
    void UpdateView();

    void OnChangePreset(int presetId);
    void OpenPurificationSlotBuyDialog();

protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    Page ViewIndex() const { return Page(selectGroup->Selected()); }
    void OnClickBuySlot();

    Ref<SelectTeam> selectGroup;
    std::vector<Ref<Node>> _pages;  // one for each tab
    Ref<SpawningPool> spawningPool;
    Ref<MateView> _mates;
    Ref<MateTaskUI> mateTaskUI;
    Ref<Tabs> presetButtons;
    Ref<Button> buttonCollections;

    Ref<Node> purchaseSlotDialogRoot;
    Ref<BoxCurrency> purchaseSlotPriceText;
    Ref<Button> purchaseSlotButton, purchaseDialogCloseButton;
    FIELDS_OF(DialogModel, selectGroup, _pages, spawningPool, _mates, mateTaskUI, presetButtons, buttonCollections,
              purchaseSlotDialogRoot, purchaseSlotPriceText, purchaseSlotButton, purchaseDialogCloseButton)
};
}
