// A spawner for a camp of monsters: fills the places of its children with three or four, and again a while after its
// user has told it of the last death.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class MonsterGroup : public Component {
public:
    void Init(std::vector<std::string> enemyList);  // prefabs to draw from; the first group comes in the next frame
    void Death(Entity& entity);
    void MonsterAllKill();  // and no more come
    void StopSummon() { _update = false; }
    void SummonMonster();

private:
    void OnCreated() override;
    void OnFrame() override;

    std::vector<std::string> _enemyList;
    std::vector<Ref<Entity>> _entityList;
    std::vector<Ref<Node>> _tsPosList;
    float _summonCool = 0;  // seconds for which the camp has been empty
    bool _update = false;

    float _summonCoolMax = 12;
    FIELDS(_summonCoolMax)
};
}
