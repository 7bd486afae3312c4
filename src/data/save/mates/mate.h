// A mate: a companion that the player owns. Up to three fight beside the hero, others go on expeditions.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/fields.h"

namespace Orvane {

struct MateSpecData;

struct Mate {
    static constexpr int MAX_GRADE = 6;  // at which it has an element

    static std::shared_ptr<Mate> Create(int id, int grade, int element = 0);  // 0 at the highest grade: any element
    void Upgrade();                                                           // by one grade
    bool IsMaxGrade() const { return grade >= MAX_GRADE; }
    bool IsLike(const Mate& other) const { return id == other.id && grade == other.grade; }

    const MateSpecData* Spec() const;
    int Area() const;  // its region; -1 for a mate that the tables do not have
    std::string AreaName() const;
    std::string Name() const;
    std::vector<std::string> Desc() const;  // what it can do, a text for each ability up to its grade
    std::string ElemDesc() const;
    std::string SpriteId() const { return GetSpriteId(id, grade); }
    static std::string GetSpriteId(int id, int grade);

    bool IsEquipped(int presetId) const;
    int EqIndex(int presetId) const;  // its place in the preset from 0 on; 99: not in it

    int id = 0;   // its kind, in the tables; several may have the same
    int uid = 0;  // this very one
    int level = 0;
    int grade = 0;    // 1 to 6: C, B, A, S, SS, SSS
    int element = 0;  // eMateElemType

    FIELDS(id, uid, level, grade, element)
};

uint64_t FirstMateStage();  // whoever reaches it may use mates
}
