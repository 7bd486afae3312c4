// One owned piece of equipment. Everything in a bag is a GameItem, and what has a grade is a GradedItem.
#pragma once
#include <optional>
#include <vector>

#include "core/weapon_class.h"
#include "engine/base/json.h"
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

enum class EqChangeType { Level, Grade, Transcendence };

struct EquipmentSpecData;

struct EquipmentItem : GradedItem {
    enum class eEquipType { None, Weapon, Helmet, Armor, Shoes, Neckless, Rings, End };

    EquipmentItem() = default;
    EquipmentItem(int id, int grade, int star);

    const EquipmentSpecData* Spec() const;  // row of its series, grade and star; null where there is none
    std::string Name() const;               // in the player's language
    std::string CollectionKey() const;      // "12_4": series and grade
    int MaxLevel() const;
    bool IsMaxLevel() const { return level >= MaxLevel(); }
    bool IsMaxGrade() const { return grade == MAX_GRADE; }
    bool IsGradeUp() const { return grade < MAX_GRADE; }
    bool IsTranscendenceUp() const { return IsMaxGrade() && star < MAX_TRANSCENDENCE; }
    bool IsMaxTranscendence() const { return star == MAX_TRANSCENDENCE; }

    int SellPrice() const;           // gold
    uint64_t LevelUpCost() const;    // scrolls for the next level
    uint64_t GetUsedScroll() const;  // what all its levels have cost

    // Paid steps, which are reported. Whoever takes one checks the price and the bounds.
    void LevelUp();
    void GradeUp();
    void TranscendenceUp();

    // For previews and refunds: nobody hears of these.
    void SetLevel(int newLevel);
    void SetGrade(int newGrade);
    void SetTranscendence(int newStar);
    void Reset() { SetLevel(1); }

    static std::string KindPath(eEquipType equipType, eWeaponClass weaponClass);  // "helmet", "weapon/bow"
    std::string RedDotPath() const;  // lit when it came and was better than what is worn

    void TakeKind();  // where it is worn, as the tables say

    // Stats that it lends the hero; none without a row. Whoever rolls its transcendence updates them.
    void UpdateStat();
    Stat GetTranscendenceStat();                      // gives a piece of grade 6 its five places
    static Stat GetCheckLevelUpStat(Stat levelGain);  // with the gain in movement limited
    Stat equipmentStat, TranscendenceStat;            // the second is a part of the first
    bool Equipped = false;                            // kept by the inventory

    NullableText key;  // of the row it was made of: its icon, and the group it lies in
    int level = 0;
    int star = 0;  // steps of transcendence
    eEquipType equipType = eEquipType::None;
    eWeaponClass weaponClass = eWeaponClass::None;
    std::optional<std::vector<TranscendenceStatData>> listTranscendenceStat;  // from grade 6 on

    FIELDS(key, level, star, equipType, weaponClass, listTranscendenceStat, grade, id, amount, uid)
};
}
