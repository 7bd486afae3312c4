#include "application.h"
#include <time.h>
#include <atomic>
#include <chrono>
#include <csignal>
#include "engine/base/log.h"
#include "engine/ui/canvas.h"
#include "engine/ui/curtain.h"
#include "engine/ui/mouse_cursor.h"
#include "frame_count.h"

namespace Orvane::inline Engine {
namespace {
std::atomic<bool> wasSignalled = false;
constexpr int PicturesUntilSharp = 30;  // after the window has changed

// Seconds, while a curtain hurries.
constexpr double HurriedFrame = .001, BetweenHurriedPictures = 3 * GameLoop::FrameLength;

const std::map<SDL_Keycode, Key> keysByName{
    {SDLK_ESCAPE, Key::Escape},  {SDLK_AC_BACK, Key::Escape}, {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter}, {SDLK_SPACE, Key::Space},    {SDLK_TAB, Key::Tab},
    {SDLK_DELETE, Key::Delete},  {SDLK_LEFT, Key::Left},      {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},          {SDLK_DOWN, Key::Down},      {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},        {SDLK_F11, Key::F11},        {SDLK_BACKSPACE, Key::Backspace},
};

// These lie under the same fingers whatever is written on them, as on a Russian keyboard.
const std::map<SDL_Scancode, Key> keysByPlace{
    {SDL_SCANCODE_W, Key::W},  {SDL_SCANCODE_A, Key::A},  {SDL_SCANCODE_S, Key::S},  {SDL_SCANCODE_D, Key::D},
    {SDL_SCANCODE_1, Key::N1}, {SDL_SCANCODE_2, Key::N2}, {SDL_SCANCODE_3, Key::N3}, {SDL_SCANCODE_4, Key::N4},
};

const std::map<SDL_Keycode, Key> shortcuts{
    {SDLK_c, Key::Copy}, {SDLK_x, Key::Cut}, {SDLK_v, Key::Paste}, {SDLK_a, Key::SelectAll}};

template <class Code> Key LookUp(const std::map<Code, Key>& keys, Code code) {
    auto found = keys.find(code);
    return found == keys.end() ? Key::None : found->second;
}

Key PlainKeyOf(const SDL_Keysym& key) {
    Key named = LookUp(keysByName, key.sym);
    return named != Key::None ? named : LookUp(keysByPlace, key.scancode);
}

// A letter of another script stands for the Latin one at its place.
Key ShortcutOf(const SDL_Keysym& key) {
    bool isOtherScript = key.sym > SDLK_z && key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
    return LookUp(shortcuts, isOtherScript ? SDL_Keycode(SDLK_a + (key.scancode - SDL_SCANCODE_A)) : key.sym);
}

// A shortcut is one only to somebody who writes: else "A" steers with Ctrl, too.
// Only the keys that edit a text repeat while they are held: any other would open and close things without end.
Key PressedKeyOf(const SDL_KeyboardEvent& press, bool isWriting) {
    Key shortcut = isWriting && press.keysym.mod & KMOD_CTRL ? ShortcutOf(press.keysym) : Key::None;
    Key key = shortcut == Key::None ? PlainKeyOf(press.keysym) : shortcut;
    bool repeats = key == Key::Backspace || key == Key::Delete || key == Key::Left || key == Key::Right;
    return press.repeat && !repeats ? Key::None : key;
}

// The graphics library prepares each way of drawing at its first use, which takes as long as several frames.
void WarmUp(Graphics& graphics) {
    const Corner corners[]{{{0, 0}, Transparent}, {{8, 0}, Transparent}, {{0, 8}, Transparent}};
    constexpr int triangle[]{0, 1, 2};
    Painter& painter = graphics.GetPainter();

    painter.Begin();
    painter.BeginGroup();
    for (Cover cover : {Cover::Opaque, Cover::Blended}) painter.DrawBackdrop(corners, triangle, cover);
    painter.DrawTriangles(corners, triangle);
    painter.EndGroup(1);
    painter.End();
    graphics.GetScreen().End();
}

void Show(Graphics& graphics, std::span<Canvas* const> canvases) {
    Screen& screen = graphics.GetScreen();
    Painter& painter = graphics.GetPainter();
    graphics.pictures.Update(screen.Detail());
    painter.Begin();
    for (Canvas* canvas : canvases) canvas->DrawAll(painter);
    painter.End();
    screen.End();
}

// They go on while the machine sleeps, so that the frame after it tells how long the player was away.
double MachineSeconds() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}
}

