/*
 * Gives both close buttons of a panel the same handler, and pops up nodes with a short spring.
 */
#include "card_panel.h"

#include "ui/flourishes.h"

namespace Orvane {
COMPONENT(CardPanel)

void CardPanel::OnCreated() {
    closeButton->OnClick([this] { Close(); });
    closeButtonRect->OnClick([this] { Close(); });
}

void PopUp(Node& panel) {
    constexpr float seconds = .1f;
    panel.SetActive(true);
    // A pop-up still running on this node would pull against the new one.
    Tweens::Get().KillAllOf(panel);
    SpringFrom(panel, 0, seconds);
}
}
