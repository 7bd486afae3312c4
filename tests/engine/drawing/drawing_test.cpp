// Draws offscreen and reads the pixels back.
#include <gtest/gtest.h>
#include <fstream>
#include "engine/base/log.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/draw_order.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/puppet.h"
#include "engine/drawing/text_layout.h"
#include "support/allocations.h"

namespace Orvane {
namespace {
namespace fs = std::filesystem;

class Drawing : public testing::Test {
protected:
    static constexpr int Width = 270, Height = 480;  // a quarter of the canvas

    void SetUp() override {
        fs::create_directories(folder);
        // Red, green, blue and white quarters, from the upper left one clockwise.
        Write("quarters", R"(<svg viewBox="0 0 80 80"><path fill="#f00" d="M0 0h40v40H0z"/>)"
                          R"(<path fill="#0f0" d="M40 0h40v40H40z"/><path fill="#00f" d="M40 40h40v40H40z"/>)"
                          R"(<path fill="#fff" d="M0 40h40v40H0z"/></svg>)");
    }

    void TearDown() override { fs::remove_all(folder); }

    void Write(const std::string& name, std::string_view text) { std::ofstream(folder / (name + ".svg")) << text; }

    // Draws with a plain black background and keeps the picture.
    void Picture(auto draw) {
        pictures.Update(screen.Detail());
        painter.Begin();
        painter.Fill(screen.Visible(), Color::Hex(0));
        draw();
        painter.End();
        taken = screen.Take();
        screen.End();
    }

    // The colour at a place of the canvas, a letter for what it is nearest to.
    char At(Vec2 canvas) const {
        Vec2 pixel = screen.ToPixels(canvas);
        Color color = taken.At(int(pixel.x), int(pixel.y));
        int bits = (color.r > .5f) | (color.g > .5f) << 1 | (color.b > .5f) << 2;
        return ".rgybmcw"[bits];
    }

    // The quarters of what is drawn around a place, from the upper left one clockwise.
    std::string Around(Vec2 centre, float distance) const {
        std::string letters;
        for (Vec2 to : {Vec2{-1, 1}, Vec2{1, 1}, Vec2{1, -1}, Vec2{-1, -1}}) letters += At(centre + to * distance);
        return letters;
    }

    int CountInked(const Rect& area) const {
        int count = 0;
        for (int y = 0; y < taken.height; ++y)
            for (int x = 0; x < taken.width; ++x)
                count += area.Holds(screen.ToCanvas({x + .5f, y + .5f})) && taken.At(x, y).r > .5f;
        return count;
    }

    fs::path folder = fs::temp_directory_path() / ("drawing_test_" + std::to_string(getpid()));
    Screen screen{{.width = Width, .height = Height, .offscreen = true}};
    Pages pages{screen.Renderer()};
    Pictures pictures{pages, {folder}, screen.Detail()};
    Glyphs glyphs{pages, SOURCE_FOLDER "/assets/fonts.csv", SOURCE_FOLDER "/node_modules"};
    Painter painter{screen, pages};
    Snapshot taken;
};
}

TEST_F(Drawing, FitsTheCanvasIntoAnyWindow) {
    struct Case {
        int width, height;
        Rect visible;
        Vec2 corner;  // of the canvas, upper left, in the window
    } cases[]{{540, 960, {-540, -960, 1080, 1920}, {0, 0}},
              {1600, 960, {-1600, -960, 3200, 1920}, {530, 0}},
              {540, 1200, {-540, -960, 1080, 1920}, {0, 120}}};

    for (auto& [width, height, visible, corner] : cases) {
        screen.Resize(width, height);
        Picture([&] { painter.Fill(screen.Visible(), White); });
        EXPECT_EQ(screen.Visible(), visible) << width;
        EXPECT_EQ(screen.ToWindow({-540, 960}), corner) << width;
        EXPECT_EQ(screen.ToCanvas(corner), (Vec2{-540, 960})) << width;
        EXPECT_EQ(taken.At(width / 2, int(corner.y)).r, 1) << width;
        EXPECT_EQ(taken.At(width - 1, height - 1).r < .5f, corner.y > 0) << "a bar below, " << width;
    }
}

TEST(NoDrawing, SaysWhatIsMissing) {
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "none");
    EXPECT_THROW(Screen({.offscreen = true}), NoScreen);
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
    Screen screen({.width = 100, .height = 100, .offscreen = true});
    EXPECT_FALSE(screen.HasGraphicsLibrary());
    EXPECT_EQ(screen.Take().pixels.size(), 10000u);

