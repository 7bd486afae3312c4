// What a mate can do: a line for each of its grades, and at the top grade its element.
#pragma once
#include "data/save/mates/mate.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class MateAbilities : public Component {
public:
    void Show(const Mate& mate);
    void ShowPreview(const Mate& next);  // of a merge: what it adds is marked, and the element is not given away

private:
    void ShowElement(int element, const std::string& name, const std::string& description);

    std::vector<Ref<Node>> descRoots, newTags;
    std::vector<Ref<Text>> descs;
    Ref<Node> elemDescRoot;
    Ref<Image> elementIcon;
    Ref<Text> _elementTitle, textElemDesc;
    FIELDS(descRoots, newTags, descs, elemDescRoot, elementIcon, _elementTitle, textElemDesc)
};
}
