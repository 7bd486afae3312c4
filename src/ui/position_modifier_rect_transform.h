// The places of a toast: one for each dialog that it would hide too much of, and one for all other times. It may have
// one of its own for the battle without a dialog, and one for those dialogs that leave the bars free.
//
//   <PositionModifierRectTransform>
//     <PositionSet name="defaultSet" anchoredPosY="250"/>
//     <PositionSet name="inBattle" anchoredPosY="-380"/>
//     <PositionSet name="positionSets" type="DialogReward" anchoredPosY="480"/>
//   </PositionModifierRectTransform>
#pragma once
#include "dialog_type.h"
#include "engine/scene/prefab.h"

namespace Orvane {

class PositionSet : public Component {
public:
    DialogType type = DialogType::None;
    float anchoredPosY = 62;
    Vec2 anchorMin{0, .5f}, anchorMax{1, .5f};
    FIELDS(type, anchoredPosY, anchorMin, anchorMax)
};

class PositionModifierRectTransform : public Component {
public:
    const PositionSet& ForTopDialog() const;

private:
    Ref<PositionSet> defaultSet;
    Optional<PositionSet> inBattle, betweenBars;
    std::vector<Ref<PositionSet>> positionSets;
    FIELDS(defaultSet, inBattle, betweenBars, positionSets)
};
}