    SDL_ResetHint(SDL_HINT_RENDER_DRIVER);  // for the tests that follow in this process
}

// A large picture, opaque above and translucent below, over blue.
static std::vector<Snapshot> DrawLargely(const char* driver) {
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, driver);
    Screen screen({.width = 1080, .height = 1920, .offscreen = true});
    SDL_ResetHint(SDL_HINT_RENDER_DRIVER);
    Pages pages(screen.Renderer());
    Painter painter(screen, pages);
    Surface picture(SDL_CreateRGBSurfaceWithFormat(0, 1000, 1000, 32, SDL_PIXELFORMAT_ARGB8888));
    SDL_FillRect(picture.get(), nullptr, 0xFFFF0000);
    SDL_Rect lower{0, 300, 1000, 700};
    SDL_FillRect(picture.get(), &lower, 0x8000FF00);
    Patch patch = pages.Add(*picture);
    Rect place = Rect::Around({}, {1000, 1000});

    std::vector<Snapshot> taken;
    auto take = [&](auto draw) {
        painter.Begin();
        painter.Fill(screen.Visible(), Color::Hex(0x0000FF));
        draw();
        painter.End();
        taken.push_back(screen.Take());
    };
    for (Affine turn : {Affine{}, Affine::Of({}, 0, {-1, 1}), Affine::Of({}, 45)})
        take([&] {
            painter.now.place = turn;
            painter.Draw(patch, place);
        });
    take([&] { painter.Draw(patch.Part({.1003f, 0, .0004f, 1}), place); });
    take([&] {
        painter.BeginGroup();
        painter.Draw(patch, place);
        painter.EndGroup(.5f);
    });
    take([&] {
        float left = screen.Visible().x - .0001f;
        constexpr int triangles[]{0, 1, 2, 0, 2, 3};
        painter.DrawBackdrop(std::array{Corner{{left, 0}}, Corner{{500, 0}}, Corner{{500, 100}}, Corner{{left, 100}}},
                             triangles, Cover::Opaque);
    });
    return taken;
}

TEST(SoftwareDrawing, LooksAsWithOpenGl) {
    constexpr const char* cases[]{"upright", "mirrored", "turned", "thin", "fading", "a hair beyond the window"};
    constexpr int mostAtEdges = 5000;  // pixels
    auto usual = DrawLargely(""), software = DrawLargely("software");
    for (size_t i = 0; i < std::size(cases); ++i) {
        int others = 0;
        for (int y = 0; y < usual[i].height; ++y)
            for (int x = 0; x < usual[i].width; ++x) {
                Color a = usual[i].At(x, y), b = software[i].At(x, y);
                others += std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) > .1f;
            }
        EXPECT_LT(others, mostAtEdges) << cases[i];
    }
}

