// Events that call all their handlers in the order of subscription, and survive handlers that come and go meanwhile.
//
//   _heard = currency.OnChanged.Subscribe([this](CurrencyType type) { Refresh(type); });
//
// The subscription ends with whoever holds it; a handler whose holder is gone is never called, also in mid-walk.
// One that is added during a walk is first called in the next one. One that fails is logged and stops no other.
#pragma once
#include <functional>

#include "task.h"

namespace Orvane::inline Engine {

class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::weak_ptr<bool> active) : _active(std::move(active)) {}
    Subscription(Subscription&& other) noexcept : _active(std::exchange(other._active, {})) {}
    Subscription& operator=(Subscription&& other) noexcept {
        std::swap(_active, other._active);
        return *this;
    }
    ~Subscription() { End(); }
    void End() {
        if (auto active = _active.lock()) *active = false;
        _active.reset();
    }
    std::shared_ptr<bool> Release() { return std::exchange(_active, {}).lock(); }  // from here on nobody ends it

private:
    std::weak_ptr<bool> _active;
};

template <class Result, class... Args> class HandlerList {
public:
    [[nodiscard]] Subscription Subscribe(std::function<Result(Args...)> handler) {
        // Thousands of labels hear of the language: a long list is swept only before it would grow.
        constexpr size_t longList = 64;
        auto& entries = _list->entries;
        bool isSweepDue = entries.size() < longList || entries.size() == entries.capacity();
        if (isSweepDue && !_list->walks) std::erase_if(entries, [](auto& entry) { return !entry->active; });

        auto entry = std::make_shared<Entry>(true, std::move(handler));
        entries.push_back(entry);
        return Subscription(std::shared_ptr<bool>(entry, &entry->active));
    }

protected:
    template <class Call> void Walk(Call call) const {
        auto list = _list;  // the event itself may go during the walk
        ++list->walks;
        for (size_t i = 0, count = list->entries.size(); i < count; ++i) {
            auto entry = list->entries[i];
            if (!entry->active) continue;
            try {
                call(entry->handler);
            } catch (...) {
                ReportFailure(std::current_exception(), "an event's handler");
            }
        }
        --list->walks;
    }

private:
    struct Entry {
        bool active;
        std::function<Result(Args...)> handler;
    };
    struct List {
        std::vector<std::shared_ptr<Entry>> entries;
        int walks = 0;
    };
    std::shared_ptr<List> _list = std::make_shared<List>();
};

template <class... Args> class Event : public HandlerList<void, Args...> {
public:
    void Raise(const Args&... args) const {
        this->Walk([&](auto& handler) { handler(args...); });
    }
};

// Its handlers are tasks: all are started at once, then awaited one after the other.
template <class... Args> class AsyncEvent : public HandlerList<Task<>, Args...> {
public:
    Task<> Raise(Args... args) const {
        std::vector<Task<>> running;
        this->Walk([&](auto& handler) { running.push_back(handler(args...)); });
        for (auto& task : running) {
            try {
                co_await task;
            } catch (...) {
                ReportFailure(std::current_exception(), "an event's handler");
            }
        }
    }
};
}
