/*
 * Starts the frost visuals and one lasting attack together, then ends both with a single timer
 * that also rolls for a free meteor.
 */
#include "wizard_ability_d.h"

#include "battle/orv_pool.h"
#include "falling_star.h"

namespace Orvane {
COMPONENT(WizardAbilityD)

namespace {
constexpr RuneBonus ExtraSeconds{128};
}

void WizardAbilityD::Init(Entity& entity, HitInfo hitInfo) {
    constexpr float UsualSeconds = 4, ThawSeconds = 1;
    GetNode().SetActive(true);

    float seconds = UsualSeconds + ExtraSeconds.Value();
    for (auto& frost : _particle) {
        frost->length = seconds;
        frost->Play();
    }
    _collAttack->Attack(entity, std::move(hitInfo), {.update = true, .duration = .3f, .notRemove = true});
    // One second more than the particles' length: without a bonus they get 4 seconds and the field
    // goes back after 5.
    After(seconds + ThawSeconds, [this, owner = Ref(entity)] { End(*owner); }).Of(*this);
}

void WizardAbilityD::End(Entity& entity) {
    _collAttack->GetNode().SetActive(false);
    ORVPool::PushToPool(GetNode());
    RollFreeMeteor(entity, MeteorAfterFrost);
}
}
