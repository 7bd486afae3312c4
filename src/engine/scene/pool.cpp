/*
 * Lends out nodes made from prefabs and keeps returned ones switched off for reuse, with one pool
 * per prefab address. The clock that Update sets dates each return and decides when an idle node
 * is destroyed.
 */
#include "pool.h"

#include <algorithm>

#include "prefab.h"

namespace Orvane::inline Engine {

Node* Pools::Take(const std::string& address, Node& parent, int most) {
    auto& pool = _pools[address];
    // Nodes destroyed while they were out leave empty refs, which would otherwise count towards
    // the limit.
    std::erase_if(pool.out, [](auto& node) { return !node; });
    if (int(pool.out.size()) >= most) return nullptr;
    Ref<Node> node;
    while (!node && !pool.idle.empty()) {
        node = pool.idle.back().node;
        pool.idle.pop_back();
    }
    if (node)
        node->SetParent(&parent);
    else
        node = Prefabs::Get().Make(address, &parent, false);
    node->_isPooled = true;
    node->RenewLeases();
    pool.out.push_back(node);
    return node.Get();
}

bool Pools::Return(Node& node) {
    // The node's name is the key, so one renamed since it was made is not found.
    auto pool = _pools.find(node.name);
    if (pool == _pools.end()) return false;
    auto& out = pool->second.out;
    auto found = std::find(out.begin(), out.end(), &node);
    if (found == out.end()) return false;
    out.erase(found);
    node.SetActive(false);
    node.RenewLeases();
    pool->second.idle.push_back({node, _now});
    return true;
}

void Pools::Prepare(const std::string& address, Node& parent, int count) {
    auto& idle = _pools[address].idle;
    while (int(idle.size()) < count) idle.push_back({Prefabs::Get().Make(address, &parent, false), _now});
}

int Pools::CountOut(const std::string& address) const {
    auto pool = _pools.find(address);
    if (pool == _pools.end()) return 0;
    return int(std::ranges::count_if(pool->second.out, [](auto& node) { return bool(node); }));
}

void Pools::Update(double realNow) {
    _now = realNow;
    if (_now < _lastCheck + CheckSeconds) return;
    _lastCheck = _now;
    for (auto& [address, pool] : _pools)
        std::erase_if(pool.idle, [&](auto& idle) {
            // Returned at second 5, a node outlives a check at 60, being 55 seconds idle, and goes
            // at 70.
            if (idle.node && _now - idle.since < IdleSeconds) return false;
            if (idle.node) idle.node->Destroy();
            return true;
        });
}

// Destroys no nodes: Return answers false afterwards for those still out.
void Pools::Clear() { _pools.clear(); }
}
