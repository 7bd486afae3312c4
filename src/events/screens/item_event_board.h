// A tile of the dice board: the start, an arrow that pushes the token on, or a reward.
#pragma once
#include "data/tables/event_rows.h"
#include "engine/time/tween.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class ItemEventBoard : public Component {
public:
    void SetData(const SeasonEventBoardSpecData& data);
    const SeasonEventBoardSpecData& Data() const { return *_data; }
    Vec2 Pos() const { return GetNode().Position(); }
    std::string GetMoveInfo() const;  // "3 forward!"; empty unless it pushes

    void Select(bool isSelect);
    void ShowTurnEffect() { goTurnEffect->Play(); }

private:
    const SeasonEventBoardSpecData* _data = nullptr;

    Ref<Text> textAmount, textMove;
    Ref<Image> rewardItem;
    Ref<Node> goReward, goMoveForward, goMoveBack, goSelect, goStart;
    Ref<EffectView> goTurnEffect;
    FIELDS(textAmount, textMove, rewardItem, goReward, goMoveForward, goMoveBack, goSelect, goStart, goTurnEffect)
};
}
