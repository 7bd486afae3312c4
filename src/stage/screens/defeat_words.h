// A word on what went wrong, after a lost run. It comes with the night and stays over the field, until it can have been
// read, a talk begins, another stage is entered or the hero flies off.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/group.h"
#include "engine/ui/text.h"

namespace Orvane {

class DefeatWords : public Component {
public:
    // `isLasting`: the advice still holds when the next fight has begun.
    void Tell(std::string_view reason, const std::string& advice, bool isLasting);

protected:
    void OnFrame() override;

private:
    Tween _showing;
    bool _isLasting = false;
    Ref<Group> _group;
    Ref<Text> _cause, _advice;
    FIELDS(_group, _cause, _advice)
};
}
