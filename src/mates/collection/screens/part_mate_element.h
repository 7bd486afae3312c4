// One element in the collection of mates. What it does is told once the player has had a mate of it.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class PartMateElement : public Component {
public:
    void InitializeCell(int element);
    static bool isLocked(int element);

private:
    Ref<Image> elemIcon;
    Ref<Text> textTitle, textDesc;
    Ref<Node> bgLock;
    FIELDS(elemIcon, textTitle, textDesc, bgLock)
};
}
