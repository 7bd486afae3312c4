#include "background.h"

#include "engine/ui/graphics.h"

namespace Orvane {
COMPONENT(Background)

std::vector<Scenery*> Background::Parts() const {
    std::vector<Scenery*> parts;
    GetNode().CollectBelow(parts);
    return parts;
}

void Background::OnEnabled() {
    if (!Graphics::Get().HasScreen()) return;

    if (!std::exchange(_isLaidOut, true))
        for (Scenery* part : Parts()) {
            part->LayOut();
            std::ranges::copy(part->Wishes(), std::back_inserter(_wishes));
        }
    Graphics::Get().pictures.Prepare(_wishes);
}

void Background::Release() {
    std::vector<std::string> names;
    for (const PictureWish& wish : std::exchange(_wishes, {})) names.push_back(wish.name);
    Graphics::Get().pictures.Release(names);

    for (Scenery* part : Parts()) part->Clear();
    _isLaidOut = false;
}
}
