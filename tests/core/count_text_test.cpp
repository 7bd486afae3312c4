/*
 * Runs number animations on a text component by advancing the game loop by hand, then reads what
 * the text shows midway and after the end.
 */
#include "core/count_text.h"

#include <gtest/gtest.h>

#include "core/texts.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "engine/stores/data_folder.h"
#include "engine/ui/graphics.h"
#include "engine/ui/user_interface.h"

namespace Orvane {
namespace {
TEST(CountText, CountsFromItsOwnBeginning) {
    KeptLog log;  // letters are plain boxes here
    DataFolder data;
    Graphics graphics({.screen = std::nullopt});
    UserInterface interface;
    GameLoop loop({.date = DateTime()});
    auto* node = new Node("amount", &loop.Root());
    Text& text = node->Add(MakeComponent<Text>());
    text.Set("7");
    DOTextInt(text, 1000, 3000, .5f, [](int now) { return "+" + Utils::GetThousandCommaText(now); });
    loop.Frame(0);
    loop.Advance(.25);
    // After .25 of .5 seconds the count is about halfway, near 2000, so only the leading digits
    // are compared.
    EXPECT_EQ(text.Shown().substr(0, 3), "+2,");
    loop.Advance(1);
    EXPECT_EQ(text.Shown(), "+3,000");
    DOTextUInt(text, 0, UINT64_MAX, .1f);
    loop.Advance(1);
    // A detour through floating point would round this value up by one.
    EXPECT_EQ(text.Shown(), "18446744073709551615");
}
}
}
