// Index of owned things by uid, a positive number that no other of its kind has. Presets and screens refer to them by
// it.
#pragma once
#include <memory>
#include <unordered_map>

#include "engine/game_loop.h"

namespace Orvane {

template <class T> class UidIndex {
public:
    // Gives it a uid of its own, unless it has one that nothing else has.
    void Enter(const std::shared_ptr<T>& one) {
        while (!one->uid || !_all.try_emplace(one->uid, one).second)
            one->uid = GameLoop::Get().random.Range(1, 0x7FFFFFFE);
    }
    void Remove(int uid) { _all.erase(uid); }
    void Clear() { _all.clear(); }
    bool Has(int uid) const { return _all.contains(uid); }
    std::shared_ptr<T> Find(int uid) const {
        auto found = _all.find(uid);
        return found == _all.end() ? nullptr : found->second;
    }

private:
    std::unordered_map<int, std::shared_ptr<T>> _all;
};
}
