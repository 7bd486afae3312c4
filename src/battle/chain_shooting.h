// Chain lightning: one link, which strikes its unit and starts the next link at the nearest one not yet struck.
#pragma once
#include "engine/ui/sprite.h"
#include "entity.h"

namespace Orvane {

class ChainShooting : public Component {
public:
    using HitList = std::vector<Lease<Entity>>;  // whom the chain has struck
    static void CreateChainShooting(Vec2 pos, Entity& entity, Entity& targetEntity, const HitInfo& hitInfo,
                                    HitList hitList = {});

private:
    void Init(Vec2 pos, Entity& entity, Entity& targetEntity, const HitInfo& hitInfo, HitList hitList);
    void ShowBolt(Vec2 from, Vec2 to, int color);

    int _maxChainCnt = 5;  // units that one chain strikes at most
    float boltSeconds = .3f;
    Ref<Node> _tsChain;
    std::vector<Ref<Sprite>> _goColors;  // the bolt, by a hit's _chainThunderType
    FIELDS(_maxChainCnt, boltSeconds, _tsChain, _goColors)
};
}
