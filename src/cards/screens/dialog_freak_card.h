// The card dialog behind the second bottom tab: the summon page and the inventory. While a summon builds up, it
// neither turns the page nor closes.
#pragma once
#include "freak_card_inventory_ui.h"
#include "freak_card_summon_ui.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogFreakCard : public DialogModel {
public:
    enum Page { SummonPage = 1, InventoryPage };

    void SetPage(Page page) { selectGroup->OnPressTabButton(page); }
    void UpdateView();

protected:
    bool MayClose() const override { return !monsterCardSummonUI->IsAnimating(); }
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void ClosePanels();

    Ref<SelectTeam> selectGroup;
    Ref<FreakCardSummonUI> monsterCardSummonUI;
    Ref<FreakCardInventoryUI> monsterCardInventoryUI;
    FIELDS_OF(DialogModel, selectGroup, monsterCardSummonUI, monsterCardInventoryUI)
};
}
