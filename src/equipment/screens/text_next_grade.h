// The value that a stat row will have after a level-up or a merge.
#pragma once
#include "engine/ui/text.h"

namespace Orvane {

class TextNextGrade : public Component {
public:
    void SetText(const std::string& text) { nextGradeStat->Set(text); }
    void SetColor(bool changed);

    Ref<Text> nextGradeStat;
    Ref<Node> newStatIcon;  // the piece does not have this stat yet
    FIELDS(nextGradeStat, newStatIcon)
};
}
