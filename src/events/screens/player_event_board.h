// The token of the dice board: the hero, who runs from tile to tile.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/puppet_view.h"
#include "item_event_board.h"

namespace Orvane {

class PlayerEventBoard : public Component {
public:
    enum class Trail { Dust, Flowers };

    ItemEventBoard& Item() const { return *item; }  // the tile on which it stands, or to which it runs
    void SetItem(ItemEventBoard& tile);             // at once, and it stands still
    Tween Move(ItemEventBoard& target);             // one step
    void Rest();
    void SetTrail(Trail trail) { _trail = trail; }

private:
    Ref<ItemEventBoard> item;
    Trail _trail = Trail::Dust;
    Tween _step;

    Ref<PuppetView> _figure;
    Ref<Node> goDefaultTaleFx, goFlowerTaleFx;
    FIELDS(_figure, goDefaultTaleFx, goFlowerTaleFx)
};
}
