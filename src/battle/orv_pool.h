// The object pools of the battle: whatever comes and goes is handed out by the address of its prefab, and used again.
//
//   auto* arrow = ORVObjectPool::Instance()->PopComponentFromPool<Emissive>("EntityEnemyB_Emissive");
//   arrow->GetNode().SetWorldPosition(hand);   // it is there at once, switched off
//   arrow->GetNode().SetActive(true);
//   ORVPool::PushToPool(arrow->GetNode());
//
// Whoever keeps what it was given keeps a Lease. A name without a prefab is logged once, and a question mark stands in.
#pragma once
#include <set>

#include "core/mono_singleton.h"
#include "engine/base/geometry.h"
#include "engine/scene/prefab.h"

namespace Orvane {

class ORVPool {
public:
    // Under `parent`; without one on the field.
    Node& PopFromPool(const std::string& itemName, Node* parent = nullptr);
    // Null, and logged once, when the prefab is no such thing.
    template <class T> T* PopComponentFromPool(const std::string& itemName, Node* parent = nullptr) {
        Node& item = PopFromPool(itemName, parent);
        T* component = item.Find<T>();
        if (!component) ShowInVain(item, TypeName<T>());
        return component;
    }
    // To the pool that it came from. False: it is back already, or came from none.
    static bool PushToPool(Node& item);
    static void PushToPool(const Lease<Node>& item);  // unless that use of it is over

protected:
    virtual Node& Field() = 0;
    virtual std::string StandInFor(const std::string& itemName) const;

private:
    void ShowInVain(Node& item, const std::string& wanted);

    std::set<std::string, std::less<>> _logged;
};

// Effects, projectiles, damage numbers and attack areas.
class ORVObjectPool : public MonoSingleton<ORVObjectPool>, public ORVPool {
public:
    // How many are out, for those who keep a big fight from drowning in them.
    static int EnemyHitFxCnt();
    static int DamageTxtCnt();
    static int FrozenHitCnt();
    static int BloodHealCnt();
    static int FxDeathCnt();

private:
    Node& Field() override { return GetNode(); }
    FIELDS()
};

// Enemies. What stands in for a missing one fights in its place, so that the stage can be won.
class ORVMonsterPool : public MonoSingleton<ORVMonsterPool>, public ORVPool {
    Node& Field() override { return GetNode(); }
    std::string StandInFor(const std::string& itemName) const override;
    FIELDS()
};

// One look of a monster: the prefab "EntityEnemy<monsterIdx>" in the skin "Skin<colorIdx>".
struct MonsterColorData {
    int monsterIdx = 0, colorIdx = 0;
};
}
