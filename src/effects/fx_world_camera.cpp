#include "fx_world_camera.h"

#include "battle/fight.h"
#include "field/follower_controller.h"

namespace Orvane {
COMPONENT(FXWorldCamera)

namespace {
const std::string StormSlow = "BossMaster3";
}

void FXWorldCamera::EnableFX(int fxId, bool left) {
    constexpr float slowShare = .8f;
    Node& effect = *_fxs.at(size_t(fxId));
    effect.SetScale({left ? -1.f : 1.f, 1});
    effect.SetActive(true);

    Entity& hero = *Fight::Hero();
    if (fxId == WindStorm) hero._slowDic.emplace(StormSlow, hero.GetMoveSpeed() * slowShare);
}

void FXWorldCamera::DisableFX(int fxId) {
    _fxs.at(size_t(fxId))->SetActive(false);
    if (Entity* hero = Fight::Hero()) hero->_slowDic.erase(StormSlow);
}

void FXWorldCamera::OnLateFrame() {
    if (auto follower = FollowerController::Instance()) GetNode().SetPosition(follower->GetCamera().position);
}
}
