// A word on what went wrong, after a lost run. It comes with the night and stays over the field, until it can have been
// read, another stage is entered or the hero flies off.
#pragma once
#include "engine/ui/group.h"
#include "engine/ui/text.h"

namespace Orvane {

class DefeatWords : public Component {
public:
    void Tell(std::string_view reason, const std::string& advice);

protected:
    void OnFrame() override;

private:
    float _unread = 0;  // seconds
    Ref<Group> _group;
    Ref<Text> _cause, _advice;
    FIELDS(_group, _cause, _advice)
};
}
