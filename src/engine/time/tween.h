// Tweens: numbers and colours that change over time, delayed calls, and sequences of them.
//
//   Animate(0.f, 1.f, 0.2f, [this](float alpha) { _group->alpha = alpha; }).Ease(Ease::OutBack).Real().Of(*this);
//   After(1.5f, [this] { Clear(); }).Id({"StageClear_", InstanceId()});
//   Sequence().Append(ScaleTo(icon, 1.2f, 0.1f)).Append(ScaleTo(icon, 1, 0.1f)).Loops(-1);
//
// Tweens go on while their object is switched off. One that belongs to an object (Of) ends without a word when the
// object, or this use of it, is over. A call after a while belongs to nobody and always comes.
// In a sequence such a part is skipped and the rest goes on; KillAllOf ends the whole sequence.
#pragma once
#include <functional>
#include <string_view>

#include "ease.h"
#include "task.h"

namespace Orvane::inline Engine {

// A text, or a text with the number of an object behind it. Several tweens may share one.
struct TweenId {
    uint64_t hash = 0;
    TweenId() = default;
    TweenId(std::string_view text) : hash(Add(14695981039346656037u, text)) {}
    TweenId(const char* text) : TweenId(std::string_view(text)) {}
    TweenId(const std::string& text) : TweenId(std::string_view(text)) {}
    TweenId(std::string_view text, int number);
    bool operator==(const TweenId&) const = default;

private:
    static uint64_t Add(uint64_t hash, std::string_view text) {
        for (unsigned char c : text) hash = (hash ^ c) * 1099511628211u;
        return hash;
    }
};

class Tween {
public:
    // Everything but control of the running tween is said before its first frame.
    Tween& Ease(Engine::Ease ease);
    Tween& Delay(float seconds);
    Tween& Real(bool real = true);  // on the player's clock, whatever the battle's speed
    Tween& Id(TweenId id);
    Tween& Loops(int count, bool thereAndBack = false);  // -1: for ever
    Tween& Of(const Object& object);
    Tween& OnUpdate(std::function<void()> call);
    Tween& OnComplete(std::function<void()> call);

    void Kill();      // where it is; nothing is called any more
    void Complete();  // at its end values; nothing is called any more
    void Restart();   // from its beginning, delay included, also after its end
    bool IsRunning() const;
    Signal::Wait operator co_await() const;  // its end, however it comes

    struct State;
    explicit Tween(std::shared_ptr<State> state) : _state(std::move(state)) {}
    Tween() = default;
    explicit operator bool() const { return _state != nullptr; }

protected:
    friend class Sequence;
    friend Tween After(float, std::function<void()>);
    std::shared_ptr<State> _state;
};

// `apply` gets the eased way from 0 to 1; `begin` runs once, after the delay, to read where things start.
Tween MakeTween(float seconds, std::function<void(float)> apply, std::function<void()> begin = {});

template <class T, class Set> Tween Animate(T from, T to, float seconds, Set set) {
    return MakeTween(seconds, [=](float t) mutable {
        if constexpr (std::is_integral_v<T>) {  // 64-bit balances count up exactly at both ends
            double way = double(to) - double(from);
            set(t >= 1 ? to : static_cast<T>(double(from) + way * t));
        } else {
            set(t == 1 ? to : T(from + (to - from) * t));
        }
    });
}
Tween After(float seconds, std::function<void()> call);

class Sequence : public Tween {
public:
    Sequence();
    Sequence& Append(const Tween& tween);  // behind all that is there
    Sequence& Join(const Tween& tween);    // beside the one that was appended last
    Sequence& Insert(float at, const Tween& tween);
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCall(std::function<void()> call);
    Sequence& InsertCall(float at, std::function<void()> call);

private:
    float _lastStart = 0;
};

// All running tweens of a game.
class Tweens {
public:
    Tweens();
    ~Tweens();
    Tweens(const Tweens&) = delete;
    static Tweens& Get() { return *_current; }

    void Advance(double delta, double realDelta);
    int Kill(TweenId id);
    int KillAllOf(const Object& object);
    void KillAll();
    int Complete(TweenId id);
    bool IsRunning(TweenId id) const;
    bool IsMoving(const Object& object) const;

private:
    friend class Sequence;
    friend Tween MakeTween(float, std::function<void(float)>, std::function<void()>);
    friend class Tween;
    template <class Which, class Do> int Each(Which which, Do act) const;
    std::vector<std::shared_ptr<Tween::State>> _running;
    Tweens* _outer;
    static inline Tweens* _current = nullptr;
};
}
