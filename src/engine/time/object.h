// Object, the base of nodes and components, and the weak references to it: Ref and Lease.
//
// A destroyed object reads as absent at once; its memory stays until the last coroutine that runs on it has ended.
#pragma once
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace Orvane::inline Engine {

// The routines of one stretch of time: while an object is enabled, or as long as it lives.
//
//   enabled.Start([&] { return Burn(victim); });
//
// Outside the period nothing starts. Its end cuts every routine off at its wait.
class Period {
public:
    struct Running;
    template <class Make> std::shared_ptr<Running> Start(Make make);
    void StopAll();  // the period goes on
    bool IsOpen() const { return _open; }

private:
    friend class Object;
    friend class Component;
    friend class Routine;
    void Begin() { _open = true; }
    void End();
    void FreeCutOff();  // runs their destructors now, instead of at the end of the phase

    bool _open = false;
    std::shared_ptr<bool> _hasEnded;  // shared with the routines of this stretch; the next stretch gets its own
    std::vector<std::shared_ptr<Running>> _running;
    static inline std::shared_ptr<bool> _starting;  // hands _hasEnded to the routine that Start is making
};

class Object {
public:
    Object() : _mark(new Mark{this}) { life.Begin(); }
    Object(const Object&) = delete;
    virtual ~Object() {
        _mark->object = nullptr;
        Release(_mark);
    }
    bool IsAlive() const { return _alive; }
    int InstanceId() const { return _instanceId; }  // unique while the game runs

    Period life;

protected:
    // True the first time. From here on the object is absent for everybody.
    bool EndLife() {
        if (!std::exchange(_alive, false)) return false;
        _mark->object = nullptr;
        life.End();
        return true;
    }
    void FreeWhenDone();
    void RenewLease() { ++_mark->lease; }
    static void ResetInstanceIds() { _lastInstanceId = 0; }

private:
    friend class Pin;
    template <class T> friend class Ref;
    template <class T> friend class Lease;
    friend class GameLoop;
    // What references hold. It outlives the object for as long as anybody asks.
    struct Mark {
        Object* object;
        uint32_t lease = 0;  // grows each time a pool hands the object out
        int references = 1;
    };
    static void Release(Mark* mark) {
        if (mark && --mark->references == 0) delete mark;
    }
    Mark* _mark;
    int _pins = 0;
    int _instanceId = ++_lastInstanceId;
    bool _alive = true, _mayBeFreed = false;
    static inline int _lastInstanceId = 0;
};

// Keeps the memory of an object, not its life.
class Pin {
public:
    Pin() = default;
    explicit Pin(const Object& object) : _object(const_cast<Object*>(&object)) { ++_object->_pins; }
    Pin(const Pin&) = delete;
    ~Pin() {
        if (_object && --_object->_pins == 0 && _object->_mayBeFreed) _object->FreeWhenDone();
    }

private:
    Object* _object = nullptr;
};

struct Absent : std::runtime_error {
    using runtime_error::runtime_error;
};
template <class T> std::string TypeName() {
    std::string text = __PRETTY_FUNCTION__;  // "... [T = Orvane::Button]"
    text = text.substr(text.rfind(" = ") + 3);
    text.pop_back();
    return text.substr(text.rfind("::") == text.npos ? 0 : text.rfind("::") + 2);
}

// A reference that knows when its object is gone. `->` on an absent one ends the task or hook that asked, only that;
// where absence is normal, `if (ref)` asks first.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(T* target) : _target(target), _mark(target ? static_cast<const Object*>(target)->_mark : nullptr) { Share(); }
    Ref(T& target) : Ref(&target) {}
    Ref(const Ref& other) : _target(other._target), _mark(other._mark) { Share(); }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : Ref(other.Get()) {}
    Ref(Ref&& other) noexcept : _target(other._target), _mark(std::exchange(other._mark, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(_target, other._target);
        std::swap(_mark, other._mark);
        return *this;
    }
    ~Ref() { Object::Release(_mark); }

    explicit operator bool() const { return _mark && _mark->object; }
    T* Get() const { return *this ? _target : nullptr; }  // never kept beyond the call
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) throw Absent(TypeName<T>() + " is absent");
        return *_target;
    }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    template <class U> friend class Lease;
    void Share() {
        if (_mark) ++_mark->references;
    }
    T* _target = nullptr;
    Object::Mark* _mark = nullptr;
};

// A reference to one use of a pooled object: absent as soon as the object has gone back.
template <class T> class Lease {
public:
    Lease() = default;
    Lease(T* target) : _ref(target), _lease(_ref ? _ref._mark->lease : 0) {}
    Lease(T& target) : Lease(&target) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Lease(const Ref<U>& ref) : Lease(ref.Get()) {}  // the use that goes on now
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Lease(const Lease<U>& other) : Lease(other.Get()) {}

    explicit operator bool() const { return _ref && _ref._mark->lease == _lease; }
    T* Get() const { return *this ? _ref.Get() : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) throw Absent("this use of " + TypeName<T>() + " is over");
        return *_ref;
    }
    bool operator==(const Lease& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    Ref<T> _ref;
    uint32_t _lease = 0;
};
}
