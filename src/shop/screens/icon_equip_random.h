// An icon that pops through a list of pictures, one a second: for what the player chooses later.
#pragma once
#include "engine/ui/image.h"

namespace Orvane {

class IconEquipRandom : public Component {
protected:
    void OnEnabled() override;

private:
    Routine Cycle();
    void ChangeIcon();

    size_t _activeIdx = 0;  // of the next picture

    Ref<Image> imageRandom;
    std::vector<std::string> listIconSprite;
    FIELDS(imageRandom, listIconSprite)
};
}
