// Counts of owned things by grade, as reports write them: "(sss:0),(ss:2),(s:1),(a:0),(b:0),(c:4)".
#pragma once
#include <fmt/core.h>

#include <algorithm>
#include <string>

namespace Orvane {

template <class Items, class GradeOf>
std::string CountGrades(const Items& items, GradeOf gradeOf, int lowestGrade = 1) {
    constexpr const char* names[] = {"", "c", "b", "a", "s", "ss", "sss"};
    constexpr int highestGrade = 6;

    std::string text;
    for (int grade = highestGrade; grade >= lowestGrade; --grade) {
        auto count = std::ranges::count(items, grade, gradeOf);
        text += fmt::format("{}({}:{})", text.empty() ? "" : ",", names[grade], count);
    }
    return text;
}
}
