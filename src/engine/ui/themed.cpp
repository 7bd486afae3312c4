#include "themed.h"
#include "interface.h"

namespace Orvane::inline Engine {

TRAIT(Themed)

void Themed::OnMade() {
    auto show = [this] { GetNode().SetActive(Interface::Get().theme == theme); };
    Hear(Interface::Get().onThemeChanged, show);
    show();
}
}
