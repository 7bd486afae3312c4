// The time scale: how fast the battle's clock runs, and who may ask for another speed.
//
//   _aiming = GameClock::Get().scale.Ask(TimePriority::Aiming, 0.1f);   // holds until _aiming is let go
//
// The highest priority counts, of two equal ones the newer. Without any request the base speed does, asked every frame.
#pragma once
#include <functional>
#include <list>
#include <memory>

namespace Orvane::inline Engine {

// From the weakest to the strongest.
enum class TimePriority { Aiming, Death, Pause, DeveloperOverride };

class TimeScale {
    struct Request {
        TimePriority priority;
        float scale;
    };
    using Requests = std::list<Request>;

public:
    class Hold {
    public:
        Hold() = default;
        Hold(std::shared_ptr<Requests> requests, Requests::iterator own) : _requests(std::move(requests)), _own(own) {}
        Hold(Hold&& other) noexcept : _requests(std::move(other._requests)), _own(other._own) {}
        Hold& operator=(Hold&& other) noexcept {
            std::swap(_requests, other._requests);
            std::swap(_own, other._own);
            return *this;
        }
        ~Hold() { LetGo(); }
        void Set(float scale) {
            if (_requests) _own->scale = scale;
        }
        void LetGo() {
            if (_requests) _requests->erase(_own);
            _requests.reset();
        }
        explicit operator bool() const { return _requests != nullptr; }

    private:
        std::shared_ptr<Requests> _requests;
        Requests::iterator _own;
    };

    [[nodiscard]] Hold Ask(TimePriority priority, float scale) {
        auto at = _requests->begin();
        while (at != _requests->end() && at->priority > priority) ++at;
        return Hold(_requests, _requests->insert(at, {priority, scale}));
    }
    float Current() const { return !_requests->empty() ? _requests->front().scale : baseSpeed ? baseSpeed() : 1; }
    bool IsPaused() const { return Current() == 0; }

    std::function<float()> baseSpeed;

private:
    std::shared_ptr<Requests> _requests = std::make_shared<Requests>();
};
}
