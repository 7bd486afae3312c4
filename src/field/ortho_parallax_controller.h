// Parallax: the far layers of a background go along with the hero, and so seem to pass more slowly.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

struct BGLayer : Component {
    float speedOverCam = 0;  // its x as a share of the hero's: 1 stays with the hero, 0 stays put
    FIELDS(speedOverCam)
};

class OrthoParallaxController : public Component {
public:
    std::vector<Ref<BGLayer>> BGLayers;
    FIELDS(BGLayers)

    void Init() { Follow(0); }

protected:
    void OnEnabled() override { Init(); }
    void OnFrame() override;

private:
    void Follow(float heroX);
};
}
