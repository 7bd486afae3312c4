#include "tutorial_level_set_view.h"

#include "battle/entity.h"
#include "enemies/monsters.h"

namespace Orvane {
COMPONENT(TutorialLevelSetView)

std::vector<Entity*> TutorialLevelSetView::SummonMonsters() const {
    constexpr int skins = 3;

    std::vector<Entity*> monsters;
    for (const Ref<Node>& spot : _spots) {
        Entity& monster = Utils::CreateMonster("TutorialMonster", /*hp=*/1, /*damage=*/0, spot->WorldPosition());
        Utils::SetMonsterSkin(monster, int(monsters.size()) % skins + 1);
        monsters.push_back(&monster);
    }
    return monsters;
}
}
