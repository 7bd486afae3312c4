// A card of a monster: worn in one of eight slots it strengthens the hero, and with others of its kind even more.
// All that it gives is read from its row, so it follows grade and star by itself.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/fields.h"
#include "synergy.h"

namespace Orvane {

struct MonsterCardSpecData;

struct MonsterCard {
    static constexpr int MAX_GRADE = 5, MAX_STAR = 3;

    // Until it is added to the collection it has no uid: a sample, which can only be looked at.
    static std::shared_ptr<MonsterCard> Create(int monsterType, int grade, int star);

    const MonsterCardSpecData* Spec() const;  // null for a card that the tables do not have
    std::string DicId() const;                // "12_3_2"
    std::string Name() const;
    std::string SpriteKey() const;

    std::vector<Synergy> Synergies() const;
    bool HasSynergy(int id) const;
    bool IsLeaderCard() const;
    bool IsMaxValue() const { return grade == MAX_GRADE && star == MAX_STAR; }
    bool IsLike(const MonsterCard& other) const;  // in kind, grade and star

    bool IsOwned() const;
    bool IsEquipped(int presetId) const;
    bool IsEquippedInLeaderCardSlot(int presetId) const;

    void Upgrade();  // a star more, or after the third the next grade
    void UpgradeStar();

    int uid = 0;  // this very one
    int monsterType = 0;
    int grade = 0;
    int star = 0;

    FIELDS(uid, monsterType, grade, star)
};
using MonsterCards = std::vector<std::shared_ptr<MonsterCard>>;

uint64_t FirstCardStage();  // whoever reaches it may use cards
}
