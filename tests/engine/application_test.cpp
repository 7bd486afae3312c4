// What the window's events become.
#include <gtest/gtest.h>

#include <queue>
#include <sstream>
#include <thread>

#include "core/app/program.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/text_input.h"

// In place of the library's. On top of SDL 3 its own queue takes no text from a program, and no part of a wheel's step.
static SDL_Rect fieldsPlace;
static std::queue<SDL_Event> events;

void SDL_SetTextInputRect(const SDL_Rect* place) { fieldsPlace = *place; }

int SDL_PollEvent(SDL_Event* event) {
    if (events.empty()) return 0;
    *event = events.front();
    events.pop();
    return 1;
}

namespace Orvane {
namespace {

class SlowPicture : public Component {
public:
    std::function<void()> onDraw;
    FIELDS()

private:
    void OnDraw(Painter&) override {
        std::this_thread::sleep_for(std::chrono::milliseconds(80));
        onDraw();
    }
};

class WindowKeys : public testing::Test {
protected:
    struct Stroke {
        SDL_Scancode place;
        SDL_Keycode name;
        Uint16 modifiers = KMOD_NONE;
        bool isRepeat = false;
    };

    static void Send(SDL_EventType type, Stroke stroke) {
        SDL_Event event{.key = {.type = type,
                                .repeat = stroke.isRepeat,
                                .keysym = {.scancode = stroke.place, .sym = stroke.name, .mod = stroke.modifiers}}};
        events.push(event);
    }

    static void SendText(const char* text) {
        SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        events.push(event);
    }

    static void Type(Stroke stroke, const char* letter) {
        Send(SDL_KEYDOWN, stroke);
        SendText(letter);
    }

    void RunToTheEnd() {
        SDL_Event quit{.type = SDL_QUIT};
        events.push(quit);
        program.application.onCloseRequest = nullptr;
        program.application.Run();
    }

    Program program{{.date = FirstDate,
                     .screen = Screen::Options{.offscreen = true},
                     .scene = "",
                     .prefabs = {SOURCE_FOLDER "/tests/assets/prefabs"}}};
    Keyboard& keyboard = UserInterface::Get().keyboard;
    Node& writer = GameLoop::Get().Root();
};

TEST_F(WindowKeys, WorkOnAnyLayoutAndRepeatOnlyToEdit) {
    const std::pair<Stroke, Key> cases[] = {
        {{SDL_SCANCODE_W, U'ц'}, Key::W},
        {{SDL_SCANCODE_1, '&'}, Key::N1},
        {{SDL_SCANCODE_V, U'м', KMOD_LCTRL}, Key::Paste},
        {{SDL_SCANCODE_Q, 'a', KMOD_LCTRL}, Key::SelectAll},
        {{SDL_SCANCODE_CAPSLOCK, SDLK_ESCAPE}, Key::Escape},
        {{SDL_SCANCODE_LEFT, SDLK_LEFT, KMOD_LCTRL}, Key::Left},
        {{.place = SDL_SCANCODE_ESCAPE, .name = SDLK_ESCAPE, .isRepeat = true}, Key::None},
        {{SDL_SCANCODE_BACKSPACE, SDLK_BACKSPACE}, Key::Backspace},
        {{.place = SDL_SCANCODE_BACKSPACE, .name = SDLK_BACKSPACE, .isRepeat = true}, Key::Backspace},
    };
    std::vector<Key> wanted, heard;
    auto hearing = keyboard.onPress.Subscribe([&](Key key) { heard.push_back(key); });
    auto writing = keyboard.onWritersKey.Subscribe([&](Key key, const Node&) { heard.push_back(key); });
    keyboard.BeginWriting(writer);
    for (auto [stroke, key] : cases) {
        Send(SDL_KEYDOWN, stroke);
        if (key != Key::None) wanted.push_back(key);
    }

    RunToTheEnd();
    EXPECT_EQ(heard, wanted);
}

TEST_F(WindowKeys, SteerWhetherCtrlIsHeldOrNot) {
    Send(SDL_KEYDOWN, {SDL_SCANCODE_W, 'w'});
    Send(SDL_KEYDOWN, {SDL_SCANCODE_D, 'd'});
    Send(SDL_KEYUP, {SDL_SCANCODE_D, 'd', KMOD_LCTRL});
    Send(SDL_KEYDOWN, {SDL_SCANCODE_A, 'a', KMOD_LCTRL});

    RunToTheEnd();
    EXPECT_TRUE(keyboard.IsDown(Key::W));
    EXPECT_FALSE(keyboard.IsDown(Key::D));
    EXPECT_TRUE(keyboard.IsDown(Key::A));
}

TEST_F(WindowKeys, WriteOnlyWhatIsPressedSinceTheFieldHasOpened) {
    std::string written;
    auto texts = keyboard.onText.Subscribe([&](const std::string& text) { written += text; });
    auto keys = keyboard.onWritersKey.Subscribe([&](Key, const Node&) { written += "<"; });
    auto opening = keyboard.onPress.Subscribe([&](Key) { keyboard.BeginWriting(writer); });
    Stroke q{SDL_SCANCODE_Q, 'q'}, x{SDL_SCANCODE_X, 'x'}, left{SDL_SCANCODE_LEFT, SDLK_LEFT};

    Send(SDL_KEYDOWN, q);
    Send(SDL_KEYDOWN, left);
    left.isRepeat = q.isRepeat = true;
    Send(SDL_KEYDOWN, left);
    Type(q, "q");
    SendText("하");  // from an input method, which has kept its keys to itself
    Send(SDL_KEYDOWN, {SDL_SCANCODE_LSHIFT, SDLK_LSHIFT});
    Type(q, "Q");
    Type(x, "x");
    x.isRepeat = true;
    Type(x, "x");
    Send(SDL_KEYUP, left);
    q.isRepeat = false;
    Type(q, "q");

    RunToTheEnd();
    EXPECT_EQ(written, "하xxq");
    keyboard.EndWriting(writer);
    EXPECT_FALSE(keyboard.IsDown(Key::Left));
}

// Two fields, moment by moment: an input method shows "~한", writes "한" and lets the key <Tab> through; "_" is a
// space. A click goes "before" the text of the first, "beside" both or to the "second".
class InputMethods : public WindowKeys {
protected:
    TextInput& AddField(float y) {
        auto& made = Prefabs::Get().Make<TextInput>("TextInput", &canvas);
        made.GetNode().EditPlacement([&](Placement& place) { place.at = {0, y}; });
        return made;
    }

