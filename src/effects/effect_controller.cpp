#include "effect_controller.h"

#include <algorithm>

#include "battle/orv_pool.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "engine/time/tween.h"

namespace Orvane {
COMPONENT(EffectController)
TRAIT(ObjectEffect)
TRAIT(DespawnAuto)

namespace {
Node& Show(const std::string& name, Node* parent) {
    Node& effect = ORVObjectPool::Instance()->PopFromPool(name, parent);
    effect.SetPosition({});
    effect.SetScale(1);
    effect.SetActive(true);
    return effect;
}
}

Node& EffectController::CreateFx(const std::string& name, Node* parent, float disableAfter) {
    Node& effect = Show(name, parent);
    After(disableAfter, [use = Lease<Node>(effect)] { ORVPool::PushToPool(use); }).Of(effect);
    return effect;
}

Node& EffectController::CreateFx(const std::string& name, Node* parent, ExtendBehaviour& owner) {
    // An owner that is switched off already would never give it back.
    if (!owner.IsActive()) return CreateFx(name, parent);

    Node& effect = Show(name, parent);
    effect.SetParent(&owner.GetNode(), /*keepWorldPlace=*/true);
    Instance()->Hold(effect, owner);
    return effect;
}

void EffectController::Hold(Node& effect, ExtendBehaviour& owner) {
    int number = owner.GetNode().InstanceId();
    auto [entry, isNew] = _fxMap.try_emplace(number);
    FXInfo& info = entry->second;
    if (isNew) {
        info.ownerDisabled = owner.DisableAction.Subscribe([self = Ref(this), number] {
            if (self) self->OnDisableAction(number);
        });
    }

    std::erase_if(info.fxs, [](auto& use) { return !use; });
    info.fxs.push_back(effect);
}

void EffectController::OnDisableAction(int owner) {
    auto entry = _fxMap.extract(owner);
    for (auto& use : entry.mapped().fxs) ORVPool::PushToPool(use);
}

void EffectController::Push(ObjectEffect& decoration) {
    std::erase_if(_objs, [&](auto& known) { return !known || known == &decoration; });
    _objs.push_back(decoration);
}

void EffectController::RefreshObject() {
    for (auto& decoration : std::vector(_objs))
        if (decoration) decoration->CheckFx();
}

void ObjectEffect::OnEnabled() {
    if (auto effects = EffectController::Instance()) effects->Push(*this);
    CheckFx();
}

void ObjectEffect::CheckFx() {
    auto player = PlayerDataController::Instance();
    if (player && player->HasPlayerData()) (_goRoot ? *_goRoot : GetNode()).SetActive(player->Option().weatherFX);
}

void DespawnAuto::SetDestroyDelay(float seconds) {
    delay = seconds;
    enabled.StopAll();
    if (delay != 0) enabled.Start([this] { return Despawn(); });
}

Routine DespawnAuto::Despawn() {
    co_await Seconds(delay);
    ORVPool::PushToPool(GetNode());
}
}
