// The application around a game: its window or none, input events, and the pace of the frames.
#pragma once
#include <filesystem>
#include <map>
#include <set>
#include "engine/sound/sound_player.h"
#include "engine/ui/graphics.h"
#include "engine/ui/user_interface.h"
#include "game_loop.h"

namespace Orvane::inline Engine {

class Application {
public:
    struct Options {
        Graphics::Options graphics;
        GameLoop::Options loop;
        std::vector<std::string> sounds;  // folders
    };
    explicit Application(const Options& options);
    ~Application();
    Application(const Application&) = delete;
    static Application& Get() { return *_current; }

    void Run();                 // until somebody asks it to quit
    void Play(double seconds);  // as fast as it goes, on a clock that is stepped by hand
    void DrawPicture();         // with what is there; other pictures come as soon as they are ready
    Snapshot Draw();            // what the player would see now, whole
    void Quit() { _quits = true; }
    bool IsQuitting() const { return _quits; }

    // Asked when the window is to be closed or a signal comes. Without it the program just ends.
    std::function<void()> onCloseRequest;

    struct FrameTimes {  // of the frames that were played, microseconds
        int count = 0;
        double mean = 0, p99 = 0, max = 0, total = 0;
    };
    FrameTimes MeasuredFrames() const;

private:
    void PlayFrames(double seconds, int count);
    void MindScreenSaver();
    void Take(const SDL_Event& event);
    void FollowWriter();
    void Frame(double seconds);

    Graphics _graphics;
    SoundPlayer _sound;
    std::set<SDL_Scancode> _freshKeys;              // pressed since writing began or ended; what others repeat is lost
    SDL_Scancode _typedKey = SDL_SCANCODE_UNKNOWN;  // if the last event was a press
    std::string _left;                              // taken from an input method, which may still write it
    SDL_Rect _writersPlace{};                       // in the window
    UserInterface _interface;                       // what ends with the loop may still let go of a key
    GameLoop _loop;
    std::map<int, int> _framesByMicroseconds;  // of those that were played
    double _playedMicroseconds = 0;
    bool _quits = false;
    Application* _outer;
    static inline Application* _current = nullptr;
};
}
