// A card of a monster: worn in one of eight slots it strengthens the hero, and with others of its kind even more.
#pragma once
#include "engine/base/fields.h"

namespace Orvane {

struct MonsterCardSpecData;

struct MonsterCard {
    static constexpr int MAX_GRADE = 5, MAX_STAR = 3;

    const MonsterCardSpecData* Spec() const;  // null for a card that the tables do not have
    bool IsEquippedInLeaderCardSlot(int presetId) const;

    int uid = 0;  // this very one
    int monsterType = 0;
    int grade = 0;
    int star = 0;

    FIELDS(uid, monsterType, grade, star)
};
}
