// A sequence: the patterns of one phase of a master, played from first to last, pass after pass.
#pragma once
#include <optional>

#include "ability_pattern.h"

namespace Orvane {

class AbilitySequence {
public:
    explicit AbilitySequence(std::vector<AbilityPattern> patterns) : _managedAbilityPatterns(std::move(patterns)) {}

    void StartSequence() { _next = 0; }

    // None when the pass is over, or was never begun.
    std::optional<AbilityPattern> GetNextPattern() {
        if (_next == _managedAbilityPatterns.size()) return {};
        return _managedAbilityPatterns[_next++];
    }

private:
    std::vector<AbilityPattern> _managedAbilityPatterns;
    size_t _next = _managedAbilityPatterns.size();
};
}
