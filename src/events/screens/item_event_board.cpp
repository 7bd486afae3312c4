/*
 * Draws a board tile from its table row and marks it while the token stands there. SetData must
 * come first, since Data and GetMoveInfo read the row it keeps by address.
 */
#include "item_event_board.h"

#include "core/texts.h"
#include "engine/ui/motions.h"
#include "events/dice_board.h"

namespace Orvane {
COMPONENT(ItemEventBoard)

void ItemEventBoard::SetData(const SeasonEventBoardSpecData& data) {
    using enum eEventBoardRewardType;
    _data = &data;

    eEventBoardRewardType type = data.RewardType();
    goStart->SetActive(type == START);
    goMoveForward->SetActive(type == FORWARD);
    goMoveBack->SetActive(type == BACK);
    textMove->Set(GetMoveInfo());

    eItemType reward = DiceBoard::RewardOf(data).itemType;
    goReward->SetActive(reward != eItemType::None);
    rewardItem->SetPicture(fmt::format("items/{}", NameOf(reward)));
    // A tile that pushes tells its count in the move text, so the amount stays empty there.
    textAmount->Set(DiceBoard::PushOf(data) ? "" : Utils::GetThousandCommaText(data.GetRewardCnt()));
}

std::string ItemEventBoard::GetMoveInfo() const {
    int push = DiceBoard::PushOf(*_data);
    if (!push) return "";
    // The sign of the push only picks the phrase; the number in it is the row's count.
    return ToLocalizedString(push > 0 ? "season_event_forward" : "season_event_back", _data->GetRewardCnt());
}

void ItemEventBoard::Select(bool isSelect) {
    constexpr float pressed = .9f, downSeconds = .1f, upSeconds = .2f;
    goSelect->SetActive(isSelect);
    if (!isSelect) return;

    // A dip still running is stopped first, or two sequences would scale the tile at once.
    Tweens::Get().KillAllOf(GetNode());
    Sequence()
        .Append(ScaleTo(GetNode(), pressed, downSeconds).Ease(Ease::Linear))
        .Append(ScaleTo(GetNode(), 1, upSeconds).Ease(Ease::OutBack))
        .Real();
}
}
