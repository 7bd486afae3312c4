// Object pools for monsters, blows, damage numbers, flying coins. Each prefab's address is its own pool.
//
// What a pool hands out is switched off: the caller places it, then switches it on. Each time it gets a new lease, so
// that whoever still holds an earlier one finds nothing there.
#pragma once
#include <map>

#include "node.h"

namespace Orvane::inline Engine {

class Pools {
public:
    static constexpr double IdleSeconds = 60, CheckSeconds = 10;

    Pools() : _outer(std::exchange(_current, this)) {}
    ~Pools() { _current = _outer; }
    Pools(const Pools&) = delete;
    static Pools& Get() { return *_current; }

    // `most`: how many may be out at a time; none is handed out beyond that.
    Node* Take(const std::string& address, Node& parent, int most = 1 << 30);
    // False: nothing that a pool has out. It may be switched off already.
    bool Return(Node& node);
    void Prepare(const std::string& address, Node& parent, int count);  // made ahead, so that no fight waits for them
    int CountOut(const std::string& address) const;

    void Update(double realNow);  // once a frame: lets go of what nobody has needed for a while
    void Clear();

private:
    struct Idle {
        Ref<Node> node;
        double since;
    };
    struct Pool {
        std::vector<Idle> idle;
        std::vector<Ref<Node>> out;
    };
    std::map<std::string, Pool, std::less<>> _pools;
    double _now = 0, _lastCheck = 0;
    Pools* _outer;
    static inline Pools* _current = nullptr;
};
}
