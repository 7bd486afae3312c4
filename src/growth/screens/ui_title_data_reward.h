// The title panel of the reward dialog: the title that was won, and the one to be won next.
#pragma once
#include "data_item_title.h"

namespace Orvane {

class UITitleDataReward : public Component {
public:
    void SetReward(std::shared_ptr<TitleData> current, std::shared_ptr<TitleData> next);  // each may be none

private:
    Ref<DataItemTitle> _currentRewardItem, _nextRewardItem;
    FIELDS(_currentRewardItem, _nextRewardItem)
};
}
