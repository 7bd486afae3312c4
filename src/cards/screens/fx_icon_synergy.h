// The icon of a synergy: on a card, as a key that explains it, or with its count in the inventory's synergy bar.
#pragma once
#include "data/save/cards/synergy.h"
#include "engine/ui/button.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class FXIconSynergy : public Button {
public:
    void UpdateView(std::optional<Synergy> synergy);  // none hides it
    void SetText(const std::string& text, bool activated);
    const Synergy& Current() const { return _current; }

    // As many icons as there are synergies are shown.
    static void ShowAll(const std::vector<Ref<FXIconSynergy>>& icons, const std::vector<Synergy>& synergies);

private:
    void OnIncreased();

    Synergy _current;

    bool isInventoryIcon = false;
    Ref<Image> synergyIcon;
    Optional<Text> count, nameText;
    Optional<Node> textBoxRoot, activeGlow;
    Optional<EffectView> particleRoot;
    FIELDS_OF(Button, isInventoryIcon, synergyIcon, count, nameText, textBoxRoot, activeGlow, particleRoot)
};
}
