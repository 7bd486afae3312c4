// What widgets do under the player's fingers and keys.
#include <gtest/gtest.h>
#include <set>
#include "core/app/program.h"
#include "engine/base/log.h"
#include "engine/ui/canvas.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/countdown.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/gauge.h"
#include "engine/ui/motions.h"
#include "engine/ui/pop_in.h"
#include "engine/ui/switch.h"
#include "engine/ui/tabs.h"
#include "engine/ui/text_input.h"
#include "engine/ui/themed.h"

namespace Orvane {
namespace {

class Widgets : public testing::Test {
protected:
    template <class T> T& Make(const char* address, Vec2 at = {}, Node* parent = nullptr) {
        T& made = Prefabs::Get().Make<T>(address, parent ? parent : &screen);
        made.GetNode().EditPlacement([&](Placement& place) { place.at = at; });
        return made;
    }

    Button& MakeButton(Vec2 at = {}, Node* parent = nullptr) {
        auto& made = Make<Button>("Button", at, parent);
        made.GetNode().EditPlacement([](Placement& place) { place.size = {200, 100}; });
        made.OnClick([&, number = made.InstanceId()] { clicked.push_back(number); });
        return made;
    }

    void Tap(Vec2 at) {
        touches.Press(0, at);
        touches.Release(0, at);
    }

    void Tap(const Component& one) { Tap(PlaceOnScreen(one.GetNode(), one.GetNode().Area().Centre())); }

    void Drag(Vec2 from, Vec2 way, int frames = 6) {
        touches.Press(0, from);
        for (int i = 1; i <= frames; ++i) {
            touches.Move(0, from + way * (float(i) / float(frames)));
            application.Play(1 / 60.);
        }
        touches.Release(0, from + way);
    }

    int Clicks(const Button& button) { return int(std::ranges::count(clicked, button.InstanceId())); }

    Program program{{.date = FirstDate, .scene = "", .prefabs = {SOURCE_FOLDER "/tests/assets/prefabs"}}};
    Application& application = program.application;
    Touches& touches = Touches::Get();
    Keyboard& keyboard = UserInterface::Get().keyboard;

    Node& AddCanvas() { return (new Node("canvas", &GameLoop::Get().Root()))->Add(MakeComponent<Canvas>()).GetNode(); }

