// A line of the list of titles, with the key that puts the title on, takes it off, or leads to where it is won.
#pragma once
#include "data_item_title.h"
#include "engine/ui/button.h"
#include "ui/effective_scroll.h"

namespace Orvane {

class TitleDataPart : public EffectiveScrollItem<std::shared_ptr<TitleData>> {
public:
    void UpdateView(const std::shared_ptr<TitleData>& title) override;

protected:
    void OnCreated() override;

private:
    void OnClickEquip();
    void OnClickNavigate();

    Ref<DataItemTitle> _titleDataItem;
    Ref<Button> _equipButton, _unequipButton, _navigateButton;
    Ref<Node> _rectOnStateUnlocked, _rectOnStateLocked, _rectOnStateEquipped;
    Ref<Text> _floor;
    FIELDS(_titleDataItem, _equipButton, _unequipButton, _navigateButton, _rectOnStateUnlocked, _rectOnStateLocked,
           _rectOnStateEquipped, _floor)
};
}
