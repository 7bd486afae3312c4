// Games in processes of their own, and the memory through which they report.
//
//   Shared<int> seconds;
//   Process game([&] { *seconds = Play(); });
//   if (!game.Succeeds()) LogError("it ended after {} s", *seconds);
#pragma once
#include <sys/mman.h>
#include <sys/types.h>

#include <functional>
#include <memory>
#include <optional>

namespace Orvane {

// A child process, which ends with this object at the latest. No program may be running when it begins.
class Process {
public:
    explicit Process(const std::function<void()>& work);
    Process(const Process&) = delete;
    ~Process() { Kill(); }

    void Await(const std::function<bool()>& holds);  // returns when it holds, or when the process has ended
    bool Succeeds();                                 // waits for its end: no exception came
    bool Kill();                                     // false: it had ended by itself

private:
    bool HasEnded(int options);

    pid_t _id;
    std::optional<int> _status;
};

// A value that this process and those that it starts all see.
template <class T> class Shared {
public:
    Shared() : _value(std::construct_at(static_cast<T*>(Map()))) {}
    Shared(const Shared&) = delete;
    ~Shared() { munmap(_value, sizeof(T)); }

    T& operator*() const { return *_value; }
    T* operator->() const { return _value; }

private:
    static void* Map() { return mmap(nullptr, sizeof(T), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0); }

    T* _value;
};
}
