#include "battle/orv_pool.h"
#include "orv_game.h"

namespace Orvane {

// Sends the pooled object that it stands in back once the screen is black, so that it is not met in the next stage.
class DespawnWithStage : public Component {
    FIELDS()

    void OnFrame() override {
        auto game = ORVGame::Instance();
        if (!game || !game->_sprInGameFade) return;

        const Image& curtain = *game->_sprInGameFade;
        if (curtain.IsActive() && curtain.color.a == ORVGame::Opaque) ORVPool::PushToPool(GetNode());
    }
};
TRAIT(DespawnWithStage)
}
