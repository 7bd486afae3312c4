#include "back_key.h"

#include "effects/orv_sound.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/pop_in.h"

namespace Orvane {
TRAIT(BackKey)

namespace {
// The canvas draws them above all panels, in the order in which they came.
bool CloseLastPopIn(const Node& dialog) {
    const Canvas* canvas = CanvasOf(dialog);
    if (!canvas) return false;

    const auto& raised = canvas->Raised();
    auto last = std::find_if(raised.rbegin(), raised.rend(), [&](const Ref<Node>& node) {
        return node && node->IsActive() && node->IsIn(dialog) && node->Find<PopIn>();
    });
    if (last == raised.rend()) return false;

    (*last)->SetActive(false);
    ORVSound::PlaySound(UiSound::Close);
    return true;
}

bool PressLastMarkedKey(const Node& dialog) {
    std::vector<BackKey*> marks;
    dialog.CollectBelow(marks);
    std::erase_if(marks, [](BackKey* mark) { return !mark->IsActive(); });
    if (marks.empty()) return false;

    Button& key = *marks.back()->Find<Button>();
    if (!key.sound.empty()) ORVSound::PlaySound(key.sound);
    key.Click();
    return true;
}
}

bool BackKey::CloseTopmostIn(const Node& dialog) { return CloseLastPopIn(dialog) || PressLastMarkedKey(dialog); }
}
