/*
 * Draws an index with a chance in proportion to its weight.
 */
#include "chance.h"

namespace Orvane::Utils {

int GetRandomProbIndex(std::span<const float> weights) {
    int last = int(weights.size()) - 1;
    // No weights give -1 and a single one gives 0, without using up a random number.
    if (last < 1) return last;
    float total = 0;
    for (float weight : weights) total += weight;
    float draw = GameLoop::Get().random.Range(0.f, total), sum = 0;
    // Weights 1 and 3, draw 2.5: the sum 1 falls short, so index 1 is returned.
    for (int i = 0; i < last; ++i)
        if ((sum += weights[i]) >= draw) return i;
    return last;
}
}
