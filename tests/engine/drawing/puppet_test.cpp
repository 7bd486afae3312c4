/*
 * Drives puppets through time with Advance and compares the events and ends they tell with what
 * the animation data promises. Told records both signals in one string, so their order is checked
 * too. Other tests look at the picture or place a part ends up with, and at puppets read from XML.
 * Fighter supplies the shared figure, where Attack lasts one second and Idle half a second.
 */
#include "engine/drawing/puppet.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/log.h"

using namespace Orvane;

namespace {

std::shared_ptr<const PuppetData> Fighter() {
    auto data = std::make_shared<PuppetData>();
    data->parts = {{.name = "body", .picture = "plain"}, {.name = "hat"}};
    data->fromRoot = {0, 1};
    data->animations = {{.name = "Attack", .length = 1, .events = {{0, "Attack_Start"}, {.25f, "Attack_Hit"}}},
                        {.name = "Idle", .length = .5f}};
    data->skins = {{"red", {{0, "red"}}}, {"feather", {{1, "feather"}}}, {"king", {{0, "king"}, {1, "crown"}}}};
    return data;
}

// Writes down all that a puppet tells.
struct Told {
    // The listeners capture this, so the recorder must stay at its address as long as they are
    // subscribed.
    explicit Told(Puppet& puppet) {
        _event = puppet.onEvent.Subscribe([this](std::string_view event) { text += std::string(event) + " "; });
        _end = puppet.onEnd.Subscribe(
            [this](std::string_view animation) { text += "end:" + std::string(animation) + " "; });
    }

    std::string Take() { return std::exchange(text, ""); }

