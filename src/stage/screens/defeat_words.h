// A word on what went wrong, after a lost run. It comes with the night and stays over the field, until it can have been
// read, another stage is entered or the hero flies off.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/group.h"
#include "engine/ui/text.h"

namespace Orvane {

class DefeatWords : public Component {
public:
    void Tell(std::string_view reason, const std::string& advice);

protected:
    void OnLateFrame() override;  // after the tween

private:
    Tween _showing;
    float _shownFor = 0;  // of the seconds in which they appear
    Ref<Group> _group;
    Ref<Text> _cause, _advice;
    FIELDS(_group, _cause, _advice)
};
}
