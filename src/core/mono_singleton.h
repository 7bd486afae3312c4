// The base of every manager: one component of its class, reached from anywhere, alive until the game ends.
//
//   struct NetworkManager : MonoSingleton<NetworkManager> { ... };
//   NetworkManager::Instance()->StartNetwork(command);
//
// It never makes itself: until the scene has made it, and after the game, Instance is absent. A second one of the same
// class is removed with its node. A manager with creation work of its own runs the base's first.
#pragma once
#include "engine/base/fields.h"
#include "engine/scene/node.h"

namespace Orvane {

template <class T> class MonoSingleton : public Component {
public:
    static Ref<T> Instance() { return _instance; }

protected:
    void OnCreated() override {
        if (_instance) return GetNode().Destroy();
        GetNode().SurviveScenes();
        _instance = static_cast<T*>(this);
    }

private:
    static inline Ref<T> _instance;
};
}
