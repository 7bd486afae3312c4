// Opens every prefab of the game, and draws all widgets in all states to a picture: made/gallery.png of the build.
#include <gtest/gtest.h>
#include <filesystem>
#include "core/app/program.h"
#include "engine/application.h"
#include "engine/base/log.h"
#include "engine/ui/canvas.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/pop_in.h"
#include "engine/ui/tabs.h"
#include "engine/ui/text_input.h"
#include "support/played_game.h"

namespace Orvane {
namespace {

// Opens prefabs and draws scenes full of widgets, so that a broken one shows as an error in the
// log or in a picture. The first test works inside a started game; the others launch a Program
// without a scene, load a gallery scene and reach its widgets through Find() by the names of their
// nodes. They let the program play before they draw, because widgets need time to settle.
// GalleryCell is the row that the long list fills in.
struct GalleryCell : Component {
    Ref<Image> _face;
    Ref<Text> _number;
    FIELDS(_face, _number)
};
COMPONENT(GalleryCell)

const Program::Options withTestPrefabs{.date = FirstDate,
                                       .screen = Screen::Options{.width = 1080, .height = 1920, .offscreen = true},
                                       .scene = "",
                                       .prefabs = {SOURCE_FOLDER "/tests/assets/prefabs"}};

// Gives the first component of that type on a node of that name. It throws when there is none, so
// a misspelt name ends the test with that name rather than with a null pointer.
template <class T> T& Find(const std::string& name) {
    std::vector<T*> all;
    GameLoop::Get().Root().CollectBelow(all);
    for (T* one : all)
        if (one->GetNode().name == name) return *one;
    throw std::runtime_error("no " + name);
}

using AllPrefabs = PlayedGame;

TEST_F(AllPrefabs, OpenWithoutAComplaint) {
    UseScreen();
    options.prefabs = withTestPrefabs.prefabs;
    StartGame();
    Node& root = GameLoop::Get().Root();
    auto* canvas = new Node("Canvas", &root);
    canvas->Add(MakeComponent<Canvas>());

    for (auto& address : Prefabs::Get().Addresses()) {
        if (address == "Boot" || address == "GameScene") continue;  // the start has opened them

        // A new log for each prefab, so that an error is charged to the address that caused it.
        KeptLog told;
        Ref<Node> made = Prefabs::Get().Make(address, nullptr);
        // A prefab that brings its own canvas goes to the root; any other is put into the canvas
        // made above.
        made->SetParent(made->FindBelow<Canvas>() ? &root : canvas);
        PlayFor(.1);
        if (made) made->Destroy();  // a second manager of its class removes itself

        // Read after the prefab is destroyed, so that errors from its removal count too.
        auto errors = told.Lines(LogLevel::Error);
        size_t expected = address == "Gallery" ? 1 : 0;  // it shows a missing picture
        EXPECT_EQ(errors.size(), expected) << address << ": " << testing::PrintToString(errors);
    }
}

TEST(Gallery, ShowsAllWidgets) {
    Program program(withTestPrefabs);
    Application& application = program.application;
    GameLoop::Get().LoadScene("Gallery");
    Find<TextInput>("written").SetValue("Aria");
    Find<DropDown>("choice").SetChoices({{"Swords", "classes/sword"}, {"Bows", "classes/bow"}});
    Find<CellList>("list").Show<GalleryCell>(std::vector<int>(1000), [](GalleryCell& cell, int, int index) {
        // Indices start at 0 and the shown numbers at 1, and the faces repeat after six: index 7
        // shows 8 with cell-B.
        cell._number->Set(std::to_string(index + 1));
        cell._face->SetPicture(std::vector{"cell-C", "cell-B", "cell-A", "cell-S", "cell-SS", "cell-SSS"}[index % 6]);
    });
    application.Play(.5);
    Button& held = Find<Button>("held");
    // There is no release, so the button is still held when the picture is drawn.
    Touches::Get().Press(1, PlaceOnScreen(held.GetNode()));
    application.Play(.2);
    EXPECT_TRUE(held.IsHeld());
    application.Draw().Save(MADE_FOLDER "/gallery.png");
}

// In a wide window: made/gallery-labels.png, and with the dimming made/gallery-focus.png.
TEST(Gallery, ShowsAFocusAboveTheDimming) {
    Program::Options options = withTestPrefabs;
    options.screen->width = 1600;
    Program program(options);
    GameLoop::Get().LoadScene("GalleryFocus");
    program.application.Play(.5);
    // Drawn before the dimming is switched on; isLit compares with it pixel by pixel.
    Snapshot bright = program.application.Draw();
    bright.Save(MADE_FOLDER "/gallery-labels.png");

    Touches& touches = Touches::Get();
    Node &dimming = Find<Image>("dimming").GetNode(), &focused = Find<Button>("focused").GetNode();
    const Vec2 beside{-700, 0};
    dimming.SetActive(true);
    // Without a focus the dimming catches the touch. Once the focus is set, the same place gives
    // nothing, as the last check shows.
    EXPECT_EQ(touches.Hit(beside), &dimming);

    touches.focus = focused;
    Snapshot dimmed = program.application.Draw();
    dimmed.Save(MADE_FOLDER "/gallery-focus.png");
    auto isLit = [&](Vec2 at) {
        Vec2 pixel = Graphics::Get().GetScreen().ToPixels(at);
        return dimmed.At(int(pixel.x), int(pixel.y)) == bright.At(int(pixel.x), int(pixel.y));
    };
    // Two places on the focused node: one in view, and one that its scrolled surroundings cut off.
    Vec2 shown = PlaceOnScreen(focused, {-150, 25}), scrolledAway = PlaceOnScreen(focused, {-150, -20});
    EXPECT_FALSE(isLit(beside));
    EXPECT_TRUE(isLit(shown));
    Vec2 cutPixel = Graphics::Get().GetScreen().ToPixels(scrolledAway);
    // The cut part must not be drawn above the dimming, so its pixel has to equal the one at the
    // left edge of the same row.
    EXPECT_EQ(dimmed.At(int(cutPixel.x), int(cutPixel.y)), dimmed.At(0, int(cutPixel.y)));

    // A touch may land on a child, so anything inside the node counts as the node.
    auto hits = [&](Node& node, Vec2 at) {
        Node* hit = touches.Hit(at);
        return hit && hit->IsIn(node);
    };
    Node& skip = Find<Button>("skip").GetNode();
    EXPECT_TRUE(hits(focused, shown));
    // The skip button has to stay within reach although the focus lies on another node.
    EXPECT_TRUE(hits(skip, AreaOnScreen(skip).Centre()));
    EXPECT_EQ(touches.Hit(beside), nullptr);
}

// What opens over a screen, and what players write in each language: made/gallery-open.png.
TEST(Gallery, ShowsWhatIsOpenAndWritten) {
    Program program(withTestPrefabs);
    Node& canvas = GameLoop::Get().LoadScene("GalleryOpen");
    Find<DropDown>("choice").SetChoices({{"All"}, {"Swords", "classes/sword"}, {"Bows", "classes/bow"}});
    // Taken before the press, so that press and release fall on the same spot and count as a click
    // that opens the list.
    Vec2 opener = PlaceOnScreen(Find<DropDown>("choice")._shown->GetNode());
    Touches::Get().Press(0, opener);
    Touches::Get().Release(0, opener);
    Find<PopIn>("tooltip").GetNode().SetActive(true);

    std::vector<TextInput*> inputs;
    canvas.CollectBelow(inputs);
    const char* written[]{"Windmill <3", "폭풍우 속의 영웅",
                          "Größenwahn",  "¿Dónde está?",
                          "Coração",     "Повелитель ветров",
                          "疾风之刃",    "疾風之刃",
                          "疾風の剣士",  "A name that is far too long for the place it has"};
    // Texts go to the inputs in the order in which the tree yields them, so the scene needs at
    // least ten; the tenth gets the name that is too long.
    for (size_t i = 0; i < std::size(written); ++i) inputs[i]->SetValue(written[i]);
    // Selected before the keyboard composes, so that the unfinished Korean letter shows up in this
    // input.
    inputs[9]->Select();
    UserInterface::Get().keyboard.Compose("ㅎ");
    program.application.Play(1.2);
    program.application.Draw().Save(MADE_FOLDER "/gallery-open.png");
}
}
}
