// Particle effects: sparks, puffs, coins, glows. What they are made of stands in `assets/effects/*.xml`:
//
//   <Effect name="heal" length="0.8">
//     <Particles picture="particles/plus" rate="20" life="0.5 0.9" area="90 20" speed="80 140" angle="90"
//                size="24 40" sizes="0 1 1 0" colors="#ffffff #7edb6b #7edb6b00"/>
//   </Effect>
//
// Two numbers are a range from which each particle takes its own. `sizes` and `colors` are what it goes through in its
// life. Lengths are canvas units, angles degrees: 0 to the right, 90 upwards.
//
//   Particles effect(effects.at("heal"), seed);
//   effect.Advance(seconds);
//   effect.Draw(painter, pictures);       // at the painter's place, in the world as well as between two panels
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>
#include "engine/base/fields.h"
#include "engine/base/random.h"
#include "painter.h"
#include "pictures.h"

namespace Orvane::inline Engine {

// One kind of particle in an effect. Where a pair stands for a range, each particle takes a value between the two.
struct ParticleKind {
    std::string name;                  // only for effects that are based on this one
    std::vector<std::string> picture;  // each particle takes one of them; none: a plain square
    int count = 0;                     // at once
    float rate = 0;                    // a second
    float delay = 0;                   // seconds from the effect's start
    float length = 0;                  // how long the rate lasts; 0: to the effect's end
    Vec2 life{.5f, .5f};               // range, seconds
    Vec2 at, area;                     // the middle and the size of the ellipse in which they start
    bool edge = false;                 // they start on its edge
    bool outward = false;              // their angle counts from the direction in which they lie from the middle
    Vec2 speed, angle{0, 360};         // ranges
    float gravity = 0, drag = 0;
    Vec2 size{32, 32}, turn, spin;  // ranges
    float flat = 1;                 // below 1 they lie on the ground, seen from the side
    bool aligned = false;           // they look where they fly
    bool light = false;             // they are added to what lies below
    float floor = -1e9f;            // the height at which they bounce
    float bounce = .5f;
    std::vector<float> sizes{1};
    std::vector<Color> colors{White};

    FIELDS(name, picture, count, rate, delay, length, life, at, area, edge, outward, speed, angle, gravity, drag, size,
           turn, spin, flat, aligned, light, floor, bounce, sizes, colors)
};

struct EffectData {
    std::string name;
    float length = 1;  // of one pass
    bool loops = false;
    std::vector<ParticleKind> kinds;  // the later ones lie above
};

using EffectShelf = std::map<std::string, std::shared_ptr<const EffectData>, std::less<>>;
EffectShelf ReadEffects(const std::string& folder);

class Particles {
public:
    // The same seed gives the same picture.
    explicit Particles(std::shared_ptr<const EffectData> data = nullptr, uint64_t seed = 1);
    void SetData(std::shared_ptr<const EffectData> data);  // plays at once
    const std::shared_ptr<const EffectData>& Data() const { return _data; }

    void Play();   // from the beginning, nothing of an earlier time is left
    void Stop();   // no new ones; those that are there live on
    void Clear();  // nothing is left
    bool IsOver() const { return !_isPlaying && Count() == 0; }
    size_t Count() const;

    void Advance(float seconds);
    void Draw(Painter& painter, Pictures& pictures);
    void Prepare(Pictures& pictures) const;  // its pictures are drawn ahead

    // For particles yet to come.
    float length = 0;    // of one pass, in place of the effect's own
    float lifetime = 0;  // of each, in place of their own
    float speed = 1;     // of the whole effect
    float size = 1;
    float turn = 0;  // added to how they lie at the start
    // Where they come from. A trail of smoke is drawn in the world's place and moves only this.
    Vec2 source;

private:
    struct Particle {
        Vec2 at, velocity;
        float age, life, size, turn, spin;
        int picture;
    };
    struct Layer {
        std::vector<Particle> particles;
        std::vector<Picture*> pictures;
        float due = 1;  // what the rate has gathered; the first one comes at once
    };
    float Length() const { return length > 0 ? length : _data->length; }
    float Largest(const ParticleKind& kind) const;  // width of its particles
    float Pick(Vec2 range) { return _random.Range(range.x, range.y); }
    void Emit(const ParticleKind& kind, Layer& layer, float from, float to);
    void Add(const ParticleKind& kind, Layer& layer);

    std::shared_ptr<const EffectData> _data;
    std::vector<Layer> _layers;
    Random _random;
    float _time = 0;
    bool _isPlaying = true;
};
}
