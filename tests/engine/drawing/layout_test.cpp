/*
 * Builds small trees of boxes and compares the computed sizes and corners with sums done by hand.
 * A change to a box has to show in the next read with no update call between, so the checks stand
 * directly after the writes. The numbers show the conventions: y grows upward, a corner is the
 * lower left one seen from the parent, and children of a column or row are centred across it.
 */
#include "engine/drawing/layout.h"

#include <gtest/gtest.h>

#include <memory>

namespace Orvane {
namespace {
// Ten letters of 10 x 10 that wrap.
struct TenLetters : Content {
    // The height depends on the width on offer: 50 gives 100 / 50 = 2 lines, so 20. The clamp
    // keeps the divisor from zero and the lines between one and ten.
    float Wish(Axis axis, float width) override {
        if (axis == Axis::X) return 100;
        return 10 * std::ceil(100 / std::max(10.f, std::min(100.f, width)));
    }
};

Placement Sized(float width, float height) {
    Placement placement;
    placement.size = {width, height};
    return placement;
}
}

// Whatever is written last is what the next reader sees, through all levels of the tree.
TEST(Layout, FollowsEveryChange) {
    Box canvas;
    canvas.Place(Sized(1080, 1920));
    Box panel(&canvas), name(&panel), text(&panel), button(&panel);
    panel.SetFlow({.kind = Flow::Column, .gap = {0, 8}, .left = 30, .bottom = 20, .right = 30, .top = 10});
    name.Place(Sized(100, 40));
    TenLetters letters;
    text.Show(&letters);
    button.Place(Sized(60, 50));
    EXPECT_EQ(panel.Size(), (Vec2{160, 10 + 40 + 8 + 10 + 8 + 50 + 20}));
    EXPECT_EQ(name.Corner(), (Vec2{30, 20 + 50 + 8 + 10 + 8}));
    // Centred in the 100 between the paddings: 30 + (100 - 60) / 2 = 50.
    EXPECT_EQ(button.Corner(), (Vec2{50, 20}));

    panel.Place(Sized(110, AutoSize));  // the text has half its width left, and two lines
    text.Place(Sized(FillSize, AutoSize));
    EXPECT_EQ(text.Size(), (Vec2{50, 20}));
    EXPECT_EQ(panel.Size().y, 156);

    Placement off = button.Placed();
    off.active = false;
    button.Place(off);
    // An inactive child takes its gap along: 156 - 50 - 8 = 98.
    EXPECT_EQ(panel.Size().y, 98);

    auto late = std::make_unique<Box>();
    late->Place(Sized(10, 100));
    late->SetParent(&panel, 0);
    EXPECT_EQ(panel.Size().y, 206);
    EXPECT_EQ(late->Corner().y, 96);  // the first child is the highest
    late.reset();
    EXPECT_EQ(panel.Size().y, 98);
}

TEST(Layout, ALabelWithoutWordsTakesNoGap) {
    Box canvas;
    canvas.Place(Sized(1080, 1920));
    Box key(&canvas), icon(&key), label(&key);
    key.SetFlow({.kind = Flow::Row, .gap = {14, 0}});
    icon.Place(Sized(40, 40));
    EXPECT_EQ(key.Size().x, 40);

    key.Place(Sized(200, 100));
    EXPECT_EQ(icon.Corner().x, 80);

    TenLetters letters;
    label.Show(&letters);
    EXPECT_EQ(icon.Corner().x, (200 - 40 - 14 - 100) / 2);
}

TEST(Layout, SharesRoomAndHangsOnAnchors) {
    Box canvas;
    canvas.Place(Sized(1000, 500));
    Box row(&canvas), left(&row), middle(&row), right(&row), dot(&row);
    row.Place({.anchorMin = {0, 1}, .anchorMax = {1, 1}, .pivot = {.5f, 1}, .at = {0, -10}, .size = {-100, 50}});
    row.SetFlow({.kind = Flow::Row, .gap = {10, 0}});
    left.Place(Sized(200, 50));
    middle.Place(Sized(FillSize, FillSize));
    right.Place(Sized(FillSize, 20));
    dot.Place({.anchorMin = {1, 1}, .anchorMax = {1, 1}, .size = {34, 34}, .loose = true});
    // With stretched anchors the size is added to the parent's width: 1000 - 100 = 900, centred at
    // 500. The top hangs 10 below 500.
    EXPECT_EQ(row.Corner(), (Vec2{50, 440}));
    EXPECT_EQ(row.Size(), (Vec2{900, 50}));
    // The loose dot takes neither room nor gap, so 900 - 200 - 2 * 10 = 680 is shared by two.
    EXPECT_EQ(middle.Size(), (Vec2{340, 50}));
    EXPECT_EQ(right.Corner(), (Vec2{560, 15}));
    EXPECT_EQ(dot.Local(), (Vec2{450, 0})) << "from the row's pivot to its corner";

    Box grid(&canvas);
    std::vector<std::unique_ptr<Box>> cells;
    for (int i = 0; i < 7; ++i) cells.push_back(std::make_unique<Box>(&grid));
    grid.Place(Sized(350, AutoSize));
    grid.SetFlow({.kind = Flow::Grid, .gap = {20, 5}, .cell = {100, 60}});
    // Three columns need 340 of the 350 and a fourth would need 460, so seven cells make three
    // rows.
    EXPECT_EQ(grid.Size().y, 60 * 3 + 5 * 2);
    EXPECT_EQ(cells[4]->Corner(), (Vec2{120, 65}));
}
}
