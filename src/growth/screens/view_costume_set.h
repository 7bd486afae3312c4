// The set panel of a costume: what one, two and three parts of its set add, and how many of them are owned.
#pragma once
#include "engine/ui/text.h"

namespace Orvane {

struct SkinSpecData;

class ViewCostumeSet : public Component {
public:
    void Init(const SkinSpecData& costume);  // one without a set hides it

    // One thing that a costume gives, in the player's language.
    static std::string Describe(const std::string& statKey, float value);
    static void ShowEffect(Text& line, const std::string& statKey, float value);  // an empty key hides it

private:
    Ref<Text> textSetTitle;
    std::vector<Ref<Text>> textSetTitleList, textSetDescList;
    std::vector<Ref<Node>> _reached;  // the tick of each line
    FIELDS(textSetTitle, textSetTitleList, textSetDescList, _reached)
};
}
