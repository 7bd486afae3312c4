/*
 * Runs a game's frames over lists of components, one list to a hook, and owns the root they hang
 * under. Enabling a component enters it in the lists and disabling takes it out; a walk drops
 * those that turn out to have no such hook. Frame cuts the time into steps, starts newcomers and
 * then goes on to frames, tweens and waits. Loops can nest: the newest is current until its
 * destructor puts the outer one back, so they have to end in reverse order.
 */
#include "game_loop.h"

#include <cmath>

namespace Orvane::inline Engine {

void GameLoop::Line::Leave(Component& one) {
    auto found = std::find(_all.begin(), _all.end(), &one);
    if (found == _all.end()) return;
    // Erasing during a walk would shift the entries under its index, so a hole is left for the
    // outermost walk to close.
    if (_walks)
        *found = nullptr;
    else
        _all.erase(found);
}

template <class Call> void GameLoop::Line::Each(int kind, Call call) {
    ++_walks;
    // The count is taken beforehand: who joins during the walk waits for the next one. An index
    // survives the vector's growth, an iterator would not.
    for (size_t i = 0, count = _all.size(); i < count; ++i) {
        Component* one = _all[i];
        if (!one || !one->_isStarted) continue;
        try {
            call(*one);
        } catch (...) {
            ReportFailure(std::current_exception(), one->GetNode().name + "'s frame");
        }
        // An inherited empty hook has just cleared its bit, so its component is called once and
        // then dropped. The entry is looked up again because the call may have made it leave.
        if (_all[i] && !(one->_hears & kind)) _all[i] = nullptr;
    }
    if (--_walks == 0) std::erase(_all, nullptr);
}

GameLoop::GameLoop(Options options)
    : random(options.seed),
      _outer(std::exchange(_current, this)),
      _clock(options.date),
      _answers(options.date.has_value()),
      _prefabs(options.prefabs) {
    if (!_outer) Object::ResetInstanceIds();
    _root = new Node("root");
    // Set by hand, since a node without a parent never becomes active through Refresh.
    _root->_isActive = true;
}

GameLoop::~GameLoop() {
    // Comes first, while this loop is still current: components that are switched off by it leave
    // through Get().
    _root->Destroy();
    _pools.Clear();
    _tweens.KillAll();
    _scheduler.EndAll();
    _current = _outer;
}

void GameLoop::Enter(Component& one) {
    if (!one._isStarted) _toStart.push_back(&one);
    if (one._hears & Component::Step) _steps.Join(one);
    if (one._hears & Component::Frame) _frames.Join(one);
    if (one._hears & Component::LateFrame) _lateFrames.Join(one);
    if (one._hears & Component::Pause) _pauses.Join(one);
}

void GameLoop::Leave(Component& one) {
    std::erase(_toStart, &one);
    _steps.Leave(one);
    _frames.Leave(one);
    _lateFrames.Leave(one);
    _pauses.Leave(one);
}

void GameLoop::StartNew() {
    while (!_toStart.empty()) {  // what a start switches on starts in the same frame
        Component& one = *_toStart.front();
        // Taken out before the hook runs, as the hook may itself change the list.
        _toStart.erase(_toStart.begin());
        one._isStarted = true;
        try {
            one.OnStarted();
        } catch (...) {
            ReportFailure(std::current_exception(), one.GetNode().name + "'s started hook");
        }
    }
}

void GameLoop::Frame(double realSeconds) {
    _answers.AwaitExpected();  // the work of other threads may read the date
    _clock._uncutNow += std::max(realSeconds, 0.);
    if (_isPaused) return;  // only the calendar goes on
    // Nobody has called SetPaused for such a gap, so the components are told of both ends here.
    if (realSeconds > 60) {
        SetPaused(true);
        SetPaused(false);
    }
    double real = std::clamp(realSeconds, 0., LongestFrame), length = real * _clock.scale.Current();
    _answers.Take();
    // The .1 forgives a little lateness: 1.05 frames of time make one step, 1.2 frames make two
    // steps of 0.6 each.
    int steps = length > 0 ? std::max(1, int(std::ceil(length * 60 - .1))) : 0;
    _clock._realNow += real;
    _clock._realDelta = float(real);
    // During the steps the delta is one step's share; afterwards it is set to the whole frame.
    _clock._delta = steps ? float(length / steps) : 0;
    for (int i = 0; i < steps; ++i) {
        _clock._now += length / steps;
        _steps.Each(Component::Step, [](Component& one) { one.OnStep(); });
        _triggers.Step();
        _scheduler.RunStep();
    }
    _clock._delta = float(length);
    StartNew();
    _frames.Each(Component::Frame, [](Component& one) { one.OnFrame(); });
    _tweens.Advance(length, real);
    _scheduler.RunFrame(_clock._now, _clock._realNow);
    _lateFrames.Each(Component::LateFrame, [](Component& one) { one.OnLateFrame(); });
    _pools.Update(_clock._realNow);
    _scheduler.FreeDiscarded();
    onFrameEnd.Raise();
    _answers.AwaitExpected();  // between frames, nobody reads what a test may change
}

void GameLoop::Advance(double seconds) {
    // Rounded to whole frames: 2.5 seconds are 150.
    for (int frames = int(std::lround(seconds / FrameLength)); frames > 0; --frames) Frame(FrameLength);
}

void GameLoop::SetPaused(bool paused) {
    if (std::exchange(_isPaused, paused) == paused) return;
    _pauses.Each(Component::Pause, [&](Component& one) { one.OnPause(paused); });
    if (paused) onFrameEnd.Raise();  // the next frame may be long in coming
}

Node& GameLoop::LoadScene(std::string_view address) {
    auto scene = _root->Children();
    for (Node* node : scene)
        if (!node->_survives) node->Destroy();
    return _prefabs.Make(address, _root);
}
}
