// The reward of one level of the card mileage: a row of the list, and the next prize beside the gauge.
#pragma once
#include "cards/monster_card_options.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {

class FreakCardMileageRewardElement : public Component {
public:
    void SetData(const std::vector<MonsterCardMilageReward>& rows);  // the alternatives of one level; none hides it
    void UpdateView();

private:
    void ShowGrades(int lowest, int highest);

    int level = 0;

    Optional<Text> mileageLevelText;
    Optional<Node> checkedRect;
    Ref<PartReward> cellReward;  // with its amount
    Ref<Node> cellRewardRandom;
    std::vector<Ref<Image>> gradeImages;  // the lowest and the highest
    Ref<Node> _gradeDash;
    FIELDS(mileageLevelText, checkedRect, cellReward, cellRewardRandom, gradeImages, _gradeDash)
};
}
