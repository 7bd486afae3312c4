#include "orv_pool.h"

#include "engine/base/log.h"
#include "engine/scene/pool.h"

namespace Orvane {
COMPONENT(ORVObjectPool)
COMPONENT(ORVMonsterPool)

namespace {
const std::string StandIn = "MissingObject";

int CountOut(const std::string& name) { return Pools::Get().CountOut(name); }
}

Node& ORVPool::PopFromPool(const std::string& itemName, Node* parent) {
    bool exists = Prefabs::Get().Has(itemName);
    if (!exists && _logged.insert(itemName).second) LogError("[PopFromPool] pool={} is null.", itemName);
    return *Pools::Get().Take(exists ? itemName : StandInFor(itemName), parent ? *parent : Field());
}

std::string ORVPool::StandInFor(const std::string&) const { return StandIn; }

std::string ORVMonsterPool::StandInFor(const std::string& itemName) const {
    return itemName.find("Boss") != itemName.npos ? "MissingBoss" : "MissingMonster";
}

// The caller has no use for it, so the question mark shows where something is missing.
void ORVPool::ShowInVain(Node& item, const std::string& wanted) {
    if (item.name == StandIn) {
        item.SetPosition({});
        item.SetActive(true);
        return;
    }
    if (_logged.insert(item.name).second) LogError("[PopFromPool] {} is no {}", item.name, wanted);
    PushToPool(item);
}

bool ORVPool::PushToPool(Node& item) { return Pools::Get().Return(item); }

void ORVPool::PushToPool(const Lease<Node>& item) {
    if (item) PushToPool(*item);
}

int ORVObjectPool::EnemyHitFxCnt() { return CountOut("FXAttack_Hit"); }

int ORVObjectPool::DamageTxtCnt() { return CountOut("TextDamage"); }

int ORVObjectPool::FrozenHitCnt() { return CountOut("FXFrozenOrb_Hit"); }

int ORVObjectPool::BloodHealCnt() { return CountOut("FXBloodHeal"); }

int ORVObjectPool::FxDeathCnt() { return CountOut("FXEntityEnemyDeath") + CountOut("FXEntityEnemyDeath2"); }
}
