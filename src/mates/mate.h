// A companion that the player owns. Up to three fight beside the hero, others go on expeditions.
#pragma once
#include "engine/base/fields.h"

namespace Orvane {

struct Mate {
    int id = 0;   // its kind, in the tables; several may have the same
    int uid = 0;  // this very one
    int level = 0;
    int grade = 0;    // 1 to 6: C, B, A, S, SS, SSS
    int element = 0;  // eMateElemType

    FIELDS(id, uid, level, grade, element)
};
}