    static void Click(Vec2 at) {
        Vec2 pixel = Graphics::Get().GetScreen().ToWindow(at);
        for (Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            SDL_Event click{.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = int(pixel.x), .y = int(pixel.y)}};
            events.push(click);
        }
    }

    static void Compose(const std::string& text) {
        SDL_Event event{.edit = {.type = SDL_TEXTEDITING}};
        if (text.size() < sizeof event.edit.text)
            text.copy(event.edit.text, text.size());
        else
            event.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup(text.c_str())};
        events.push(event);
    }

    void Tell(std::string word) {
        std::ranges::replace(word, '_', ' ');
        Rect area = AreaOnScreen(first.GetNode());
        if (word == "before") return Click({area.x + 30, area.Centre().y});
        if (word == "beside") return Click({0, -800});
        if (word == "second") return Click(PlaceOnScreen(second.GetNode()));
        if (word[0] == '~') return Compose(word.substr(1));
        if (word[0] != '<') return SendText(word.c_str());
        if (word == "<Alt+Tab>") {
            SDL_Event leave{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}};
            return events.push(leave);
        }
        bool hasCtrl = word.starts_with("<Ctrl+");
        SDL_Keycode key = SDL_GetKeyFromName(word.substr(hasCtrl ? 6 : 1, word.size() - (hasCtrl ? 7 : 2)).c_str());
        Send(SDL_KEYDOWN, {SDL_GetScancodeFromKey(key), key, Uint16(hasCtrl ? KMOD_LCTRL : KMOD_NONE)});
    }

    void Play(const std::vector<const char*>& moments) {
        auto next = moments.begin();
        auto tellNext = program.application.onCloseRequest = [&] {  // at the end of the one before
            if (next == moments.end()) return program.application.Quit();
            std::istringstream words(*next++);
            for (std::string word; words >> word;) Tell(word);
            SDL_Event end{.type = SDL_QUIT};
            events.push(end);
        };
        tellNext();
        program.application.Run();
    }

    Node& canvas = (new Node("canvas", &GameLoop::Get().Root()))->Add(MakeComponent<Canvas>()).GetNode();
    TextInput &first = AddField(300), &second = AddField(0);
};

