#include "tween.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Orvane::inline Engine {

TweenId::TweenId(std::string_view text, int number) {
    char digits[12];
    auto end = std::to_chars(digits, digits + sizeof digits, number).ptr;
    hash = Add(TweenId(text).hash, {digits, size_t(end - digits)});
}

struct Tween::State {
    float duration = 0, delay = 0;
    Engine::Ease ease = Engine::Ease::OutQuad;
    int loops = 1;
    bool thereAndBack = false, real = false, isBound = false;
    TweenId id;
    Lease<const Object> object;
    std::function<void()> begin, onUpdate, onComplete;
    std::function<void(float)> apply;

    struct Part {
        float start;
        std::shared_ptr<State> tween;
    };

    std::vector<Part> parts;  // of a sequence, by start

    double time = 0;  // since its start, delay included
    int pass = 0, run = 0;
    bool hasBegun = false, isOver = false, isListed = false;
    std::shared_ptr<Signal> ended = std::make_shared<Signal>();

    float Length() const { return delay + duration * float(std::max(1, loops)); }

    void Reset() {
        for (auto part = parts.rbegin(); part != parts.rend(); ++part) part->tween->Rewind();
        time = 0;
        pass = 0;
        ++run;
        isOver = false;
    }

    // Back to its start values, for the next pass of the sequence around it.
    void Rewind() {
        if (hasBegun && apply && !IsCall()) apply(0);
        Reset();
    }

    bool IsCall() const { return duration == 0 && parts.empty(); }

    // True when it is at its end. A part of a sequence may also be led backwards.
    bool Seek(double to, bool calls = true) {
        bool forward = to >= time;
        time = to;
        constexpr double slack = 1e-5;  // places in a sequence are sums of floats
        double local = to - delay + slack;
        if (local < 0 && (forward || !hasBegun)) return false;
        local = std::max(0., local);
        if (!std::exchange(hasBegun, true) && begin) begin();
        bool atEnd = loops >= 0 && local >= double(duration) * loops;
        int now = atEnd ? std::max(0, loops - 1) : duration > 0 ? int(local / duration) : 0;
        double inPass = atEnd ? duration : local - double(duration) * now;
        bool back = thereAndBack && now % 2;
        if (now != pass && !thereAndBack && !parts.empty()) {
            SeekParts(duration, true, calls);
            for (auto part = parts.rbegin(); part != parts.rend(); ++part) part->tween->Rewind();
        }
        pass = now;
        if (back) inPass = duration - inPass;
        if (parts.empty())
            apply(Eased(ease, duration > 0 ? float(inPass / duration) : 1));
        else
            SeekParts(inPass, forward != back, calls);
        if (onUpdate && calls) onUpdate();
        return atEnd;
    }

    void SeekParts(double to, bool forward, bool calls) {
        if (!forward) {
            for (auto part = parts.rbegin(); part != parts.rend(); ++part)
                if (part->tween->hasBegun && !part->tween->IsCall()) {
                    part->tween->Seek(std::max(0., to - part->start), false);
                    part->tween->isOver = false;
                }
            return;
        }
        for (size_t i = 0; i < parts.size(); ++i) {  // a call may kill or extend the sequence
            auto [start, part] = parts[i];
            if (start > to + 1e-5 || part->isOver || (part->IsCall() && !calls)) continue;
            if (!part->Seek(to - start, calls)) continue;
            part->isOver = true;
            if (part->onComplete && calls) part->onComplete();
        }
    }

    void End() {
        isOver = true;
        ended->Raise();
    }
};

namespace {
void List(std::vector<std::shared_ptr<Tween::State>>& running, const std::shared_ptr<Tween::State>& state) {
    if (!std::exchange(state->isListed, true)) running.push_back(state);
}
}

Tween& Tween::Ease(Engine::Ease ease) { return _state->ease = ease, *this; }

Tween& Tween::Delay(float seconds) { return _state->delay = std::max(0.f, seconds), *this; }

Tween& Tween::Real(bool real) { return _state->real = real, *this; }

Tween& Tween::Id(TweenId id) { return _state->id = id, *this; }

Tween& Tween::Loops(int count, bool thereAndBack) {
    _state->loops = count;
    _state->thereAndBack = thereAndBack;
    return *this;
}

Tween& Tween::Of(const Object& object) {
    _state->object = Lease<const Object>(object);
    _state->isBound = true;
    return *this;
}

Tween& Tween::OnUpdate(std::function<void()> call) { return _state->onUpdate = std::move(call), *this; }