    Node& screen = AddCanvas();
    std::vector<int> clicked;
};

// --- Who gets a press

TEST_F(Widgets, TheButtonOnTopGetsThePress) {
    auto &below = MakeButton(), &above = MakeButton();
    Tap(above);
    above.SetInteractable(false);  // it still covers the other
    Tap(above);
    EXPECT_EQ(Clicks(above), 1);
    EXPECT_EQ(Clicks(below), 0);

    auto& group = above.GetNode().Add(MakeComponent<Group>());
    group.touchable = false;
    application.Play(1);
    Tap(below);
    EXPECT_EQ(Clicks(below), 1);

    above.GetNode().SetScale(0);  // seen nowhere, touched nowhere
    group.touchable = true;
    Tap(below);
    EXPECT_EQ(Clicks(below), 2);

    above.GetNode().SetScale(1);
    touches.focus = below.GetNode();
    Tap(below);
    EXPECT_EQ(Clicks(below), 3);
}

TEST_F(Widgets, AButtonIsReleasedOnceHoweverItEnds) {
    auto& button = MakeButton();
    int pressed = 0, released = 0;
    auto hearPress = button.onPress.Subscribe([&] { ++pressed; });
    auto hearRelease = button.onRelease.Subscribe([&] { ++released; });
    std::function<void()> ends[]{
        [&] { touches.Release(0, {}); },
        [&] { touches.Release(0, {500, 0}); },
        [&] {
            button.GetNode().SetActive(false);
            application.Play(.1);
            button.GetNode().SetActive(true);
        },
        [&] {
            button.SetInteractable(false);
            touches.Release(0, {});
            button.SetInteractable(true);
        },
        [&] {
            auto& above = MakeButton();
            application.Play(.1);
            above.GetNode().SetActive(false);
        },
        [&] { touches.Press(0, {500, 0}); },  // its release got lost
        [&] { touches.LetGo(); },
    };
    for (auto& end : ends) {
        touches.Press(0, {});
        EXPECT_EQ(pressed, released + 1);
        end();
        application.Play(.3);
        EXPECT_EQ(pressed, released);
        EXPECT_EQ(button.GetNode().Place(), Affine());
    }
    EXPECT_EQ(Clicks(button), 1);
}

TEST_F(Widgets, EachFingerHasItsOwnButton) {
    auto &left = MakeButton({-300, 0}), &right = MakeButton({300, 0});
    touches.Press(1, {-300, 0});
    touches.Press(2, {300, 0});
    EXPECT_TRUE(left.IsHeld() && right.IsHeld());
    touches.Release(2, {300, 0});
    EXPECT_TRUE(left.IsHeld());
    EXPECT_EQ(Clicks(right), 1);
}

TEST_F(Widgets, AHeldButtonTakesNoSecondFinger) {
    auto& button = MakeButton();
    touches.Press(1, {});
    touches.Press(2, {});
    touches.Release(2, {});
    EXPECT_TRUE(button.IsHeld());
    touches.Release(1, {});
    EXPECT_EQ(Clicks(button), 1);
}

TEST_F(Widgets, QuickPressesAtOnePlaceAreAllMeantForWhatTheFirstOfThemHit) {
    auto &below = MakeButton(), &above = MakeButton(), &neighbour = MakeButton({210, 0});
    above.OnClick([&] { above.GetNode().SetActive(false); });
    auto tapAfter = [&](double pause) {
        application.Play(pause);
        Tap(Vec2{});
        return Clicks(below);
    };
    Tap(above);
    EXPECT_EQ(tapAfter(.3), 0);
    EXPECT_EQ(tapAfter(.55), 1);

    above.GetNode().SetActive(true);
    application.Play(1);
    Tap(above);
    for (int clicks : {1, 1, 1, 2}) EXPECT_EQ(tapAfter(.3), clicks);  // what has lain there for a second is meant
    EXPECT_EQ(Clicks(above), 2);

    for (int presses = 1; presses <= 10; ++presses) {
        application.Play(.1);
        Tap(Vec2{95, 0});
        Tap(Vec2{115, 0});
        EXPECT_EQ(Clicks(below), presses + 2);
        EXPECT_EQ(Clicks(neighbour), presses);
    }
}

TEST_F(Widgets, WhatComesUnaskedTakesNoPressUntilItCanHaveBeenSeen) {
    Node& window = *new Node("window", &screen);
    auto &left = MakeButton({-300, 0}, &window), &right = MakeButton({300, 0}, &window), &beside = MakeButton();
    touches.Startle(window);
    Tap(beside);
    EXPECT_EQ(Clicks(beside), 1);
    application.Play(.6);
    Tap(left);
    EXPECT_EQ(Clicks(left), 1);

    application.Play(1);
    touches.Startle(window);
    touches.Startle(beside.GetNode());
    for (Button* key : {&left, &right}) {  // still at what lay there before
        application.Play(.2);
        Tap(*key);
    }
    EXPECT_EQ(Clicks(left), 1);
    EXPECT_EQ(Clicks(right), 0);
    application.Play(.2);
    Tap(left);
    EXPECT_EQ(Clicks(left), 2);
}

TEST_F(Widgets, AKeyThatHasTurnedGreyUnderAPressTakesTheNextOnceItIsGreenAgain) {
    auto& key = MakeButton();
    key.OnClick([&] { key.SetGrey(true); });
    Tap(key);
    Tap(key);
    EXPECT_EQ(Clicks(key), 1);
    key.SetGrey(false);
    Tap(key);
    EXPECT_EQ(Clicks(key), 2);
}

TEST_F(Widgets, LeavingAButtonEndsItsPress) {
    auto& button = MakeButton();
    touches.Press(0, {});
    touches.Move(0, {60, 0});
    EXPECT_TRUE(button.IsHeld());
    touches.Move(0, {160, 0});
    EXPECT_FALSE(button.IsHeld());
    touches.Move(0, {});
    touches.Release(0, {});
    EXPECT_EQ(Clicks(button), 0);
}

TEST_F(Widgets, AButtonThatShrinksAwayFromUnderAFingerAtItsEdgeIsClicked) {
    auto& button = MakeButton();
    for (Vec2 edge : {Vec2{-99, 0}, {99, 0}, {0, 49}, {0, -49}}) {
        touches.Press(0, edge);
        application.Play(.1);
        touches.Release(0, edge);
        application.Play(1);
    }
    EXPECT_EQ(Clicks(button), 4);
}

TEST_F(Widgets, WhatIsCoveredUnderTheFingerIsNotClickedHoweverLargeItIs) {
    auto& page = MakeButton();
    page.GetNode().EditPlacement([](Placement& place) { place.size = {800, 600}; });
    touches.Press(0, {-300, 0});
    MakeButton({-300, 0});
    application.Play(.1);
    touches.Release(0, {-300, 0});
    EXPECT_TRUE(clicked.empty());
}

TEST_F(Widgets, ACanvasInACanvasIsAComplaint) {
    KeptLog log;
    (new Node("inner", &screen))->Add(MakeComponent<Canvas>());
    EXPECT_TRUE(log.Has("inner: a canvas cannot lie in another"));
}

// --- Sizes

TEST_F(Widgets, ALongLabelStaysInItsButton) {
    for (const char* address : {"Button", "Tab"}) {
        auto& button = Make<Button>(address);
        button._icon->GetNode().SetActive(true);
        button._label->Set("Verbesserungsmaterial kaufen");
        button.GetNode().EditPlacement([](Placement& place) { place.size.x = 260; });

        Rect label = AreaOnScreen(button._label->GetNode()), icon = AreaOnScreen(button._icon->GetNode());
        EXPECT_TRUE(AreaOnScreen(button.GetNode()).Holds(label)) << address;
        EXPECT_GT(label.w, 80) << address;
        EXPECT_GE(icon.w, 44) << address;
        EXPECT_FALSE(label.Meets(icon)) << address;
    }
}

TEST_F(Widgets, ABarFillsItsFrameAndNoMore) {
    auto& gauge = Make<Gauge>("Gauge");
    Node& bar = gauge._bar->GetNode();
    gauge.SetValue(1);
    gauge.GetNode().EditPlacement([](Placement& place) { place.size.x = 600; });
    EXPECT_EQ(AreaOnScreen(bar), AreaOnScreen(*bar.Parent()));

    gauge.SetValue(std::nanf(""));
    EXPECT_EQ(gauge.Value(), 0);
}

// --- Scrolling

TEST_F(Widgets, AListScrollsUnderItsButtons) {
    auto& page = Make<ScrollView>("LongPage");
    auto& first = *page.GetNode().FindBelow<Button>();
    first.OnClick([&] { clicked.push_back(0); });
    Vec2 at = PlaceOnScreen(first.GetNode());

    touches.Press(0, at);
    touches.Move(0, at + Vec2{0, 15});
    EXPECT_TRUE(first.IsHeld());
    EXPECT_EQ(page.Offset(), 0);
    touches.Move(0, at + Vec2{0, 40});
    EXPECT_FALSE(first.IsHeld());
    touches.Release(0, at);
    EXPECT_TRUE(clicked.empty());

    page.ScrollTo(60);  // most of it lies above the window now
    Tap({0, 160});
    EXPECT_TRUE(clicked.empty());
    Tap({0, 140});
    EXPECT_EQ(clicked.size(), 1u);
}

TEST_F(Widgets, AThrownListRunsOnAndStaysWithinItsEnds) {
    auto& page = Make<ScrollView>("LongPage");
    Drag({}, {0, 90});
    float released = page.Offset();
    application.Play(.2);
    EXPECT_GT(page.Offset(), released + 10);
    Drag({}, {0, 900});
    EXPECT_GT(page.Offset(), page.MaxOffset());
    application.Play(2);
    EXPECT_EQ(page.Position(), 1);

    touches.Scroll({}, 1);
    EXPECT_EQ(page.Offset(), page.MaxOffset() - page.wheelStep);
    page.ScrollTo(0, 1);
    application.Play(.1);
    touches.Press(0, {});
    touches.Move(0, {0, 20});  // the finger wins
    float held = page.Offset();
    application.Play(.5);
    EXPECT_EQ(page.Offset(), held);

    page.GetNode().SetActive(false);  // while it is held
    application.Play(.1);
    page.GetNode().SetActive(true);
    page.ScrollTo(0, .1f);
    application.Play(.2);
    Drag({}, {0, -60});
    application.Play(2);
    EXPECT_EQ(page.Offset(), 0);
}

TEST_F(Widgets, APressIntoAListThatRollsByItselfOnlyStopsIt) {
    auto& page = Make<ScrollView>("LongPage");
    int clicks = 0;
    for (Node* key : page._content->Children()) key->Find<Button>()->OnClick([&] { ++clicks; });
    const std::pair<const char*, std::function<void()>> rolls[] = {
        {"a throw", [&] { Drag({}, {0, 60}); }},
        {"a throw that its end has just stopped",
         [&] {
             page.ScrollTo(page.MaxOffset() - 60);
             Drag({}, {0, 60});
         }},
        {"a way that it is sent", [&] { page.ScrollTo(page.MaxOffset(), 1); }},
        {"back from beyond its end", [&] { Drag({}, {0, -200}); }},
    };
    for (auto& [name, roll] : rolls) {
        SCOPED_TRACE(name);
        page.ScrollTo(0);
        roll();
        application.Play(.1);
        clicks = 0;
        Tap(Vec2{});
        application.Play(.2);
        float stopped = page.Offset();
        Tap(Vec2{});  // the second half of a double click
        EXPECT_EQ(clicks, 0);
        application.Play(1);
        EXPECT_NEAR(page.Offset(), stopped, 12);
        Tap(Vec2{});
        EXPECT_EQ(clicks, 1);
    }

    page.ScrollTo(0);
    Drag({}, {0, 60});
    application.Play(.1);
    clicks = 0;
    Tap(Vec2{});
    application.Play(.05);
    Tap(Vec2{0, 110});
    EXPECT_EQ(clicks, 1) << "elsewhere it is meant as soon as the list stands";

    Drag({}, {0, 60});
    application.Play(.1);
    float thrown = page.Offset();
    Drag({}, {0, 60});
    EXPECT_GT(page.Offset(), thrown + 30) << "it may be drawn on";
}

TEST_F(Widgets, APageMovesAlsoUnderARowThatScrollsSideways) {
    auto& page = Make<ScrollView>("PageOfRows");
    auto& row = *page._content->FindBelow<ScrollView>();
    touches.Scroll({}, -1);
    EXPECT_GT(page.Offset(), 0);

    page.ScrollTo(0);
    Drag({}, {5, 40});
    EXPECT_GT(page.Offset(), 0);
    EXPECT_EQ(row.Offset(), 0);

    page.ScrollTo(0);
    Drag({}, {-40, 5});
    EXPECT_EQ(page.Offset(), 0);
    EXPECT_GT(row.Offset(), 0);
}

TEST_F(Widgets, AThousandEntriesShareAFewCells) {
    auto& list = Make<CellList>("LongList");
    std::vector<int> filled;
    std::vector<std::string> numbers;
    for (int i = 0; i < 1000; ++i) numbers.push_back(std::to_string(i));
    list.Show<Text>(numbers, [&](Text& cell, const std::string& number, int index) {
        cell.Set(number);
        filled.push_back(index);
    });
    numbers.assign(1000, "-1");  // the list has its own
    auto shown = [&] {
        std::multiset<int> entries;
        for (Node* cell : list.GetNode().Children())
            if (cell->IsActive()) entries.insert(std::stoi(cell->Find<Text>()->Shown()));
        return entries;
    };
    auto from = [](int first, int count) {
        std::multiset<int> entries;
        while (count--) entries.insert(first++);
        return entries;
    };
    EXPECT_EQ(shown(), from(0, 16));
    filled.clear();
    list.ScrollTo(150);
    EXPECT_EQ(filled, (std::vector{16, 17, 18, 19}));
    EXPECT_EQ(shown(), from(4, 16));

    list.Reveal(999);
    EXPECT_EQ(shown(), from(984, 16));
    EXPECT_EQ(list.CellOf(999)->Find<Text>()->Shown(), "999");
    EXPECT_EQ(list.CellOf(3), nullptr);
    list.Show<Text>(std::vector{0, 10, 20}, [](Text& cell, int number) { cell.Set(std::to_string(number)); });
    EXPECT_EQ(shown(), (std::multiset{0, 10, 20}));
}

// --- Choices

TEST_F(Widgets, ALockedTabIsNotOpened) {
    auto& tabs = Make<Tabs>("ThreeTabs");
    tabs.isLocked = [](int tab) { return tab == 3; };
    std::vector<int> selected, locked;
    auto hearSelect = tabs.onSelect.Subscribe([&](int tab) { selected.push_back(tab); });
    auto hearLocked = tabs.onLocked.Subscribe([&](int tab) { locked.push_back(tab); });
    Node &first = *new Node("first", &screen), &second = *new Node("second", &screen);
    tabs.SetPages({first, second});
    application.Play(.1);
    EXPECT_EQ(tabs.Selected(), 1);
    EXPECT_TRUE(first.IsActive() && !second.IsActive());
    for (auto& tab : tabs._tabs) Tap(*tab);
    EXPECT_EQ(selected, (std::vector{1, 2}));
    EXPECT_EQ(locked, std::vector{3});
    EXPECT_EQ(tabs.Selected(), 2);
    EXPECT_TRUE(second.IsActive() && !first.IsActive());
    EXPECT_TRUE(tabs._tabs[2]->_lock->IsActive());
}

TEST_F(Widgets, SwitchesAndSlidersFollowTheFinger) {
    auto& toggle = Make<Switch>("Switch", {0, 300});
    auto& neighbour = MakeButton({160, 300});
    std::vector<bool> turned;
    auto hearTurn = toggle.onChanged.Subscribe([&](bool on) { turned.push_back(on); });
    for (int i = 0; i < 2; ++i) {
        Tap(toggle);
        application.Play(.2);
        Tap(toggle);  // the second half of a double click
        Tap(Vec2{65, 300});
        application.Play(1);
    }
    EXPECT_EQ(turned, (std::vector{true, false}));
    EXPECT_EQ(Clicks(neighbour), 2);
    EXPECT_LT(toggle._knob->GetNode().Position().x, 0);

    auto& slider = Make<Gauge>("Gauge");
    slider.draggable = true;
    float told = -1;
    auto hearValue = slider.onChanged.Subscribe([&](float value) { told = value; });
    touches.Press(0, {100, 0});  // of 400
    EXPECT_FLOAT_EQ(told, .75f);
    touches.Move(0, {90, 0});
    EXPECT_FLOAT_EQ(told, .725f);
    touches.Move(0, {-900, 50});
    EXPECT_FLOAT_EQ(told, 0);

    slider.SetValue(1, 1);
    slider.SetValue(.5f, .2f);  // takes the place of the first
    application.Play(.5);
    EXPECT_EQ(slider.value, .5f);
}

TEST_F(Widgets, ADropDownOpensOverEverythingElse) {
    auto& choice = Make<DropDown>("DropDown");
    auto& below = MakeButton({0, -120});
    int told = -1;
    auto heard = choice.onChanged.Subscribe([&](int value) { told = value; });
    choice.SetChoices({{"All"}, {"Swords", "classes/sword"}, {"Bows", "classes/bow"}});
    Node& list = *choice._list;
    auto option = [&](int at) { return list.Children()[size_t(at) + 2]->Find<DropDownOption>(); };  // picture, template

    Tap(*choice._shown);
    application.Play(.2);
    EXPECT_TRUE(list.IsActive());
    Tap(*option(1));
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Clicks(below), 0);
    EXPECT_FALSE(list.IsActive());
    EXPECT_EQ(choice._shown->_label->Shown(), "Swords");
    EXPECT_TRUE(option(1)->_mark->GetNode().IsSwitchedOn());

