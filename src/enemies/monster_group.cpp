/*
 * OnFrame counts up only while the camp is empty, and SummonMonster fills it when the time is
 * reached. The list empties through Death, so the owner must report each fallen member or no new
 * group comes. Init must be called first, as it gives the names and turns the counting on.
 */
#include "monster_group.h"

#include "battle/orv_pool.h"
#include "core/chance.h"

namespace Orvane {
COMPONENT(MonsterGroup)

void MonsterGroup::OnCreated() {
    for (Node* child : GetNode().Children()) _tsPosList.emplace_back(child);
}

void MonsterGroup::Init(std::vector<std::string> enemyList) {
    _entityList.clear();
    _enemyList = std::move(enemyList);
    _update = true;
    // Starts with the wait already over, so the first group does not take 12 seconds.
    _summonCool = _summonCoolMax;
}

void MonsterGroup::Death(Entity& entity) { std::erase(_entityList, &entity); }

void MonsterGroup::MonsterAllKill() {
    // Walks over a copy, because a death reported through Death erases from the list during the
    // loop.
    for (auto& member : std::vector(_entityList))
        if (member) member->ForceDeath();
    StopSummon();
}

void MonsterGroup::OnFrame() {
    if (!_update || !_entityList.empty()) return;

    _summonCool += GameClock::Get().Delta();
    if (_summonCool >= _summonCoolMax) SummonMonster();
}

void MonsterGroup::SummonMonster() {
    constexpr int Fewest = 3, Most = 4;
    _entityList.clear();
    _summonCool = 0;
    if (_enemyList.empty()) return;

    // Draws 3 or 4, but a camp with two places gets two.
    size_t count = std::min(size_t(GameLoop::Get().random.Range(Fewest, Most + 1)), _tsPosList.size());
    for (size_t i = 0; i < count; ++i) {
        auto* monster = ORVMonsterPool::Instance()->PopComponentFromPool<Entity>(Utils::RandomPick(_enemyList));
        // A failed pop leaves its place empty; if all fail, the next try comes after the full
        // wait.
        if (!monster) continue;

        monster->GetNode().SetWorldPosition(_tsPosList[i]->WorldPosition());
        monster->GetNode().SetActive(true);
        _entityList.emplace_back(monster);
    }
}
}
