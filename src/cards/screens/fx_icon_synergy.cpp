/*
 * Shows the icon of a synergy and, in the inventory's bar, draws the eye to a count that has
 * grown. UpdateView compares the Count and LastCount it is given, so the caller must supply the
 * earlier count. SetText is separate and needs an icon that has the count text and the glow.
 */
#include "fx_icon_synergy.h"

#include "engine/ui/motions.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(FXIconSynergy)

void FXIconSynergy::UpdateView(std::optional<Synergy> synergy) {
    // In the bar a count of 0 hides the icon; elsewhere the count does not matter.
    bool isShown = synergy && (!isInventoryIcon || synergy->Count > 0);
    GetNode().SetActive(isShown);
    if (!isShown) return;

    _current = *synergy;
    synergyIcon->SetPicture(GameResourceController::GetMonsterCardFXIconSynergy(_current.Id));
    if (nameText) nameText->SetKey("synergy_name_" + std::to_string(_current.Id));
    if (!isInventoryIcon) return;

    if (_current.LastCount < _current.Count) OnIncreased();
    // Count is above 0 here, so 0 to 1 plays both effects, while 1 to 2 only swells the box.
    if (_current.LastCount == 0) particleRoot->Play();
}

void FXIconSynergy::ShowAll(const std::vector<Ref<FXIconSynergy>>& icons, const std::vector<Synergy>& synergies) {
    // With two synergies and three icons the third is hidden; synergies beyond the last icon are
    // not shown.
    for (size_t i = 0; i < icons.size(); ++i)
        icons[i]->UpdateView(i < synergies.size() ? std::optional(synergies[i]) : std::nullopt);
}

void FXIconSynergy::SetText(const std::string& text, bool activated) {
    count->Set(text);
    activeGlow->SetActive(activated);
}

void FXIconSynergy::OnIncreased() {
    constexpr float swollen = 1.2f, seconds = .1f;
    Tweens::Get().KillAllOf(*textBoxRoot);
    Sequence()
        .Append(ScaleTo(*textBoxRoot, swollen, seconds).Ease(Ease::OutCirc))
        .Append(ScaleTo(*textBoxRoot, 1, seconds).Ease(Ease::InCirc))
        .Real();
}
}