    for (bool open : {true, false}) {  // the second press does not open it anew
        application.Play(1);
        Tap(*choice._shown);
        EXPECT_EQ(list.IsActive(), open);
    }
    choice.SetChoices({});
    choice.SetChoices({{"One"}});
    EXPECT_EQ(choice.Value(), 0);
    EXPECT_EQ(choice._shown->_label->Shown(), "One");
}

TEST_F(Widgets, APressOutsideClosesAPopIn) {
    auto& opener = MakeButton({0, 500});
    auto& panel = Make<PopIn>("Tooltip");
    Node& node = panel.GetNode();
    node.SetActive(false);
    auto heard = opener.onPress.Subscribe([&] { node.SetActive(true); });
    Tap(opener);
    application.Play(.2);
    EXPECT_TRUE(node.IsActive());
    Tap({50, 50});
    EXPECT_TRUE(node.IsActive());
    touches.Press(1, {50, 50});  // held inside, while another finger taps outside
    auto& beside = MakeButton({400, 0});
    Tap(beside);
    EXPECT_FALSE(node.IsActive());
    EXPECT_EQ(Clicks(beside), 1);
}

TEST_F(Widgets, ADoubleClickOpensOrClosesAPopIn) {
    auto& opener = MakeButton({0, 500});
    Node& node = Make<PopIn>("Tooltip").GetNode();
    node.SetActive(false);
    opener.OnClick([&] { node.SetActive(!node.IsSwitchedOn()); });
    for (bool isOpen : {true, false, true}) {
        Tap(opener);
        application.Play(.2);
        Tap(opener);
        EXPECT_EQ(node.IsActive(), isOpen);
        application.Play(1);
    }
}

// --- Writing

class Writing : public Widgets {
protected:
    std::string Shown() { return input._text->Shown(); }

