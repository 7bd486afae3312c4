// Puppets, effects and sprites as parts of the tree, in the world and on a screen.
#include <gtest/gtest.h>
#include "core/app/program.h"
#include "engine/ui/canvas.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/image.h"
#include "engine/ui/puppet_view.h"
#include "engine/ui/sprite.h"
#include "engine/ui/text.h"
#include "engine/ui/trail_view.h"

namespace Orvane {
namespace {

class Views : public testing::Test {
protected:
    template <class T> T& Add(Node& parent, auto prepare) {
        auto made = MakeComponent<T>();
        prepare(*made);
        return (new Node("one", &parent))->Add(std::move(made));
    }

    template <class T> Node& AddCanvas() {
        return (new Node("canvas", &GameLoop::Get().Root()))->Add(MakeComponent<T>()).GetNode();
    }

    Program program{{.date = FirstDate, .screen = Screen::Options{.offscreen = true}, .scene = ""}};
    Application& application = program.application;
    Node &world = AddCanvas<World>(), &screen = AddCanvas<Canvas>();
};

TEST_F(Views, AFigureGreetsWheneverItIsShown) {
    auto& hero = Add<PuppetView>(screen, [](PuppetView& view) {
        view.puppet = "Hero1";
        view.greeting = "Attack";
    });
    for (int shown = 0; shown < 2; ++shown) {
        application.Play(.5);
        EXPECT_EQ(hero.Playing(), "Attack");
        application.Play(.7);
        EXPECT_EQ(hero.Playing(), "Idle");
        hero.GetNode().SetActive(false);
        hero.GetNode().SetActive(true);
    }
}

TEST_F(Views, AnEffectBeginsAnewWheneverItIsShown) {
    auto& effect = Add<EffectView>(screen, [](EffectView& view) { view.effect = "level-up"; });
    for (int shown = 0; shown < 2; ++shown) {
        application.Play(.2);
        EXPECT_GT(effect.Count(), 0u);
        application.Play(6);
        EXPECT_TRUE(effect.IsOver());
        effect.GetNode().SetActive(false);
        effect.GetNode().SetActive(true);
    }
}

TEST_F(Views, OnlyTheWorldStandsStillWithTheBattle) {
    auto play = [](PuppetView& view) { view.puppet = "Hero1"; };
    auto &fighter = Add<PuppetView>(world, play), &preview = Add<PuppetView>(screen, play);
    auto pause = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    application.Play(.5);
    EXPECT_EQ(fighter.Time(), 0);
    EXPECT_GT(preview.Time(), .4f);
}

TEST_F(Views, AUnitOfTheWorldIsNinetySixPoints) {
    auto red = [](Sprite& view) {
        view.size = {1, 1};
        view.color = Color::Hex(0xFF0000);
    };
    Add<Sprite>(world, red).GetNode().SetPosition({2, 0});
    Snapshot taken = application.Draw();
    auto isRed = [&](float x) {
        Vec2 pixel = Graphics::Get().GetScreen().ToPixels({x, 0});
        return taken.At(int(pixel.x), int(pixel.y)).g < .1f && taken.At(int(pixel.x), int(pixel.y)).r > .9f;
    };
    EXPECT_TRUE(isRed(192));
    EXPECT_TRUE(isRed(192 + 44));
    EXPECT_FALSE(isRed(192 + 52));
}

TEST_F(Views, ATextIsAsLargeInTheWorldAsOnAScreen) {
    auto &damage = Add<Text>(world, [](Text&) {}), &label = Add<Text>(screen, [](Text&) {});
    for (Text* text : {&damage, &label}) text->Set("12,480");
    EXPECT_NEAR(AreaOnScreen(damage.GetNode()).w, AreaOnScreen(label.GetNode()).w, .01f);
    EXPECT_NEAR(AreaOnScreen(damage.GetNode()).h, 40, .01f);
}

TEST_F(Views, AScreenStaysSharpBetweenTwoPixels) {
    auto& key = Add<Image>(screen, [](Image& image) { image.picture = "plus-key"; });
    key.GetNode().EditPlacement([](Placement& place) { place.size = {80, 80}; });
    auto pixelsAt = [&](float x) {
        key.GetNode().SetPosition({x, 0});
        return application.Draw().pixels;
    };

    // A pixel is two units wide.
    EXPECT_TRUE(pixelsAt(.6f) == pixelsAt(0));
    EXPECT_TRUE(pixelsAt(1.4f) == pixelsAt(2));
    EXPECT_FALSE(pixelsAt(2) == pixelsAt(0));
}

TEST_F(Views, ABeltRunsSmoothlyHoweverLongItHasRun) {
    constexpr float month = 30 * 24 * 3600, paceThen = 5 * month + 30;  // half a tile further in each frame
    auto& belt = Add<Image>(screen, [](Image& image) {
        image.picture = "plus-key";
        image.tile = {80, 80};
        image.scroll = {paceThen, 0};
    });
    belt.GetNode().EditPlacement([](Placement& place) { place.size = {160, 80}; });
    auto pixelsAfter = [&](int frames) {
        application.Play(frames / 60.);
        return application.Draw().pixels;
    };

    auto halfOn = pixelsAfter(1);
    EXPECT_FALSE(pixelsAfter(59) == halfOn);
    EXPECT_TRUE(pixelsAfter(1) == halfOn);
}

TEST(Window, OpensInASizeThatSuitsItsDesktop) {
    SDL_Rect small = Screen::PlaceWindow({}, {{{0, 28, 1366, 740}}});
    constexpr int titleBar = 40;
    EXPECT_GE(small.y, 28);
    EXPECT_LE(small.y + titleBar + small.h, 768);
    EXPECT_NEAR(small.w, small.h * 9 / 16., 1);
    EXPECT_EQ(Screen::PlaceWindow({}, {{{0, 0, 1920, 1080}}}).h, 960);

    constexpr SDL_Rect besideAPanel{0, 64, 3840, 2096};
    EXPECT_GE(Screen::PlaceWindow({}, {{besideAPanel}}).h, 2160 * 2 / 3);
    EXPECT_EQ(Screen::PlaceWindow({.isSizeChosen = true}, {{besideAPanel}}).h, 960);
}

TEST(Window, OpensWhereItWasLeftWhileAScreenShowsItsTitleBar) {
    const SDL_Rect desktops[]{{0, 28, 1920, 1052}, {1920, 0, 1280, 1024}};
    const std::string first = Screen::NameOf(desktops[0]), second = Screen::NameOf(desktops[1]);
    constexpr SDL_Point middle{690, 50};
    const std::pair<Screen::Place, SDL_Point> cases[]{
        {{1378, 95, first}, {1378, 95}},  // in the lower right corner
        {{2000, 10, second}, {2000, 10}},
        {{1700, 60, second}, {1700, 60}},            // on both
        {{-300, 700, first}, {-300, 700}},           // partly outside, as the player wanted it
        {{-500, 100, first}, middle},                // too little of it to drag
        {{100, -10, first}, middle},                 // its title bar under a panel
        {{3400, 100, "1280x1024+3200+0"}, middle},   // on a screen that is gone
        {{1600, 400, "2560x1440+0+0"}, {1380, 72}},  // on a larger one: all of it is seen here, too
        {{INT_MAX, INT_MIN, ""}, middle},
    };
    for (auto& [left, opens] : cases) {
        SDL_Rect place = Screen::PlaceWindow({.lastPlace = left}, desktops);
        EXPECT_EQ(std::pair(place.x, place.y), std::pair(opens.x, opens.y)) << left.x << " " << left.y;
    }
}

TEST_F(Views, WhatIsLeftBehindDoesNotFollow) {
    auto& trail = Add<TrailView>(world, [](TrailView& view) { view.lifetime = 1; });
    for (int i = 0; i < 10; ++i) {
        trail.GetNode().SetPosition({float(i), 0});
        application.Play(1 / 60.);
    }
    EXPECT_FALSE(trail.IsEmpty());
    trail.GetNode().SetActive(false);
    trail.GetNode().SetPosition({-50, 0});
    trail.GetNode().SetActive(true);
    EXPECT_TRUE(trail.IsEmpty());
}
}
}
