#include "themed.h"
#include "user_interface.h"

namespace Orvane::inline Engine {

TRAIT(Themed)

void Themed::OnMade() {
    auto show = [this] { GetNode().SetActive(UserInterface::Get().theme == theme); };
    Hear(UserInterface::Get().onThemeChanged, show);
    show();
}
}
