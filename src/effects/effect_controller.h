// The effect spawner: shows an effect from the object pool and sees to it that it goes back.
//
//   EffectController::CreateFx("FXSmoke").SetWorldPosition(feet);              // back after three seconds
//   EffectController::CreateFx("FXShield", &unit.GetNode(), holder);           // back when the holder is switched off
//   if (auto* coin = EffectController::CreateFx("DownGold").Find<DownGold>()) coin->Init(place, gold);
//
// An effect may go back earlier by itself (DespawnAuto) or by hand; nothing that was waiting for it touches its next
// use.
#pragma once
#include <map>

#include "core/extend_behaviour.h"
#include "core/mono_singleton.h"

namespace Orvane {

class ObjectEffect;

class EffectController : public MonoSingleton<EffectController> {
public:
    static constexpr float UsualSeconds = 3;

    // It is shown at the place of `parent`, at scale 1; without a parent in the middle of the field.
    static Node& CreateFx(const std::string& name, Node* parent = nullptr, float disableAfter = UsualSeconds);
    // It follows its owner from there, for as long as that one is switched on.
    static Node& CreateFx(const std::string& name, Node* parent, ExtendBehaviour& owner);

    // Weather, which the player can switch off
    void Push(ObjectEffect& decoration);
    void RefreshObject();

    int onTheGround = 0;  // how many GroundEffects there are

private:
    struct FXInfo {
        Subscription ownerDisabled;
        std::vector<Lease<Node>> fxs;
    };
    void Hold(Node& effect, ExtendBehaviour& owner);
    void OnDisableAction(int owner);

    std::map<int, FXInfo> _fxMap;  // by the number of the owner's node
    std::vector<Ref<ObjectEffect>> _objs;
    FIELDS()
};

// A weather decoration: shown only while the player wants weather.
class ObjectEffect : public Component {
public:
    void CheckFx();

protected:
    void OnEnabled() override;

private:
    Optional<Node> _goRoot;  // none: its own node
    FIELDS(_goRoot)
};

// Sends the pooled object that it stands in back, so many seconds of battle time after each showing.
class DespawnAuto : public Component {
public:
    void SetDestroyDelay(float seconds);  // from now on

protected:
    void OnEnabled() override { SetDestroyDelay(delay); }

private:
    Routine Despawn();

    float delay = 1;  // 0: never
    FIELDS(delay)
};
}
