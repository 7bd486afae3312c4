// Lives in the boot scene and exchanges it for the game's.
#pragma once
#include "core/mono_singleton.h"

namespace Orvane {

class StartController : public MonoSingleton<StartController> {
public:
    static constexpr const char* GAME_SCENE = "GameScene";

protected:
    void OnStarted() override;

private:
    Routine ShowView(Ref<Node> scene);
    FIELDS()
};
}
