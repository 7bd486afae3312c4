#include "bounce_only_first_icon.h"

#include "engine/stores/data_folder.h"
#include "engine/ui/button.h"

namespace Orvane {
TRAIT(BounceOnlyFirstIcon)

void BounceOnlyFirstIcon::OnCreated() {
    if (auto* button = GetNode().FindAbove<Button>()) Hear(button->onClick, [this] { OnClicked(); });
}

void BounceOnlyFirstIcon::OnEnabled() {
    if (!SettingsStore().Has(prefsID)) UIIconNotification::OnEnabled();
}

void BounceOnlyFirstIcon::OnClicked() {
    if (SettingsStore().Has(prefsID)) return;

    SettingsStore().SetInt(prefsID, 1);
    Rest();
}
}
