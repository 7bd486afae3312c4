// Chooses among several takes of one clip: any of them, but never the one that was just heard.
#pragma once
#include <random>

namespace Orvane::inline Engine {

class NextTake {
public:
    size_t Draw(size_t takes, std::minstd_rand& random) {
        if (takes < 2) return 0;
        return _last = (_last + std::uniform_int_distribution<size_t>(1, takes - 1)(random)) % takes;
    }

private:
    size_t _last = 0;
};
}
