#include "ability_model.h"

#include "ability_entity.h"

namespace Orvane {

void AbilityModel::RemoveObject() {
    if (auto* abilities = GetNode().FindAbove<AbilityEntity>()) abilities->RemoveAbilityObj(*this);
}
}