TEST_F(Drawing, PlacesTurnsMirrorsAndCuts) {
    auto& quarters = pictures.Find("quarters");

    struct Case {
        Vec2 at;
        float degrees;
        Vec2 scale;
        const char* seen;
    } cases[]{{{-300, 500}, 0, {1, 1}, "rgbw"},
              {{0, 500}, 90, {1, 1}, "gbwr"},
              {{300, 500}, 0, {-1, 1}, "grwb"},
              {{-300, 200}, 180, {2, 2}, "bwrg"},
              {{0, 200}, 90, {-1, 1}, "rwbg"}};

    Rect opening = Rect::Around({0, -300}, {200, 200});
    Picture([&] {
        for (auto& [at, degrees, scale, seen] : cases) {
            auto kept = painter.Keep();
            painter.now.place = Affine::Of(at, degrees, scale);
            painter.Draw(pictures.At(quarters), Rect::Around({0, 0}, {80, 80}));
        }
        auto kept = painter.Keep();
        painter.ClipTo(opening);
        painter.now.place = Affine::Of({0, -300}, 45);
        painter.Draw(pictures.At(quarters), Rect::Around({0, 0}, {400, 400}));
        painter.now.place = Affine::Of({0, -300});
        constexpr int triangle[]{0, 1, 2};
        painter.DrawTriangles(std::array{Corner{{-300, 0}}, Corner{{300, 0}}, Corner{{300, 20}}}, triangle);
    });
    for (auto& [at, degrees, scale, seen] : cases) EXPECT_EQ(Around(at, 20), seen) << degrees << " " << scale.x;
    for (Vec2 to : {Vec2{0, 1}, Vec2{0, -1}, Vec2{1, 0}, Vec2{-1, 0}}) {
        EXPECT_NE(At(opening.Centre() + to * 90), '.') << "inside the opening";
        EXPECT_EQ(At(opening.Centre() + to * 110), '.') << "outside";
    }
    EXPECT_EQ(painter.Calls(), 1);
}

TEST_F(Drawing, AlternatingPagesShareCallsAndStillLieInOrder) {
    auto pile = [](int i) { return Vec2{-400.f + 200 * i, 0}; };
    Picture([&] {
        for (int i = 0; i < 5; ++i) {
            painter.Draw(pages.Spot(1), Rect::Around(pile(i), {120, 120}), Color::Hex(0xFF0000));
            painter.Draw(pages.Spot(0), Rect::Around(pile(i), {80, 80}), Color::Hex(0x00FF00));
            painter.Draw(pages.Spot(1), Rect::Around(pile(i), {40, 40}), Color::Hex(0x0000FF));
        }
    });

    for (int i = 0; i < 5; ++i) {
        EXPECT_EQ(Around(pile(i), 50), "rrrr");
        EXPECT_EQ(Around(pile(i), 30), "gggg");
        EXPECT_EQ(Around(pile(i), 10), "bbbb");
    }
    EXPECT_EQ(painter.Calls(), 4) << "the background, and one for each layer of the piles";
}

TEST_F(Drawing, FillsTilesAndSlices) {
    auto& quarters = pictures.Find("quarters");
    Rect places[6];
    Picture([&] {
        Patch patch = pictures.At(quarters);
        for (int i = 0; i < 6; ++i) {
            places[i] = Rect::Around({-450.f + 180 * i, 500}, {80, 80});
            painter.DrawFilled(patch, FillFrom(i), i < 4 ? .4f : .25f, places[i]);
        }
        painter.DrawTiled(patch, {80, 80}, {.5f, 0}, {-400, 200, 120, 80});
        painter.DrawSliced(patch, {80, 80}, {10, 10, 10, 10}, {0, 0, 400, 300});
        painter.DrawSliced(patch, {80, 80}, {40, 40, 40, 40}, {-400, -200, 20, 20});
    });
    const char* filled[]{"r..w", ".gb.", "..bw", "rg..", ".g..", "r..."};
    for (int i = 0; i < 6; ++i) EXPECT_EQ(Around(places[i].Centre(), 20), filled[i]) << i;
    EXPECT_EQ((std::string{At({-390, 260}), At({-350, 260}), At({-310, 260}), At({-270, 260})}), "grg.") << "half on";
    EXPECT_EQ(Around({200, 150}, 20), "rgbw");
    EXPECT_EQ(At({204, 296}), 'g');
    EXPECT_EQ(Around({-390, -190}, 6), "rgbw") << "corners shrink together";
}

TEST_F(Drawing, BlendsGroupsAsOnePictureAndAddsLight) {
    Picture([&] {
        painter.BeginGroup();
        painter.Fill({-200, 0, 100, 100}, Color::Hex(0xFF0000));
        painter.Fill({-200, 0, 100, 100}, Color::Hex(0x00FF00));
        painter.BeginGroup();
        painter.Fill({-100, 0, 100, 100}, White);
        painter.EndGroup(.5f);
        painter.EndGroup(.5f);
        painter.now.light = true;
        for (int i = 0; i < 3; ++i) painter.Fill({100, 0, 100, 100}, Color{.3f, .1f, 0});
    });
    auto color = [&](Vec2 at) {
        Vec2 pixel = screen.ToPixels(at);
        return taken.At(int(pixel.x), int(pixel.y));
    };
    EXPECT_NEAR(color({-150, 50}).r, 0, .01) << "what was covered in the group must not shine through";
    EXPECT_NEAR(color({-150, 50}).g, .5, .01);
    EXPECT_NEAR(color({-50, 50}).b, .25, .01);
    EXPECT_NEAR(color({150, 50}).r, .9, .01);
    EXPECT_NEAR(color({150, 50}).g, .3, .02);
}

