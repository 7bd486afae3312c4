// What the window's events become.
#include <gtest/gtest.h>

#include <thread>

#include "core/app/program.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_area.h"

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
        SDL_PushEvent(&event);
    }

    static void SendText(const char* text) {
        SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        SDL_PushEvent(&event);
    }

    static void Type(Stroke stroke, const char* letter) {
        Send(SDL_KEYDOWN, stroke);
        SendText(letter);
    }

    void RunToTheEnd() {
        SDL_Event quit{.type = SDL_QUIT};
        SDL_PushEvent(&quit);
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
    auto writing = keyboard.onWritersKey.Subscribe([&](Key key, const Object&) { heard.push_back(key); });
    keyboard.BeginWriting(writer, {});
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
    auto keys = keyboard.onWritersKey.Subscribe([&](Key, const Object&) { written += "<"; });
    auto opening = keyboard.onPress.Subscribe([&](Key) { keyboard.BeginWriting(writer, {}); });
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

TEST_F(WindowKeys, AWheelThatTurnsSidewaysMovesTheRowAndNotThePage) {
    auto& canvas = (new Node("canvas", &GameLoop::Get().Root()))->Add(MakeComponent<Canvas>());
    auto& page = Prefabs::Get().Make<ScrollView>("PageOfRows", &canvas.GetNode());
    auto& row = *page._content->FindBelow<ScrollView>();
    SDL_Event swipe{.wheel = {.type = SDL_MOUSEWHEEL, .preciseX = .5f, .preciseY = -.1f}};
    SDL_PushEvent(&swipe);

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
