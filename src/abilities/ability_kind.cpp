#include "ability_kind.h"

namespace Orvane {
namespace {
std::map<eAbilityType, AbilityKind>& Kinds() {
    static std::map<eAbilityType, AbilityKind> kinds;
    return kinds;
}
}

bool AbilityKind::Enter(eAbilityType type, const AbilityKind& kind) { return Kinds().emplace(type, kind).second; }

const AbilityKind& AbilityKind::Of(eAbilityType type) {
    static const AbilityKind none;
    auto found = Kinds().find(type);
    return found == Kinds().end() ? none : found->second;
}
}
