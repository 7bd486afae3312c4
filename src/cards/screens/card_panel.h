// A small panel that pops up over a card screen. Its close key or a touch beside it puts it away.
//
//   <CardPanel name="guideRoot" style="popover"><CardPanelShade/><CardPanelFrame> … </CardPanelFrame></CardPanel>
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class CardPanel : public Component {
public:
    void Open() { GetNode().SetActive(true); }
    void Close() { GetNode().SetActive(false); }

protected:
    void OnCreated() override;

    Ref<Button> closeButton, closeButtonRect;  // the red key, and all around the panel
    FIELDS(closeButton, closeButtonRect)
};

// For the panels that are part of their page.
void PopUp(Node& panel);
}
