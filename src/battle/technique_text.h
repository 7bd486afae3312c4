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
    void OnLateFrame() override { KeepOffWords(); }
    void KeepInView();
    void KeepOffWords();

    Ref<Text> _txtDesc;
    Ref<Group> _cg;
    FIELDS(_txtDesc, _cg)
};
}
