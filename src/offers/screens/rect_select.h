// The selector of an offer with a choice: two arrows leaf through the picks, and below stands all that the pick may
// bring. One is for the kinds of equipment, one for the mates' regions.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {

class RectSelect : public Component {
public:
    static constexpr int OfferedGrade = 5;

    int GetIndex() const { return _index; }  // the pick, from 1; 0: none yet
    void Reset();

    Event<> onPicked;
    Event<int> onInspected;  // the table's id of a piece or a mate

protected:
    struct Candidate {
        int id;
        RewardData look;
    };

    struct Pick {
        std::string nameKey, picture;
        std::vector<Candidate> candidates;
    };

    virtual int PickCount() const = 0;
    virtual Pick Describe(int pick) const = 0;
    void OnMade() override;

    Ref<Button> _btnLeft, _btnRight;
    Ref<Image> _icon;
    Ref<Text> _txtName;
    Ref<Node> _goList, _goNonSelect;
    std::vector<Ref<Button>> _cells;
    std::vector<Ref<PartReward>> _cellRewards;
    FIELDS(_btnLeft, _btnRight, _icon, _txtName, _goList, _goNonSelect, _cells, _cellRewards)

private:
    void Select(int pick);
    void RefreshUI();
    void PulseArrows(bool isPulsing);

    int _index = 0;
    Tween _pulse;
};

// The four weapon classes, then helmet to ring.
class RectSelectEquipment : public RectSelect {
    int PickCount() const override;
    Pick Describe(int pick) const override;
    FIELDS_OF(RectSelect)
};

class RectSelectArea : public RectSelect {
    int PickCount() const override;
    Pick Describe(int pick) const override;
    FIELDS_OF(RectSelect)
};
}