TEST_F(Drawing, WhatStandsStillIsPaintedOnceForAWhileAndStaysInItsPlace) {
    int painting = 0, painted = 0;
    auto seenFrom = [&](Vec2 camera, float scale = 1) {
        Picture([&] {
            painter.now.place = Affine::Of(-camera, 0, {scale, scale});
            painter.DrawStill(painting, Cover::Blended, [&] {
                painter.Draw(pictures.At(pictures.Find("quarters")), {-40, -40, 80, 80});
                ++painted;
            });
        });
        return Around(-camera, 20 * scale);
    };
    seenFrom({});
    painted = 0;

    EXPECT_EQ(seenFrom({}), "rgbw");
    EXPECT_EQ(seenFrom({300, -600}), "rgbw");
    EXPECT_EQ(seenFrom({-300, 600}), "rgbw");
    EXPECT_EQ(painted, 1);
    EXPECT_EQ(seenFrom({-300, 800}), "rgbw") << "beyond what was painted";
    EXPECT_EQ(painted, 2);
    EXPECT_EQ(seenFrom({-300, 800}, 2), "rgbw") << "zooming";
    EXPECT_EQ(seenFrom({-300, 800}, 2), "rgbw");
    EXPECT_EQ(painted, 4);

    painting = 0;
    seenFrom({-300, 800}, 2);
    EXPECT_EQ(painted, 5) << "asked for";
}

TEST_F(Drawing, ACrispStillPictureLiesOnWholePixelsAndLeavesTheOthersAlone) {
    constexpr float halfAPixel = 2;
    constexpr Rect before{-40, 200, 80, 80}, after{-40, -280, 80, 80};
    auto& quarters = pictures.Find("quarters");
    int painting = 0;
    auto greenBesideRed = [&](float moved, bool crisp) {
        Picture([&] {
            painter.Draw(pictures.At(quarters), before);
            auto kept = painter.Keep();
            painter.now.place = Affine::Of({moved, 0});
            painter.now.crisp = crisp;
            painter.DrawStill(painting, Cover::Blended,
                              [&] { painter.Draw(pictures.At(quarters), {-40, -40, 80, 80}); });
            painter.now.place = {};
            painter.Draw(pictures.At(quarters), after);
        });
        for (const Rect& other : {before, after}) EXPECT_EQ(Around(other.Centre(), 20), "rgbw") << moved << crisp;
        return taken.At(Width / 2, Height / 2 - 5).g;
    };
    for (int i = 0; i < 2; ++i) greenBesideRed(0, false);  // it gets sharp, and is painted

    EXPECT_NEAR(greenBesideRed(halfAPixel, false), .5, .1);
    EXPECT_TRUE(std::set({0.f, 1.f}).contains(greenBesideRed(halfAPixel, true)));
    EXPECT_NEAR(greenBesideRed(halfAPixel, false), .5, .1);
}

TEST_F(Drawing, NamesBadPicturesAndShowsAPlaceholder) {
    Write("broken", "<svg width=\"10\" height=\"10\">\n<path d=\"M0 0\"\n</svg>");
    KeptLog log;
    for (int i = 0; i < 2; ++i)
        for (const char* name : {"broken", "icons[none]"}) {
            auto& picture = pictures.Find(name);
            EXPECT_TRUE(picture.IsMissing());
            Picture([&] { painter.Draw(pictures.At(picture), Rect::Around({0, 0}, {100, 100})); });
            EXPECT_EQ(At({30, 0}), 'm') << name;
        }
    EXPECT_EQ(log.Lines(LogLevel::Error).size(), 2u);
    EXPECT_TRUE(log.Has("broken.svg:3: "));
    EXPECT_TRUE(log.Has("icons/none.svg: no such picture in " + folder.string()));
}

