// Effects that fill the whole view and go with the camera. So far there is one: the griffin's storm, which also slows
// the hero.
#pragma once
#include "core/mono_singleton.h"
#include "engine/scene/prefab.h"

namespace Orvane {

class FXWorldCamera : public MonoSingleton<FXWorldCamera> {
public:
    static constexpr int WindStorm = 0;

    void EnableFX(int fxId, bool left);  // the side to which it blows
    void DisableFX(int fxId);

private:
    void OnLateFrame() override;

    std::vector<Ref<Node>> _fxs;  // by id
    FIELDS(_fxs)
};
}