Tween& Tween::OnComplete(std::function<void()> call) { return _state->onComplete = std::move(call), *this; }

void Tween::Kill() {
    if (IsRunning()) _state->End();
}

void Tween::Complete() {
    if (!IsRunning()) return;
    if (_state->loops > 0) _state->Seek(_state->Length(), false);
    _state->End();
}

void Tween::Restart() {
    if (!_state) return;
    _state->Reset();
    if (_state->ended->IsRaised()) _state->ended = std::make_shared<Signal>();
    List(Tweens::Get()._running, _state);
}

void Tween::GoTo(float seconds) {
    if (IsRunning()) _state->Seek(seconds, false);
}

bool Tween::IsRunning() const { return _state && !_state->isOver; }

Signal::Wait Tween::operator co_await() const { return Signal::Wait(*_state->ended); }

Tween MakeTween(float seconds, std::function<void(float)> apply, std::function<void()> begin) {
    auto state = std::make_shared<Tween::State>();
    state->duration = std::max(0.f, seconds);
    state->apply = std::move(apply);
    state->begin = std::move(begin);
    List(Tweens::Get()._running, state);
    return Tween(std::move(state));
}

Tween After(float seconds, std::function<void()> call) {
    return MakeTween(0, [call = std::move(call)](float) { call(); }).Delay(seconds);
}

Sequence::Sequence() : Tween(MakeTween(0, [](float) {})) {}

Sequence& Sequence::Insert(float at, const Tween& tween) {
    auto& listed = Tweens::Get()._running;
    std::erase(listed, tween._state);
    tween._state->isListed = true;  // led by this sequence from now on
    auto& parts = _state->parts;
    auto behind = std::find_if(parts.begin(), parts.end(), [&](auto& part) { return part.start > at; });
    parts.insert(behind, {at, tween._state});
    _state->duration = std::max(_state->duration, at + tween._state->Length());
    _lastStart = at;
    return *this;
}

Sequence& Sequence::Append(const Tween& tween) { return Insert(_state->duration, tween); }

Sequence& Sequence::Join(const Tween& tween) { return Insert(_lastStart, tween); }

Sequence& Sequence::AppendInterval(float seconds) { return _state->duration += std::max(0.f, seconds), *this; }

Sequence& Sequence::AppendCall(std::function<void()> call) { return Append(After(0, std::move(call))); }

Sequence& Sequence::InsertCall(float at, std::function<void()> call) { return Insert(at, After(0, std::move(call))); }

Tweens::Tweens() : _outer(std::exchange(_current, this)) {}

Tweens::~Tweens() { _current = _outer; }

void Tweens::Advance(double delta, double realDelta) {
    for (size_t i = 0, count = _running.size(); i < count; ++i) {  // new ones start with the next frame
        auto state = _running[i];
        if (state->isOver) continue;
        if (state->isBound && !state->object) {
            state->End();
            continue;
        }
        try {
            int run = state->run;
            bool atEnd = state->Seek(state->time + (state->real ? realDelta : delta));
            if (!atEnd || state->isOver || state->run != run) continue;  // its own call may have ended or restarted it
            state->isOver = true;
            if (state->onComplete) state->onComplete();
            if (state->run == run) state->End();
        } catch (...) {
            ReportFailure(std::current_exception(), "a tween");
            state->End();
        }
    }
    std::erase_if(_running, [](auto& state) {
        if (state->isOver) state->isListed = false;
        return state->isOver;
    });
}

template <class Which, class Do> int Tweens::Each(Which which, Do act) const {
    int count = 0;
    for (size_t i = 0, size = _running.size(); i < size; ++i)
        if (auto state = _running[i]; !state->isOver && which(*state)) act(Tween(state)), ++count;
    return count;
}

int Tweens::Kill(TweenId id) {
    return Each([&](auto& state) { return state.id == id; }, [](Tween tween) { tween.Kill(); });
}

int Tweens::KillAllOf(const Object& object) {
    return Each([&](auto& state) { return state.isBound && state.object.Get() == &object; },
                [](Tween tween) { tween.Kill(); });
}

void Tweens::KillAll() {
    Each([](auto&) { return true; }, [](Tween tween) { tween.Kill(); });
}

int Tweens::Complete(TweenId id) {
    return Each([&](auto& state) { return state.id == id; }, [](Tween tween) { tween.Complete(); });
}

bool Tweens::IsRunning(TweenId id) const {
    for (auto& state : _running)
        if (!state->isOver && state->id == id) return true;
    return false;
}
}
