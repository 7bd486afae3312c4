/*
 * Fills the two title items of the panel, hiding one that has no title and giving the won title
 * twice the icon width of the next.
 */
#include "ui_title_data_reward.h"

namespace Orvane {
COMPONENT(UITitleDataReward)

namespace {
constexpr float CurrentIconWidth = 220, NextIconWidth = 110;

void ShowTitleIn(DataItemTitle& item, std::shared_ptr<TitleData> title, float iconWidth) {
    // Tested before the move below, which leaves title null.
    item.GetNode().SetActive(title != nullptr);
    item.SetTitleDataRestrictSize(std::move(title), iconWidth);
    item.UpdateView();
}
}

void UITitleDataReward::SetReward(std::shared_ptr<TitleData> current, std::shared_ptr<TitleData> next) {
    ShowTitleIn(*_currentRewardItem, std::move(current), CurrentIconWidth);
    ShowTitleIn(*_nextRewardItem, std::move(next), NextIconWidth);
}
}
