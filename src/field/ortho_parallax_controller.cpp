#include "ortho_parallax_controller.h"

#include "follower_controller.h"

namespace Orvane {
COMPONENT(BGLayer)
TRAIT(OrthoParallaxController)

void OrthoParallaxController::OnFrame() {
    auto follower = FollowerController::Instance();
    if (follower && follower->playerObject) Follow(follower->playerObject->WorldPosition().x);
}

void OrthoParallaxController::Follow(float heroX) {
    for (const Ref<BGLayer>& layer : BGLayers) {
        Node& node = layer->GetNode();
        node.SetPosition({layer->speedOverCam * heroX, node.Position().y});
    }
}
}
