#include "hurry.h"

#include "engine/time/tween.h"
#include "group.h"

namespace Orvane::inline Engine {

void ShowSheet(Node& sheet) {
    Tweens::Get().KillAllOf(sheet);
    sheet.Find<Group>()->alpha = 1;
    sheet.SetActive(true);
}

void HideSheet(Node& sheet) {
    sheet.Find<Group>()->alpha = 0;
    After(HurrySeconds, [&sheet] { sheet.SetActive(false); }).Real().Of(sheet);
}
}
