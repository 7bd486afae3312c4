// Titles won in the master dungeon. All of them strengthen the hero; one is worn.
#pragma once
#include <map>
#include <memory>
#include <vector>

#include "core/weapon_class.h"
#include "engine/time/event.h"
#include "stats/stat.h"

namespace Orvane {

struct TitleSpecData;

// What titles give. Beside stats there are percentages that count only with one class of weapon in hand, or for one
// ability.
struct TitleBonuses {
    using OfClass = std::map<eWeaponClass, float>;

    Stat stat;
    OfClass abilityDamage, attackDamagePerOnEquip, criticalDamagePerOnEquip;
    OfClass attackDamagePerOnCoolTime;              // while all abilities are cooling down
    std::map<int, float> abilityCriticalDamagePer;  // by the ability's id, card twins included
};

struct TitleData {
    const TitleSpecData* SpecData() const;
    std::string Name() const;
    std::string StatDescription() const;
    void AddTo(TitleBonuses& bonuses) const;

    int _id = 0;

    FIELDS(_id)
};

struct TitleDataSet {
    bool IsExistId(int id) const { return Find(id) != nullptr; }
    void AddTitle(int id);
    std::shared_ptr<TitleData> GetEquippedTitleData() const;
    bool TryEquipTitle(int id) { return Wear(id, id); }   // false: it is not owned
    bool TryUnequipTitle(int id) { return Wear(0, id); }  // takes off whatever is worn
    TitleBonuses GetBonuses() const;                      // some grow with the levels of weapon proficiency
    Event<> OnEventUpdateTitleDatas;                      // a title was won, put on or taken off

    std::vector<std::shared_ptr<TitleData>> _titleDatas;  // in the order in which they were won
    int _equippedItemId = 0;                              // 0: none

    FIELDS(_titleDatas, _equippedItemId)

private:
    std::shared_ptr<TitleData> Find(int id) const;
    bool Wear(int id, int ownedId);
};
}