TEST_F(InputMethods, KnowWhereTheFieldComesToRest) {
    first.Select();
    auto opening = GameLoop::Get().onFrameEnd.Subscribe([&] {
        first.GetNode().EditPlacement([](Placement& place) { place.at.y = std::max(-300.f, place.at.y - 200); });
    });
    Play({"", "", "", "", ""});
    const SDL_Rect rest{145, 609, 250, 42};
    EXPECT_TRUE(SDL_RectEquals(&fieldsPlace, &rest)) << fieldsPlace.x << " " << fieldsPlace.y;
}

struct Writing {
    const char* name;
    std::vector<const char*> moments;
    const char *first, *second = "";
};

struct WhatIsComposed : InputMethods, testing::WithParamInterface<Writing> {};

TEST_P(WhatIsComposed, IsWrittenOnceAndWhereItIsSeen) {
    first.maxLetters = 12;
    first.Select();
    SDL_SetClipboardText("!");
    Play(GetParam().moments);
    EXPECT_EQ(first.Value(), GetParam().first);
    EXPECT_EQ(second.Value(), GetParam().second);
}

INSTANTIATE_TEST_SUITE_P(
    , WhatIsComposed,
    testing::ValuesIn(std::vector<Writing>{
        {"HandedOverAfterItsKey", {"~한", "<Space> _ ~ 한 ~", "~글", "<Left> 글 ~", "5"}, "한 5글"},
        {"BeforeTheNextField", {"~한", "<Tab> <5> 5 한 ~"}, "한", "5"},
        {"OnASlowMachine", {"~하", "<Space> _ ~한 한 ~ ~ㄱ", "~글", "<Return> 글 ~"}, "한 글"},
        {"HandedOverLate", {"~한", "second", "~ 한 ~", "~한", "한 ~"}, "한", "한"},
        {"Dropped", {"~한", "second", "~", "~한 한 ~"}, "한", "한"},
        {"HandedOverWithTheNextField", {"~한", "beside", "<W>", "second", "~ 한 ~"}, "한"},
        {"BeforeOthers", {"~글", "~", "글", "~한", "before", "~ 한 ~", "5"}, "5글한"},
        {"LeftWithTheWindow", {"~한", "<Alt+Tab> ~ 한 ~", "~한", "한 ~"}, "한한"},
        {"KeptByTheInputMethod", {"~ni_hao", "<Ctrl+V>", "~", "<N> n"}, "ni hao!n"},
        {"LetThroughUnfinished", {"~感じ", "<5> 5", "~"}, "感じ5"},
        {"WrittenOtherwise", {"~ni_hao", "<Left_Shift> nihao ~", "<N> n"}, "nihaon"},
        {"InPieces", {"~가나다라마바사아자차카타", "<Tab> 가나다라마바사아자차 카타 ~"}, "가나다라마바사아자차카타"},
        {"TooLong",
         {"~가나다라마바사아자차카타파", "second", "~ 가나다라마바사아자차 카타파 ~"},
         "가나다라마바사아자차카타"},
    }),
    [](const auto& test) { return test.param.name; });

TEST_F(WindowKeys, AWheelThatTurnsSidewaysMovesTheRowAndNotThePage) {
    auto& canvas = (new Node("canvas", &GameLoop::Get().Root()))->Add(MakeComponent<Canvas>());
    auto& page = Prefabs::Get().Make<ScrollView>("PageOfRows", &canvas.GetNode());
    auto& row = *page._content->FindBelow<ScrollView>();
    SDL_Event swipe{.wheel = {.type = SDL_MOUSEWHEEL, .preciseX = .5f, .preciseY = -.1f}};
    events.push(swipe);

    RunToTheEnd();
    EXPECT_EQ(row.Offset(), row.wheelStep / 2);
    EXPECT_EQ(page.Offset(), 0);
}

TEST_F(WindowKeys, SteerAlsoWhenTheyAreReleasedBeforeTheNextPicture) {
    auto& canvas = (new Node("canvas", &GameLoop::Get().Root()))->Add(MakeComponent<Canvas>());
    int pictures = 0;
    bool wasSeen = false;
    auto frames = GameLoop::Get().onFrameEnd.Subscribe([&] { wasSeen |= keyboard.IsDown(Key::W); });
    canvas.GetNode().Add(MakeComponent<SlowPicture>()).onDraw = [&] {
        Send(SDL_KEYDOWN, {SDL_SCANCODE_W, 'w'});
        Send(SDL_KEYUP, {SDL_SCANCODE_W, 'w'});
        if (++pictures == 10) program.application.Quit();
    };

    program.application.Run();
    EXPECT_TRUE(wasSeen);
    EXPECT_FALSE(keyboard.IsDown(Key::W));
}
}
}
