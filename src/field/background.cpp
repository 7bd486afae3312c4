#include "background.h"

#include "engine/ui/graphics.h"

namespace Orvane {
COMPONENT(Background)

void Background::OnCreated() {
    if (!Graphics::Get().HasScreen()) return;

    std::vector<Scenery*> parts;
    GetNode().CollectBelow(parts);
    for (Scenery* part : parts) {
        part->LayOut();
        std::ranges::copy(part->Wishes(), std::back_inserter(_wishes));
    }
}

void Background::LoadPictures() { Graphics::Get().pictures.Prepare(_wishes); }

void Background::ReleasePictures() {
    std::vector<std::string> names;
    for (const PictureWish& wish : _wishes) names.push_back(wish.name);
    Graphics::Get().pictures.Release(names);
}
}