TEST_F(Drawing, APictureShownInSeveralSizesGetsSharpInEach) {
    auto& quarters = pictures.Find("quarters");
    const float widths[] = {40, 120, 400};
    for (int frame = 0; frame < 6; ++frame) {
        pictures.Update(screen.Detail());
        for (float width : widths) pictures.At(quarters, width);
        pictures.Finish();
    }

    for (float width : widths) EXPECT_EQ(pictures.At(quarters, width).width, int(width * screen.Detail() + .5f));
}

TEST_F(Drawing, WhatTurnsGreyKeepsItsColoursUntilItsGreyIsThere) {
    auto& quarters = pictures.Find("quarters");
    auto draw = [&](Look look) {
        pictures.Update(screen.Detail());
        return pictures.At(quarters, /*width=*/400, look).on;
    };
    draw(Look::Plain);
    pictures.Finish();
    Rect coloured = draw(Look::Plain);
    EXPECT_EQ(draw(Look::Grey), coloured);
    pictures.Finish();
    EXPECT_NE(draw(Look::Grey), coloured);
}

// What is painted once is painted anew while something stands in, so that none of it stays coarse or missing.
TEST_F(Drawing, WhatAFrameHasNoTimeForIsThereInTheNextOnes) {
    constexpr int count = 100, mostFrames = 10;
    std::string intricate(2000, ' ');
    for (int number = 0; number < count; ++number)
        Write("new" + std::to_string(number),
              R"(<svg viewBox="0 0 80 80"><path d="M0 0h80v80H0z"/>)" + intricate + "</svg>");

    int missing = count, frames = 0;
    while (missing > 0 && frames < mostFrames) {
        int standIns = pictures.StandIns();
        int before = std::exchange(missing, 0);
        Picture([&] {
            for (int number = 0; number < count; ++number)
                missing += pictures.At(pictures.Find("new" + std::to_string(number)), 40).page < 0;
        });
        ++frames;
        EXPECT_LT(missing, before);
        EXPECT_EQ(pictures.StandIns() > standIns, missing > 0);
    }
    EXPECT_EQ(missing, 0);
    EXPECT_GT(frames, 1);
}

// Sizes come and go for months: what is no longer drawn must give its place on the pages back.
TEST_F(Drawing, MakesPicturesAheadAndReusesTheirRoom) {
    auto& quarters = pictures.Find("quarters");
    int before = pages.Count();
    for (int map = 0; map < 40; ++map) {
        float width = 2000.f + map * 7 % 10 * 160;
        pictures.Prepare({{"quarters", width}, {"quarters", width / 2, Look::White}, {"quarters", 80, Look::Grey}});
        pictures.Finish();
        ASSERT_TRUE(pictures.IsReady());
        Patch patch = pictures.At(quarters, width);
        EXPECT_EQ(patch.width, int(width * screen.Detail() + .5f));
        Picture([&] {
            painter.Draw(patch, Rect::Around({0, 500}, {200, 200}));
            painter.Draw(pictures.At(quarters, width / 2, Look::White), Rect::Around({0, 0}, {200, 200}));
        });
        EXPECT_EQ(Around({0, 500}, 50), "rgbw");
        EXPECT_EQ(Around({0, 0}, 50), "wwww");
        pictures.Trim();
    }
    EXPECT_LE(pages.Count(), before + 1) << "they would fill seven pages";

    pictures.Trim();
    Picture([&] { painter.Draw(pictures.At(quarters, 200), Rect::Around({}, {200, 200})); });
    EXPECT_EQ(Around({}, 50), "rgbw") << "it comes back after all of it has gone";
}

TEST_F(Drawing, TheFlashOfAFigureIsNoStrongerWhereItsPartsOverlap) {
    auto data = std::make_shared<PuppetData>();
    data->parts.assign(3, {.picture = "quarters", .view = {-100, -100, 200, 200}});
    data->fromRoot = {0, 1, 2};
    Puppet figure(data);
    figure.fill = White.WithAlpha(.4f);
    Picture([&] { figure.Draw(painter, pictures); });
    EXPECT_EQ(Around({}, 50), "rgbw");
}

