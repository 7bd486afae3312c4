// The grades of equipment, mates, cards and costumes, as the tables and the save count them.
#pragma once

namespace Orvane {

constexpr int GradeC = 1, GradeB = 2, GradeA = 3, GradeS = 4, GradeSS = 5, GradeSSS = 6;
}
