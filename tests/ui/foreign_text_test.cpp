#include "ui/foreign_text.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {
TEST(ForeignText, IsCutOffBehindAWordAndNeverBehindAMark) {
    struct Case {
        const char *text, *shown;
    };

    for (auto [text, shown] : {
             Case{"Click it anywhere", "Click it..."},
             {"Click it, anywhere", "Click it..."},
             {"Ja, „Code“. Klick", "Ja, „Code“..."},
             {"One more! 2. Next", "One more..."},
             {"Longestnameofall", "Longestnameof..."},
             {"선물 코드 버튼이 있어요. 눌러", "선물 코드 버튼이..."},
             {"这里的岛飘在天上，国王们脾气很臭", "这里的岛飘在天上，国王们脾..."},
             {"この島は空に浮かんでます。王さま", "この島は空に浮かんでます..."},
         }) {
        constexpr int mostLetters = 13;
        EXPECT_EQ(Abridged(text, mostLetters), shown);
    }
}
}
}
