// The field of the opening's exercise: where its monsters come down, and the two arrows that show the way of the dash.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/sprite.h"

namespace Orvane {

class Entity;

class TutorialLevelSetView : public Component {
public:
    std::vector<Entity*> SummonMonsters() const;

    Ref<Sprite> Arrow1, Arrow2;

private:
    std::vector<Ref<Node>> _spots;
    FIELDS(Arrow1, Arrow2, _spots)
};
}