    float Caret() { return input._caret->GetNode().Position().x; }

    TextInput& input = Make<TextInput>("TextInput");
};

TEST_F(Writing, KeysAndInputMethodsWriteAtTheCaret) {
    keyboard.Write("lost");
    Tap(input);
    keyboard.Write("Ария");
    keyboard.Press(Key::Left);
    keyboard.Press(Key::Backspace);
    EXPECT_EQ(input.Value(), "Аря");
    keyboard.Compose("ㅎ");
    float composing = Caret();
    EXPECT_EQ(Shown(), "Арㅎя");
    keyboard.Write("하");
    EXPECT_EQ(input.Value(), "Ар하я");
    EXPECT_NEAR(Caret(), composing, 12);
    keyboard.Press(Key::Home);
    keyboard.Press(Key::Delete);
    EXPECT_EQ(input.Value(), "р하я");
    EXPECT_LT(Caret(), composing - 20);
}

TEST_F(Writing, ASelectedTextGivesWayToWhatComesNext) {
    const std::pair<Key, const char*> cases[] = {
        {Key::W, "x"}, {Key::Backspace, "x"}, {Key::Delete, "x"}, {Key::Left, "xHero"}, {Key::Right, "Herox"}};
    Tap(input);
    for (auto [key, text] : cases) {
        input.SetValue("Hero");
        keyboard.Press(Key::SelectAll);
        keyboard.Press(key);
        keyboard.Write("x");
        EXPECT_EQ(input.Value(), text);
    }
    keyboard.Press(Key::SelectAll);
    keyboard.Compose("");
    EXPECT_EQ(Shown(), "Herox");
    keyboard.Compose("ㅎ");
    EXPECT_EQ(Shown(), "ㅎ");
}

TEST_F(Writing, WhatIsPastedIsCutToSize) {
    input.maxLetters = 5;
    Tap(input);
    keyboard.Write("12\n345678");
    EXPECT_EQ(input.Value(), "12345");
    input.SetValue("<size=90>");
    EXPECT_EQ(input._text->CountLetters(), 9);  // no tag
}

TEST_F(Writing, ALongTextSlidesSoThatTheCaretIsSeen) {
    Tap(input);
    float half = input._caret->GetNode().Parent()->Area().w / 2;
    for (int i = 0; i < 12; ++i) {
        keyboard.Write("long text ");
        EXPECT_LE(Caret(), half);
    }
    for (Key key : {Key::Home, Key::End, Key::Home}) {
        keyboard.Press(key);
        EXPECT_NEAR(Caret(), key == Key::Home ? -half : half, 8);
    }
}

TEST_F(Writing, OnlyTheSelectedOneWrites) {
    auto& other = Make<TextInput>("TextInput", {0, 300});
    std::vector<bool> windows;
    keyboard.onWriting = [&](bool) { windows.push_back(keyboard.Writer()); };
    Tap(other);
    Tap(input);
    application.Play(.1);
    EXPECT_EQ(windows, (std::vector{true, true}));  // the first does not end the second one's turn
    keyboard.Write("w");
    keyboard.Press(Key::W);
    EXPECT_EQ(input.Value() + other.Value(), "w");
    EXPECT_FALSE(keyboard.IsDown(Key::W));
    Tap({0, 800});
    application.Play(.1);
    EXPECT_TRUE(keyboard.IsDown(Key::W));
    EXPECT_FALSE(windows.back());
}

TEST_F(Writing, TheTabKeyGoesRoundTheFields) {
    auto& other = Make<TextInput>("TextInput", {0, 300});
    Tap(input);
    for (const char* text : {"name", "word", "another name"}) {
        keyboard.Write(text);
        keyboard.Press(Key::Tab);
        application.Play(.1);
    }
    EXPECT_EQ(input.Value(), "another name");
    EXPECT_EQ(other.Value(), "word");
}

// --- Numbers, time and looks

TEST_F(Widgets, ACountingNumberEndsExactly) {
    auto& label = Make<Text>("NumberCell");
    int64_t most = 9'007'199'254'740'993;  // more than a double holds
    CountTo(label, int64_t{0}, most, .3f, [](int64_t now) { return std::to_string(now); });
    application.Play(.1);
    EXPECT_NE(label.Shown(), std::to_string(most));
    application.Play(.3);
    EXPECT_EQ(label.Shown(), std::to_string(most));
}

TEST_F(Widgets, ACountdownTellsItsEndOnce) {
    auto& countdown = screen.Add(MakeComponent<Countdown>());
    int over = 0;
    auto heard = countdown.onOver.Subscribe([&] { ++over; });
    double end = GameClock::Get().RealNow() + 1.5;
    countdown.Show([=] { return end - GameClock::Get().RealNow(); }, [](int64_t left) { return std::to_string(left); });
    EXPECT_EQ(countdown.Shown(), "2");
    application.Play(1);
    EXPECT_EQ(countdown.Shown(), "1");
    EXPECT_EQ(over, 0);
    application.Play(2);
    EXPECT_EQ(countdown.Shown(), "0");
    EXPECT_EQ(over, 1);
}

TEST_F(Widgets, OnlyThePresentThemeIsShown) {
    Node &summer = *new Node("summer", &screen), &winter = *new Node("winter", &screen);
    for (Node* node : {&summer, &winter}) {
        auto themed = MakeComponent<Themed>();
        themed->theme = node->name;
        node->Add(std::move(themed));
    }
    for (Node* now : {&summer, &winter}) {
        UserInterface::Get().SetTheme(now->name);
        EXPECT_EQ(summer.IsActive(), now == &summer);
        EXPECT_EQ(winter.IsActive(), now == &winter);
    }
}

TEST_F(Widgets, MotionsStartWhereTheirObjectIsWhenTheyBegin) {
    Node& node = MakeButton().GetNode();
    auto& image = *node.FindBelow<Image>();
    MoveTo(node, {100, 0}, .1f).Delay(.2f);
    ColorTo(image, Color::Hex(0xFF0000), .1f).Delay(.2f);
    application.Play(.1);
    node.SetPosition({90, 0});
    image.color = Color::Hex(0xFF0000);
    application.Play(.15);
    EXPECT_GT(node.Position().x, 90);
    EXPECT_EQ(image.color, Color::Hex(0xFF0000));

    application.Play(.2);
    Shake(node, 20, .5f);
    JumpTo(node, {300, 50}, 80, .5f);
    application.Play(.25);
    EXPECT_GT(node.Position().y, 80);
    application.Play(.3);
    EXPECT_EQ(node.Place(), Affine::Of({300, 50}));
}

TEST_F(Widgets, TwoAxesMoveApart) {
    Node& node = MakeButton().GetNode();
    MoveXTo(node, 100, .1f);
    MoveYTo(node, 50, .3f);
    application.Play(.4);
    EXPECT_NEAR(node.Position().x, 100, .01f);
    EXPECT_NEAR(node.Position().y, 50, .01f);
}
}
}
