// One owned piece of equipment. Everything in a bag is a GameItem, and what has a grade is a GradedItem.
#pragma once
#include <vector>

#include "engine/base/json.h"
#include "equipment/weapon_class.h"
#include "stats/stat.h"

namespace Orvane {

struct GameItem {
    int id = 0;  // of its kind, in the tables
    int amount = 0;
    int uid = 0;  // of this very item within its inventory; 0 until it lies in one

    FIELDS(id, amount, uid)
};

struct GradedItem : GameItem {
    static constexpr int MAX_GRADE = 6, MAX_TRANSCENDENCE = 4;

    int grade = 0;  // 1 to 6: C, B, A, S, SS, SSS

    FIELDS(grade, id, amount, uid)
};

// A rolled stat of a piece of grade 6.
struct TranscendenceStatData {
    int id = 0;  // row of its table; 0 while the place is empty
    float stat = 0;
    bool isLock = false;  // stays when the others are rolled anew

    FIELDS(id, stat, isLock)
};

struct EquipmentSpecData;

struct EquipmentItem : GradedItem {
    enum class eEquipType { None, Weapon, Helmet, Armor, Shoes, Neckless, Rings, End };

    EquipmentItem() = default;
    EquipmentItem(int id, int grade, int star);

    const EquipmentSpecData* Spec() const;  // row of its series, grade and star; null where there is none
    std::string CollectionKey() const;      // "12_4": series and grade
    int MaxLevel() const;
    bool IsMaxLevel() const { return level >= MaxLevel(); }
    bool IsMaxGrade() const { return grade == MAX_GRADE; }
    bool IsGradeUp() const { return grade < MAX_GRADE; }
    bool IsTranscendenceUp() const { return IsMaxGrade() && star < MAX_TRANSCENDENCE; }
    bool IsMaxTranscendence() const { return star == MAX_TRANSCENDENCE; }
    int SellPrice() const;  // gold

    void TakeKind();  // where it is worn, as the tables say

    // What it lends the hero. Whoever changes the item asks for it anew.
    void UpdateStat();
    Stat equipmentStat, TranscendenceStat;  // the second is a part of the first
    bool Equipped = false;

    NullableText key;  // of the row it was made of: its icon, and the group it lies in
    int level = 0;
    int star = 0;  // steps of transcendence
    eEquipType equipType = eEquipType::None;
    eWeaponClass weaponClass = eWeaponClass::None;
    std::vector<TranscendenceStatData> listTranscendenceStat;

private:
    Stat SumTranscendence();

    FIELDS(key, level, star, equipType, weaponClass, listTranscendenceStat, grade, id, amount, uid)
};
}
