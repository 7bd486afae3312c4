// A line of the card catalogue. The first line of each grade carries its heading in the margin.
#pragma once
#include "freak_card_part.h"

namespace Orvane {

class CardCatalogueRow : public Component {
public:
    static constexpr size_t Columns = 5;

    struct Line {
        int grade = 0;
        std::string heading;  // the count of its grade; empty in all lines but the first
        MonsterCards cards;
    };
    void Show(const Line& line);

protected:
    void OnCreated() override;

private:
    std::vector<Ref<FreakCardPart>> _cells;
    Ref<Node> _heading;
    Ref<Image> _frame, _letter;
    Ref<Text> _count;
    FIELDS(_cells, _heading, _frame, _letter, _count)
};
}