TEST_F(Drawing, PacksPicturesCloselyAndApart) {
    std::vector<Patch> patches;
    auto add = [&](int number) {
        Surface picture(SDL_CreateRGBSurfaceWithFormat(0, 130 + number * 53 % 400, 130 + number * 97 % 400, 32,
                                                       SDL_PIXELFORMAT_ARGB8888));
        if (!pages.HasRoom(*picture)) return false;
        patches.push_back(pages.Add(*picture));
        return true;
    };
    int number = 0;
    while (add(++number)) continue;
    for (size_t i = patches.size(); i-- > 0;)
        if (i % 2) {
            pages.Remove(patches[i]);
            patches.erase(patches.begin() + i);
        }
    for (int tries = 0; tries < 100; ++tries) add(++number);

    float used = 0;
    for (const Patch& one : patches) {
        used += one.on.w * one.on.h;
        EXPECT_TRUE((Rect{0, 0, 1, 1}.Holds(one.on)));
        for (const Patch& other : patches)
            EXPECT_FALSE(&one != &other && one.page == other.page && one.on.Meets(other.on));
    }
    EXPECT_GT(used / (pages.Count() - 1), .7f) << "of the pages for large ones";
}

TEST_F(Drawing, LetsWhatIsLongestUnseenMakeRoom) {
    constexpr float halfASide = 1000;  // pixels
    auto draw = [&](const std::string& name) {
        pictures.At(pictures.Find(name), halfASide / screen.Detail());
        pictures.Finish();
        return pictures.At(pictures.Find(name), halfASide / screen.Detail());
    };
    Patch alwaysSeen = draw("quarters");

    for (int number = 0; number < 24; ++number) {
        std::string name = "dot" + std::to_string(number);
        Write(name, R"(<svg viewBox="0 0 80 80"><path d="M0 0h1v1H0z"/></svg>)");
        Picture([&] {
            EXPECT_EQ(draw(name).width, halfASide);
            painter.Draw(alwaysSeen, Rect::Around({}, {200, 200}));
            EXPECT_EQ(draw("quarters").on, alwaysSeen.on);
        });
        EXPECT_EQ(Around({}, 50), "rgbw");
    }
    EXPECT_EQ(pages.Count(), Pages::UsualCount) << "they would fill eight";
}

