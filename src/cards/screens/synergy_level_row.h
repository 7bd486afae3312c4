// One level in the explanation of a synergy: the cards that it needs and what it gives, lit once it is reached.
#pragma once
#include "cards/monster_card_options.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class SynergyLevelRow : public Component {
public:
    void ShowWeapon(const MonsterCardSynergyInfo& level, int cards);
    void ShowArea(const MonsterCardSynergyInfo& level, int cards);

private:
    void ShowNeed(const MonsterCardSynergyInfo& level, int cards);

    Ref<Image> _star, iconAbilityBefore, iconAbilityAfter;
    Ref<Node> weaponRoot;
    Ref<Text> _need, _effect;
    FIELDS(_star, iconAbilityBefore, iconAbilityAfter, weaponRoot, _need, _effect)
};
}
