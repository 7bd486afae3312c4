// The game loop: one running game with its tree of nodes and its clocks. The order within a frame:
//   answers of other threads → fixed steps (components, triggers, waits) → started → frame → tweens → waits
//   → late frame
//
// Tests step it by hand, faster than real time and without a window:
//   GameLoop loop({.date = DateTime()});
//   loop.Advance(2.5);
//
// All state of a game lives as long as its loop.
#pragma once
#include "engine/base/random.h"
#include "engine/scene/pool.h"
#include "engine/scene/prefab.h"
#include "engine/time/answers.h"
#include "engine/time/game_clock.h"
#include "engine/time/tween.h"
#include "engine/triggers/circle.h"

namespace Orvane::inline Engine {

class GameLoop {
public:
    static constexpr double FrameLength = 1. / 60, LongestFrame = 5 * FrameLength;

    struct Options {
        std::optional<DateTime> date = {};  // given: time moves only when it is told to
        uint64_t seed = 1;
        std::vector<std::string> prefabs = {};  // their folders
    };
    explicit GameLoop(Options options);
    ~GameLoop();
    GameLoop(const GameLoop&) = delete;
    static GameLoop& Get() { return *_current; }

    // One frame that stands for so much real time. More than a minute counts as having been put away meanwhile.
    // Steps, tweens and waits get at most LongestFrame of it; the calendar gets all.
    void Frame(double realSeconds);
    void Advance(double seconds);  // as many frames as that takes
    void SetPaused(bool paused);   // the application is put away, or comes back
    bool IsPaused() const { return _isPaused; }

    Node& Root() { return *_root; }
    // Ends the scene that is there, but for what survives scenes, and makes the one at the address.
    Node& LoadScene(std::string_view address);

    Event<> onFrameEnd;  // after everything else, for writing what this frame has changed
    Random random;

private:
    friend class Component;
    // The components that have a hook of one kind, in the order in which they were enabled.
    class Line {
    public:
        void Join(Component& one) { _all.push_back(&one); }
        void Leave(Component& one);
        template <class Call> void Each(int kind, Call call);

    private:
        std::vector<Component*> _all;  // null: has left during a walk
        int _walks = 0;
    };
    void Enter(Component& component);
    void Leave(Component& component);
    void StartNew();

    static inline GameLoop* _current = nullptr;
    GameLoop* _outer;
    GameClock _clock;
    Scheduler _scheduler;
    Tweens _tweens;
    Answers _answers;
    Triggers _triggers;
    Prefabs _prefabs;
    Pools _pools;
    Line _steps, _frames, _lateFrames, _pauses;
    std::vector<Component*> _toStart;
    Node* _root = nullptr;
    bool _isPaused = false;
};
}