TEST_F(Drawing, MovesPicturesInSightAsideForALargeOne) {
    constexpr float halfASide = 1000, large = 1200;  // pixels: the two do not fit side by side
    constexpr int onAPage = 4;
    auto at = [&](const std::string& name, float pixels) {
        return pictures.At(pictures.Find(name), pixels / screen.Detail());
    };
    std::vector<std::string> inSight;  // one on each page
    for (int number = 0; number < (Pages::UsualCount - 1) * onAPage; ++number) {
        std::string name = "green" + std::to_string(number);
        Write(name, R"(<svg viewBox="0 0 80 80"><path fill="#0f0" d="M0 0h80v80H0z"/></svg>)");
        at(name, halfASide);
        if (number % onAPage == 0) inSight.push_back(name);
    }

    for (int frame = 0; frame < 3; ++frame) {
        auto placeOf = [](size_t index) { return Vec2{float(index) * 200 - 200, 500}; };
        Picture([&] {
            for (size_t i = 0; i < inSight.size(); ++i)
                painter.Draw(at(inSight[i], halfASide), Rect::Around(placeOf(i), {200, 200}));
            painter.Draw(at("quarters", large), Rect::Around({}, {200, 200}));
        });
        for (size_t i = 0; i < inSight.size(); ++i) EXPECT_EQ(Around(placeOf(i), 50), "gggg") << frame;
        EXPECT_EQ(Around({}, 50), "rgbw") << frame;
        pictures.Finish();
    }
    EXPECT_EQ(at("quarters", large).width, large);
    EXPECT_EQ(pages.Count(), Pages::UsualCount);
}

TEST_F(Drawing, SortsTheWorldAndSeesItThroughACamera) {
    DrawOrder<char> order;
    std::string seen;
    long allocations = 0;
    for (int frame = 0; frame < 3; ++frame) {
        allocations = CountAllocations();
        seen.clear();
        order.Add(1, -5, 'd');
        order.Add(0, 3, 'b');
        order.Add(0, 3, 'c');
        order.Add(0, -900000, 'a');
        order.Add(2, 0, 'e');
        order.Each([&](char item) { seen += item; });
    }
    EXPECT_EQ(seen, "abcde");
    EXPECT_EQ(CountAllocations(), allocations);

    Camera camera{.position = {3, 4}};
    EXPECT_EQ(camera.ToCanvas({4, 4}), (Vec2{96, 0}));
    EXPECT_EQ(camera.ToViewport({3, 14}), (Vec2{.5f, 1}));
    camera.size = 20;
    camera.shake = {1, 0};
    EXPECT_EQ(camera.ToCanvas({4, 5}), (Vec2{0, 48}));
    EXPECT_EQ(camera.ToWorld({0, 48}), (Vec2{4, 5}));
    EXPECT_EQ(camera.FromViewport({.5f, .5f}), (Vec2{4, 4}));
}

TEST_F(Drawing, ReadsTagsAndBreaksLinesInEveryLanguage) {
    TextLayout text(glyphs);

    struct Case {
        const char* text;
        int letters, lines;
    } cases[]{{"<color=#ff0000>red <size=28>small</size></color> plain", 15, 1},
              {"a < b <b>c</b> <color=red", 25, 2},
              {"The hero gathers golden feathers", 32, 2},
              {"Герой собирает золотые перья ветра", 34, 2},
              {"영웅은 황금 깃털을 모아 하늘의 섬으로 떠난다", 25, 2},
              {"勇者は黄金の羽を集めて、空の島へ旅立つ。", 20, 2},
              {"勇者收集金色的羽毛，前往天空中的浮岛。", 19, 2},
              {"one\n\nthree", 10, 3}};

    for (auto& [content, letters, lines] : cases) {
        text.SetText(content);
        text.SetStyle({.size = 32, .wraps = true});
        EXPECT_EQ(text.CountLetters(), letters) << content;
        EXPECT_EQ(text.Measure(450).y, lines * 40) << content;
        EXPECT_LE(text.Measure(450).x, 450) << content;
    }
    // No line begins with a comma, nor within a word of katakana, nor between a number and what it counts.
    for (const char* content : {"空の島、", "空のメロ", "空の12秒"}) {
        text.SetText(content);
        float almostAll = text.Measure().x - 1;
        EXPECT_LT(text.Measure(almostAll).x, almostAll * .7f) << content;
    }
}

TEST_F(Drawing, JapaneseAndChineseLinesEndBetweenWords) {
    TextLayout text(glyphs);
    text.SetStyle({.size = 32, .wraps = true});
    auto measure = [&](const char* content, int letters) {
        text.SetText(content);
        return text.Measure(float(letters * 32));
    };

    struct Case {
        const char *text, *lines;
        int room;                                                  // letters
    } cases[]{{"少し使って新しい", "少し使って\n新しい", 6},       // behind an ending
              {"攻撃力がスキル中", "攻撃力が\nスキル中", 7},       // neither in a compound
              {"これは王冠だ", "これは\n王冠だ", 4},               // nor between kanji
              {"いつも、お題だ", "いつも、\nお題だ", 5},           // nor behind a prefix
              {"ながい、ながいね", "ながい、\nながいね", 6},       // behind a mark
              {"睡不着，走来走", "睡不着，\n走来走", 6},           // in Chinese too
              {"いま、ながいながい", "いま、ながいな\nがい", 7}};  // but not where half the line would stay empty

    for (auto& [content, lines, room] : cases) EXPECT_EQ(measure(content, room), measure(lines, 99)) << content;
}

TEST_F(Drawing, ASoftHyphenTakesRoomOnlyWhereALineEnds) {
    TextLayout text(glyphs);
    text.SetStyle({.size = 32, .wraps = true});
    auto measure = [&](const char* content, float width) {
        text.SetText(content);
        return text.Measure(width);
    };

    Vec2 whole = measure("Wolkenkrone", 900);
    EXPECT_EQ(measure("Wolken\u00ADkrone", whole.x), whole);
    EXPECT_EQ(measure("Wolken\u00ADkrone", whole.x - 1), measure("Wolken-\nkrone", 900));
}

TEST_F(Drawing, LinesLeaveNoStubAloneAndDivideNoWordForIt) {
    auto inkOf = [&](const char* content, float align) {
        TextLayout text(glyphs);
        text.SetText(content);
        text.SetStyle({.size = 60, .color = Color::Hex(0xFF0000), .align = {align, .5f}, .wraps = true});
        float width = text.Measure().x - 1;
        Picture([&] { text.Draw(painter, {-width / 2, 0, width, 150}); });
        return std::pair(CountInked({-540, 75, 1080, 75}), CountInked({-540, 0, 1080, 75}));
    };

    auto [upper, lower] = inkOf("MM MM MM MM MM MM", /*align=*/.5f);
    EXPECT_NEAR(upper, lower, upper / 10);

    std::tie(upper, lower) = inkOf("MMM MMM MMM MMM MMM MMM", /*align=*/0);
    EXPECT_GT(upper, 4 * lower) << "flush lines stay full";

    std::tie(upper, lower) = inkOf("MM MM MM MM MM MM", /*align=*/0);
    EXPECT_NEAR(upper, lower, upper / 10) << "but for a letter or two";

    for (const char* words : {"MMMMMMMMMM MM", "国国国国国国国国国国，国"}) {
        std::tie(upper, lower) = inkOf(words, /*align=*/.5f);
        EXPECT_GT(upper, 4 * lower) << words;
    }
}

TEST_F(Drawing, ShowsTextAndKeepsWhatItHasDrawn) {
    TextLayout text(glyphs);
    text.SetText("MMMM<color=#00ff00>MMMM</color>");
    text.SetStyle({.size = 100, .color = Color::Hex(0xFF0000), .outline = 6, .shadow = 6});
    Rect place{-500, 0, 1000, 200}, narrow{-100, 0, 200, 200}, left{-500, 0, 500, 200};
    Picture([&] { text.Draw(painter, place); });
    int whole = CountInked(left);
    EXPECT_GT(whole, 500);
    EXPECT_EQ(CountInked({0, 0, 500, 200}), 0) << "the other half is green";

    Picture([&] { text.Draw(painter, place, 2); });
    EXPECT_NEAR(CountInked(left), whole / 2, whole / 20) << "half of the letters, where they stood";

    Picture([&] { text.Draw(painter, narrow); });
    EXPECT_GT(CountInked(narrow), 50);
    EXPECT_EQ(CountInked({-540, 0, 430, 200}), 0) << "squeezed into its place";

    long allocations = 0;
    for (int frame = 0; frame < 3; ++frame) {
        painter.Begin();
        allocations = CountAllocations();
        text.Draw(painter, narrow);
        allocations = CountAllocations() - allocations;
        painter.End();
    }
    EXPECT_EQ(allocations, 0);
    glyphs.Trim();
    Picture([&] { text.Draw(painter, place); });
    EXPECT_EQ(CountInked(left), whole) << "letters that went come back";
}

TEST_F(Drawing, KeepsTheLettersInUse) {
    auto show = [&](TextLayout& text) {
        Picture([&] { text.Draw(painter, screen.Visible()); });
        return CountInked(screen.Visible());
    };
    TextLayout closed(glyphs), open(glyphs), next(glyphs);
    closed.SetText("MM");
    open.SetText("il");
    next.SetText("XX");
    int inked = show(closed);
    show(open);
    glyphs.Trim();

    auto place = [&] { return glyphs.At(0, 'i', int(32 * screen.Detail() + .5f), 0).patch.on; };
    Rect before = place();
    show(open);
    glyphs.Trim();
    EXPECT_EQ(place(), before) << "though there is room before it";

    show(next);
    EXPECT_EQ(show(closed), inked) << "in its own letters";
}
}