Application::Application(const Options& options)
    : _graphics(options.graphics),
      _sound(options.sounds, options.loop.date ? SoundOutput::None : SoundOutput::Card),
      _loop(options.loop),
      _outer(std::exchange(_current, this)) {
    _interface.keyboard.onWriting = [this](bool goesOn) {
        if (!goesOn) _freshKeys.clear();
        _left += _interface.keyboard.Composing();
        if (!_graphics.HasScreen()) return;
        SDL_StopTextInput();  // an input method forgets what it was putting together
        if (_interface.keyboard.Writer()) SDL_StartTextInput();
    };

    bool runsInRealTime = !options.loop.date;  // else nobody sees a long frame
    if (_graphics.HasScreen() && runsInRealTime) WarmUp(_graphics);

    std::signal(SIGINT, [](int) { wasSignalled = true; });
    std::signal(SIGTERM, [](int) { wasSignalled = true; });
    // The terminal is closed. Whoever started the program with nohup wants it to go on.
    if (std::signal(SIGHUP, [](int) { wasSignalled = true; }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

Application::~Application() { _current = _outer; }

void Application::Run() {
    MouseCursor cursor;
    FrameCount count;
    double lastPicture = 0, played = 0;
    for (double last = MachineSeconds(); !_quits;) {
        double now = MachineSeconds(), passed = now - std::exchange(last, now);
        PlayFrames(passed, count.For(passed, played));
        MindScreenSaver();
        if (_loop.IsPaused()) {
            SDL_WaitEventTimeout(nullptr, 200);
            last = MachineSeconds();
            continue;
        }
        played = MachineSeconds() - now;
        cursor.Update(now);

        auto [seen, hurries, needsPicture] = Curtain::TakeFrame();
        if (hurries && now - lastPicture < BetweenHurriedPictures) {
            _graphics.pictures.Update(_graphics.GetScreen().Detail());
        } else if (needsPicture || !_graphics.pictures.IsReady()) {
            Show(_graphics, seen);
            lastPicture = MachineSeconds();
        }

        double left = last + (hurries ? HurriedFrame : GameLoop::FrameLength) - MachineSeconds();
        if (left > 0) std::this_thread::sleep_for(std::chrono::duration<double>(left));
    }
}

void Application::Play(double seconds) {
    for (int frames = int(std::lround(seconds / GameLoop::FrameLength)); frames > 0 && !_quits; --frames) {
        double begin = MachineSeconds();
        Frame(GameLoop::FrameLength);
        double microseconds = (MachineSeconds() - begin) * 1e6;
        int step = microseconds < 1000 ? 1 : 100;  // or hours would leave one entry for nearly every length
        ++_framesByMicroseconds[int(std::ceil(microseconds / step)) * step];
        _playedMicroseconds += microseconds;

        if (wasSignalled.exchange(false)) onCloseRequest ? onCloseRequest() : Quit();
    }
}

void Application::Frame(double seconds) {
    _loop.Frame(seconds);
    _sound.Advance(std::min(seconds, GameLoop::LongestFrame));
    _interface.touches.EndFrame();
}

Snapshot Application::Draw() {
    // A size is ordered when two frames in a row ask for it, and of each picture one size at a time.
    // So all are sharp once two frames in a row have ordered nothing.
    constexpr int quietEnough = 2, mostFrames = 12;
    for (int frames = 0, quiet = 0; frames < mostFrames && quiet < quietEnough; ++frames) {
        _graphics.pictures.Finish();
        DrawPicture();
        quiet = _graphics.pictures.IsReady() ? quiet + 1 : 0;
    }
    return _graphics.GetScreen().Take();
}

void Application::DrawPicture() { Show(_graphics, Curtain::SeenCanvases()); }

// What the player has done since the last picture is spread over them, as it came: a short press steers for a while,
// and a list that is thrown keeps its speed.
void Application::PlayFrames(double seconds, int count) {
    std::vector<SDL_Event> events;
    Keyboard& keyboard = _interface.keyboard;
    bool isBehindKey = false;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        // A key's own text comes right behind it, but an input method's behind all keys of the moment, also the one
        // that has ended it. So that goes first, unless it was taken before.
        const char* text = event.text.text;
        if (event.type == SDL_TEXTEDITING && *event.edit.text) _left.clear();  // it would have come before
        if (event.type != SDL_TEXTINPUT || (isBehindKey && !keyboard.Composing().starts_with(text)))
            events.push_back(event);
        else if (_left.starts_with(text))
            _left.erase(0, std::strlen(text));
        else
            keyboard.Write(text);
        isBehindKey = event.type == SDL_KEYDOWN && event.key.keysym.scancode < SDL_SCANCODE_LCTRL;
    }

    size_t taken = 0;
    for (int frame = 1; frame <= count && !_quits; ++frame) {
        auto due = size_t(std::lround(double(events.size()) * frame / count));
        while (taken < due) Take(events[taken++]);
        _interface.hasPointer = SDL_GetMouseFocus();
        if (wasSignalled.exchange(false)) onCloseRequest ? onCloseRequest() : Quit();
        if (!_loop.IsPaused()) Frame(seconds / count);
    }
    FollowWriter();
}

// The input method shows its candidates beside the field, wherever that goes.
void Application::FollowWriter() {
    const Node* writer = _interface.keyboard.Writer();
    if (!writer) return;

    const Screen& screen = _graphics.GetScreen();
    Rect field = AreaOnScreen(*writer);
    Vec2 corner = screen.ToWindow({field.x, field.Top()}), end = screen.ToWindow({field.Right(), field.y});
    SDL_Rect place{int(corner.x), int(corner.y), int(end.x - corner.x), int(end.y - corner.y)};
    if (!SDL_RectEquals(&place, &_writersPlace)) SDL_SetTextInputRect(&(_writersPlace = place));
}

// The game is watched for long without a touch, but not while it is minimised or behind a curtain.
void Application::MindScreenSaver() {
    if (_loop.IsPaused() || Curtain::Current())
        SDL_EnableScreenSaver();
    else
        SDL_DisableScreenSaver();
}

void Application::Take(const SDL_Event& event) {
    Screen& screen = _graphics.GetScreen();
    auto place = [&](int x, int y) { return screen.ToCanvas({float(x), float(y)}); };
    auto finger = [&](const SDL_TouchFingerEvent& touch) {
        int width, height;
        SDL_GetWindowSize(screen.Window(), &width, &height);
        return screen.ToCanvas({touch.x * float(width), touch.y * float(height)});
    };
    Keyboard& keyboard = _interface.keyboard;
    SDL_Scancode typed = std::exchange(_typedKey, SDL_SCANCODE_UNKNOWN);
    switch (event.type) {
        case SDL_QUIT:
            onCloseRequest ? onCloseRequest() : Quit();
            break;
        case SDL_WINDOWEVENT:
            if (Curtain* curtain = Curtain::Current()) curtain->MarkChanged(PicturesUntilSharp);
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) {
                _loop.SetPaused(true);
                _sound.SetPaused(true);
            }
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) {
                _loop.SetPaused(false);
                _sound.SetPaused(false);
            }
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) _interface.LetGo();
            break;
        case SDL_KEYDOWN:
            _typedKey = event.key.keysym.scancode;
            if (!event.key.repeat) _freshKeys.insert(_typedKey);
            if (!_freshKeys.contains(_typedKey)) break;
            if (Key key = PressedKeyOf(event.key, keyboard.Writer()); key == Key::F11)
                screen.SetFullscreen(!screen.IsFullscreen());
            else if (key != Key::None)
                keyboard.Press(key);
            break;
        case SDL_KEYUP:  // Ctrl may have come or gone since the press
            keyboard.Release(PlainKeyOf(event.key.keysym));
            keyboard.Release(ShortcutOf(event.key.keysym));
            break;
        case SDL_TEXTEDITING:
            keyboard.Compose(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:  // a longer one
            keyboard.Compose(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        case SDL_TEXTINPUT:  // which the key right before has written
            keyboard.FinishComposing();
            if (_freshKeys.contains(typed)) keyboard.Write(event.text.text);
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
                _interface.touches.Press(0, place(event.button.x, event.button.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
                _interface.touches.Release(0, place(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            _interface.touches.pointer = place(event.motion.x, event.motion.y);
            if (event.motion.which != SDL_TOUCH_MOUSEID) _interface.touches.Move(0, _interface.touches.pointer);
            break;
        case SDL_MOUSEWHEEL:  // a slanting swipe goes where most of it goes
            if (std::abs(event.wheel.preciseX) > std::abs(event.wheel.preciseY))
                _interface.touches.Scroll(_interface.touches.pointer, -event.wheel.preciseX, Axis::X);
            else
                _interface.touches.Scroll(_interface.touches.pointer, event.wheel.preciseY);
            break;
        case SDL_FINGERDOWN:
            _interface.touches.Press(1 + int(event.tfinger.fingerId), finger(event.tfinger));
            break;
        case SDL_FINGERMOTION:
            _interface.touches.Move(1 + int(event.tfinger.fingerId), finger(event.tfinger));
            break;
        case SDL_FINGERUP:
            _interface.touches.Release(1 + int(event.tfinger.fingerId), finger(event.tfinger));
            break;
    }
}

Application::FrameTimes Application::MeasuredFrames() const {
    FrameTimes times{.total = _playedMicroseconds};
    for (auto [microseconds, frames] : _framesByMicroseconds) times.count += frames;
    if (times.count == 0) return times;

    int faster = 0;
    for (auto [microseconds, frames] : _framesByMicroseconds) {
        if (faster <= times.count * .99) times.p99 = microseconds;
        faster += frames;
        times.max = microseconds;
    }
    times.mean = times.total / times.count;
    return times;
}
}
