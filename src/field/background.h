// The root of a battle's background: a land or a dungeon, put together from Scenery in assets/prefabs/maps.
#pragma once
#include "props.h"

namespace Orvane {

class Background : public Component {
public:
    std::vector<Ref<Props>> sideBg;  // what stands at the island's ends, in the way of a rush
    Optional<Node> way;              // the strip of a land that is seen between two of its stages
    FIELDS(sideBg, way)

    // For the black screen between two backgrounds: only the one that is shown holds its shapes and pictures.
    void Release();

protected:
    void OnEnabled() override;

private:
    std::vector<Scenery*> Parts() const;

    bool _isLaidOut = false;
    std::vector<PictureWish> _wishes;
};
}
