// The odds of a mate box, a line for each grade, from the rows by which its mates are drawn.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

struct CageSpecData;

class CageChances : public Component {
public:
    void UpdateChances(const CageSpecData& cage);

private:
    std::vector<Ref<Node>> _lines;
    std::vector<Ref<Image>> chanceGradeIcons;
    std::vector<Ref<Text>> chanceGradeDesc, chanceValues;
    FIELDS(_lines, chanceGradeIcons, chanceGradeDesc, chanceValues)
};
}