    std::string text;

private:
    Subscription _event, _end;
};

const std::string pass = "Attack_Start Attack_Hit end:Attack ";

TEST(Puppet, TellsEachEventOncePerPassHoweverLongTheFrame) {
    Puppet puppet(Fighter());
    Told told(puppet);
    for (float frame : {1 / 60.f, .31f, .99f, 2.5f}) {
        puppet.Play("Attack", true);
        float time = 0;
        for (; time < 2.9f; time += frame) puppet.Advance(frame);
        std::string expected;
        // One pass is due for each whole second: frames of .31 stop at 3.1 and owe three, frames
        // of 2.5 stop at 5 and owe five.
        for (float passed = 1; passed <= time; ++passed) expected += pass;
        EXPECT_TRUE(told.text.starts_with(expected)) << frame << ": " << told.text;
        // The pass under way may have told some of its events, but not its end.
        EXPECT_LT(told.text.size(), expected.size() + pass.size()) << frame << ": " << told.text;
        told.Take();
    }
    puppet.Play("Attack", false);
    puppet.speed = 3;
    // This is ten seconds of movement at triple speed, yet without looping the pass is told once.
    for (int i = 0; i < 200; ++i) puppet.Advance(1 / 60.f);
    EXPECT_EQ(told.Take(), pass);
}

TEST(Puppet, PlaysAnewWhatAlreadyPlays) {
    Puppet puppet(Fighter());
    Told told(puppet);
    puppet.Play("Attack", true);
    puppet.Advance(.5f);
    // Playing it again starts at zero; without that, the .8 seconds in all would tell no second
    // start.
    puppet.Play("Attack", true);
    EXPECT_FALSE(puppet.Play("Dance", true));
    puppet.Advance(.3f);
    EXPECT_EQ(told.Take(), "Attack_Start Attack_Hit Attack_Start Attack_Hit ");
    EXPECT_EQ(puppet.Playing(), "Attack");
}

TEST(Puppet, ListenersMayChangeWhatPlaysAndTheFigureItself) {
    Puppet puppet(Fighter());
    Told told(puppet);
    auto heard = puppet.onEvent.Subscribe([&](std::string_view event) {
        if (event == "Attack_Hit") {
            // Both calls happen inside Advance, which therefore must not go on walking the old
            // animation's events when the listener returns.
            puppet.SetData(Fighter());
            puppet.Play("Idle");
        }
    });
    puppet.Play("Attack", true);
    puppet.Advance(7);  // the rest of this frame belongs to a movement that is over
    EXPECT_EQ(told.Take(), "Attack_Start Attack_Hit ");
    puppet.Advance(.5f);
    EXPECT_EQ(told.Take(), "end:Idle ");
}

TEST(Puppet, ReturnsToAnotherMovementUnlessSomebodyDecidesOtherwise) {
    Puppet puppet(Fighter());
    puppet.PlayOnce("Attack", "Idle");
    puppet.Advance(1.1f);
    EXPECT_EQ(puppet.Playing(), "Idle");
    // What a listener plays at the end takes precedence over the return to Idle.
    auto heard = puppet.onEnd.Subscribe([&](std::string_view) { puppet.Play("Attack"); });
    puppet.PlayOnce("Attack", "Idle");
    puppet.Advance(1.1f);
    EXPECT_EQ(puppet.Playing(), "Attack");
}

TEST(Puppet, AFlinchLiesOverWhateverPlaysAndTellsNothing) {
    auto data = std::make_shared<PuppetData>(*Fighter());
    auto pose = [](float x) { return PartPose{.shift = {x, 0}}; };
    data->animations[1].tracks = {{0, {{0, pose(10), Ease::Linear}}}};
    data->animations.push_back({.name = "Hit", .length = .2f, .tracks = {{0, {{0, pose(5), Ease::Linear}}}}});
    Puppet puppet(data);
    Told told(puppet);
    puppet.Play("Idle");
    puppet.PlayOver("Hit");
    // The shifts add up: 10 from Idle and 5 from Hit.
    EXPECT_EQ(puppet.PlaceOf("body").x, 15);
    puppet.Advance(.3f);
    // Hit is over after .2 seconds, while Idle, .5 long, has not ended and so tells nothing
    // either.
    EXPECT_EQ(puppet.PlaceOf("body").x, 10);
    EXPECT_EQ(told.Take(), "");
}

TEST(Puppet, SkinsAddUpAndOutliveTheFigure) {
    // A later skin wins part by part: king and then red gives the red body but keeps the crown. An
    // unknown name is passed over.
    struct {
        std::vector<std::string> worn;
        const char *body, *hat;
    } cases[]{
        {{}, "plain", ""},
        {{"feather", "red"}, "red", "feather"},
        {{"king", "red", "unheard of"}, "red", "crown"},
        {{"red", "king"}, "king", "crown"},
    };

    Puppet puppet;
    for (auto& each : cases) {
        puppet.Wear(each.worn);
        // The skins are put on first, in the first round even before there is a figure, and must
        // be applied to the data that comes after.
        puppet.SetData(Fighter());
        EXPECT_EQ(puppet.PictureOf("body"), each.body);
        EXPECT_EQ(puppet.PictureOf("hat"), each.hat);
    }
}

TEST(Puppet, AFaultNamesItsLineAndLeavesOutOnlyItsFigure) {
    auto folder = std::filesystem::temp_directory_path() / "puppets_with_a_fault";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "all.xml") << "<Puppets>\n"
                                         " <Base name=\"Bird\"><Part name=\"wing\" picture=\"{colour}\"/></Base>\n"
                                         " <Puppet name=\"Crow\" base=\"Bird\" colour=\"black\"/>\n"
                                         " <Puppet name=\"Hen\" base=\"Bird\" colour=\"brown\">\n"
                                         "  <Animation name=\"Idle\">\n"
                                         "   <Key at=\"1\" beak=\"3\"/>\n"
                                         "  </Animation></Puppet>\n"
                                         "</Puppets>\n";
    KeptLog log;
    auto puppets = ReadPuppets(folder);
    // Removed before the checks, since a failed ASSERT leaves the test at once.
    std::filesystem::remove_all(folder);
    EXPECT_TRUE(log.Has("all.xml:6: no part named beak"));
    ASSERT_EQ(puppets.size(), 1u);
    EXPECT_EQ(Puppet(puppets.at("Crow")).PictureOf("wing"), "black");
}

}
