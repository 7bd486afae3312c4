// Trigger circles for attack areas and bodies. Which layers meet is for the game to say.
//
// Looked at in every fixed step, and along the way they have come, so that nothing fast slips through. A circle that is
// switched on over another one reports it at the next step. One that is switched off is forgotten without a word.
#pragma once
#include <array>

#include "engine/scene/prefab.h"

namespace Orvane::inline Engine {

class Circle : public Component {
public:
    float radius = 1;  // world units at scale 1
    Vec2 offset;
    FIELDS(radius, offset, layer)

    int Layer() const { return layer; }
    void SetLayer(int to);  // on another layer it is as if newly switched on

    Event<Circle&> onEnter, onLeave;                                // with the other circle; both sides hear it
    const std::vector<Circle*>& Inside() const { return _inside; }  // in the order in which they came

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Triggers;
    void Join();
    void Leave();

    int layer = 0;
    std::vector<Circle*> _inside;
    Vec2 _last;
    bool _isNew = true;
};

class Triggers {
public:
    static constexpr int LayerCount = 32;
    static constexpr float LongestWay = 5;  // in one step; whatever moves further was put there, not moved

    Triggers() : _outer(std::exchange(_current, this)) {}
    ~Triggers() { _current = _outer; }
    Triggers(const Triggers&) = delete;
    static Triggers& Get() { return *_current; }

    void LetMeet(int attacking, int attacked) { _meetings.push_back({attacking, attacked}); }
    void Step();

private:
    friend class Circle;
    struct Sample {
        Vec2 at, way;
        float radius, reach;
        Circle* circle;
        int place;  // in its layer
        bool Touches(const Sample& other) const;
    };
    struct Change {
        Lease<Circle> attacking, attacked;
        bool enters;
    };
    void Meet(const Sample& attacking, int layer, float widest);

    std::vector<std::pair<int, int>> _meetings;
    std::array<std::vector<Circle*>, LayerCount> _circles;
    std::vector<Sample> _samples[LayerCount];
    std::vector<Sample> _fromLeft;  // of the layer that is attacked
    std::vector<const Sample*> _touched;
    std::vector<Change> _changes;
    Triggers* _outer;
    static inline Triggers* _current = nullptr;
};
}
