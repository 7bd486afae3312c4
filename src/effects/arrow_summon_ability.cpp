#include "arrow_summon_ability.h"

#include "battle/fight.h"
#include "engine/game_loop.h"

namespace Orvane {
COMPONENT(ArrowSummonAbility)

namespace {
Vec2 Behind(const Entity& hero) {
    constexpr float Gap = 3;
    return hero.GetPosition() - Vec2{float(hero.GetDirection()) * Gap, 0};
}
}

void ArrowSummonAbility::OnCreated() {
    for (auto& root : roots) _followers.push_back({.defaultPosition = root->Position()});
}

void ArrowSummonAbility::OnEnabled() {
    constexpr float TurnSeconds = .05f;
    for (size_t idx = 0; idx < shooters.size(); ++idx) {
        shooters[idx]->SetActive(false);
        float seconds = float(idx) * TurnSeconds + GameLoop::Get().random.Range(.01f, TurnSeconds);
        enabled.Start([&] { return WaitAndActivate(seconds, idx); });
    }

    Entity* hero = Fight::Hero();
    for (Follower& follower : _followers) {
        follower.delay = 0;
        follower.lastTargetPos = hero ? Behind(*hero) + follower.defaultPosition : Vec2{};
    }
}

Routine ArrowSummonAbility::WaitAndActivate(float duration, size_t idx) {
    constexpr float ShownSeconds = 5;
    co_await Seconds(duration);
    shooters[idx]->SetPosition(GameLoop::Get().random.InCircle());
    shooters[idx]->SetActive(true);

    co_await Seconds(ShownSeconds);
    shooters[idx]->SetActive(false);
}

void ArrowSummonAbility::OnFrame() {
    constexpr float NearEnough = 1, ShareAFrame = .05f;
    Entity* hero = Fight::Hero();
    if (!hero) return;

    for (size_t i = 0; i < roots.size(); ++i) {
        Follower& follower = _followers[i];
        Vec2 place = Behind(*hero) + follower.defaultPosition;
        if (follower.delay <= 0 && Distance(follower.lastTargetPos, place) > NearEnough) {
            follower.lastTargetPos = place;
            follower.delay = GameLoop::Get().random.Unit();
        }
        if (follower.delay > 0) follower.delay -= GameClock::Get().Delta();

        Vec2 now = roots[i]->WorldPosition();
        roots[i]->SetWorldPosition(now + (follower.lastTargetPos - now) * ShareAFrame);
    }
}
}
