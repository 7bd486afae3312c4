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
    bool isCall = false;  // `apply` is a delayed call, not a value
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
        if (hasBegun && apply && !IsInstant() && !IsOrphan()) apply(0);
        Reset();
    }

    bool IsInstant() const { return duration == 0 && parts.empty(); }

    bool IsOrphan() const { return isBound && !object; }

    bool Moves(const Object& wanted) const {
        if (isBound && object.Get() == &wanted) return true;
        return std::ranges::any_of(parts, [&](const Part& part) { return part.tween->Moves(wanted); });
    }

    // One move of a tween with all its parts. A call on the way may kill or restart the tween, which ends the move.
    struct Move {
        const State& outermost;
        int run;
        bool calls;

        bool IsCutShort() const { return outermost.isOver || outermost.run != run; }
    };

    bool Seek(double to) { return Seek(to, {*this, run, true}); }

    void SeekWithoutCalls(double to) { Seek(to, {*this, run, false}); }

    // True when it is at its end. A part of a sequence may also be led backwards.
    bool Seek(double to, Move move) {
        if (IsOrphan()) return true;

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
            SeekParts(duration, move);
            if (move.IsCutShort()) return false;
            for (auto part = parts.rbegin(); part != parts.rend(); ++part) part->tween->Rewind();
        }
        pass = now;
        if (back) inPass = duration - inPass;

        if (!parts.empty())
            forward != back ? SeekParts(inPass, move) : SeekPartsBack(inPass, move);
        else if (move.calls || !isCall)
            apply(Eased(ease, duration > 0 ? float(inPass / duration) : 1));
        if (onUpdate && move.calls && !move.IsCutShort()) onUpdate();
        return atEnd;
    }

    void SeekParts(double to, Move move) {
        for (size_t i = 0; i < parts.size() && !move.IsCutShort(); ++i) {  // a call may extend the sequence
            auto [start, part] = parts[i];
            if (start > to + 1e-5 || part->isOver || (part->isCall && !move.calls)) continue;
            if (!part->Seek(to - start, move) || move.IsCutShort()) continue;

            part->isOver = true;
            if (part->onComplete && move.calls && !part->IsOrphan()) part->onComplete();
        }
    }

    void SeekPartsBack(double to, Move move) {
        move.calls = false;
        for (auto part = parts.rbegin(); part != parts.rend(); ++part)
            if (part->tween->hasBegun && !part->tween->IsInstant()) {
                part->tween->Seek(std::max(0., to - part->start), move);
                part->tween->isOver = false;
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

Tween& Tween::Ease(Engine::Ease ease) {
    _state->ease = ease;
    return *this;
}

Tween& Tween::Delay(float seconds) {
    _state->delay = std::max(0.f, seconds);
    return *this;
}

Tween& Tween::Real(bool real) {
    _state->real = real;
    return *this;
}

Tween& Tween::Id(TweenId id) {
    _state->id = id;
    return *this;
}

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

Tween& Tween::OnUpdate(std::function<void()> call) {
    _state->onUpdate = std::move(call);
    return *this;
}

Tween& Tween::OnComplete(std::function<void()> call) {
    _state->onComplete = std::move(call);
    return *this;
}

void Tween::Kill() {
    if (IsRunning()) _state->End();
}

void Tween::Complete() {
    if (!IsRunning()) return;
    if (_state->loops > 0) _state->SeekWithoutCalls(_state->Length());
    _state->End();
}

void Tween::Restart() {
    if (!_state) return;
    _state->Reset();
    if (_state->ended->IsRaised()) _state->ended = std::make_shared<Signal>();
    List(Tweens::Get()._running, _state);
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
    Tween tween = MakeTween(0, [call = std::move(call)](float) { call(); }).Delay(seconds);
    tween._state->isCall = true;
    return tween;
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

Sequence& Sequence::AppendInterval(float seconds) {
    _state->duration += std::max(0.f, seconds);
    return *this;
}

Sequence& Sequence::AppendCall(std::function<void()> call) { return Append(After(0, std::move(call))); }

Sequence& Sequence::InsertCall(float at, std::function<void()> call) { return Insert(at, After(0, std::move(call))); }

Tweens::Tweens() : _outer(std::exchange(_current, this)) {}

Tweens::~Tweens() { _current = _outer; }

void Tweens::Advance(double delta, double realDelta) {
    for (size_t i = 0, count = _running.size(); i < count; ++i) {  // new ones start with the next frame
        auto state = _running[i];
        if (state->isOver) continue;
        if (state->IsOrphan()) {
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
        if (auto state = _running[i]; !state->isOver && which(*state)) {
            act(Tween(state));
            ++count;
        }
    return count;
}

int Tweens::Kill(TweenId id) {
    return Each([&](auto& state) { return state.id == id; }, [](Tween tween) { tween.Kill(); });
}

int Tweens::KillAllOf(const Object& object) {
    return Each([&](auto& state) { return state.Moves(object); }, [](Tween tween) { tween.Kill(); });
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

bool Tweens::IsMoving(const Object& object) const {
    for (auto& state : _running)
        if (!state->isOver && state->Moves(object)) return true;
    return false;
}
}
