// The caption of a collected pick-up: says what it gave, rises, and fades.
#pragma once
#include "engine/ui/group.h"
#include "engine/ui/text.h"
#include "technique.h"

namespace Orvane {

class TechniqueText : public Component {
public:
    void Init(const Technique& gimmick);

private:
    void OnLateFrame() override { KeepOffOthers(); }
    void KeepInView();
    void KeepOffOthers();
    Rect Area() const;  // on the screen, of what can be read

    float _lift = 0;  // above its place

    Ref<Text> _txtDesc;
    Ref<Group> _cg;
    FIELDS(_txtDesc, _cg)
};
}
