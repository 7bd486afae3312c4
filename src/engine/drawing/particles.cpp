#include "particles.h"
#include <algorithm>
#include "engine/base/log.h"
#include "gradient.h"
#include "xml_definitions.h"

namespace Orvane::inline Engine {

static ParticleKind ReadKind(pugi::xml_node node) {
    ParticleKind kind;
    if (node.attribute("outward").as_bool()) kind.angle = {};
    ReadFields(node, kind);
    if (!(kind.life.x > 0)) throw DefinitionFault(node, "a particle needs a life");
    if (kind.count <= 0 && !(kind.rate > 0)) throw DefinitionFault(node, "neither a count nor a rate");
    if (kind.sizes.empty() || kind.colors.empty()) throw DefinitionFault(node, "no sizes or no colours");
    return kind;
}

EffectShelf ReadEffects(const std::string& folder) {
    EffectShelf effects;
    ReadDefinitions(folder, "Effect", "", [&](const std::string& name, pugi::xml_node node) {
        auto effect = std::make_shared<EffectData>();
        effect->name = name;
        effect->length = node.attribute("length").as_float(1);
        effect->loops = node.attribute("loops").as_bool();
        if (!(effect->length > 0)) throw DefinitionFault(node, "an effect needs a length");
        for (auto kind : node.children("Particles")) effect->kinds.push_back(ReadKind(kind));
        effects[name] = effect;
    });
    return effects;
}

Particles::Particles(std::shared_ptr<const EffectData> data, uint64_t seed) : _random(seed) {
    SetData(std::move(data));
}

void Particles::SetData(std::shared_ptr<const EffectData> data) {
    _data = std::move(data);
    _layers.assign(_data ? _data->kinds.size() : 0, {});
    Play();
}

void Particles::Play() {
    Clear();
    _isPlaying = _data != nullptr;
}

void Particles::Stop() { _isPlaying = false; }

void Particles::Clear() {
    for (auto& layer : _layers) {
        layer.particles.clear();
        layer.due = 1;
    }
    _time = 0;
    _isPlaying = false;
}

size_t Particles::Count() const {
    size_t count = 0;
    for (auto& layer : _layers) count += layer.particles.size();
    return count;
}

void Particles::Advance(float seconds) {
    seconds *= speed;
    if (seconds <= 0) return;
    for (size_t i = 0; i < _layers.size(); ++i) {
        auto& kind = _data->kinds[i];
        float kept = std::exp(-kind.drag * seconds);
        std::erase_if(_layers[i].particles, [&](Particle& particle) {
            particle.age += seconds;
            particle.velocity *= kept;
            particle.velocity.y -= kind.gravity * seconds;
            particle.at += particle.velocity * seconds;
            particle.turn += particle.spin * seconds;
            if (particle.at.y < kind.floor && particle.velocity.y < 0) {
                particle.at.y = kind.floor;
                particle.velocity = particle.velocity * Vec2{kind.bounce, -kind.bounce};
                particle.spin *= kind.bounce;
            }
            return particle.age >= particle.life;
        });
    }
    if (!_isPlaying) return;
    for (float from = _time, left = seconds; _isPlaying && left >= 0;) {
        float to = std::max(from, std::min(from + left, Length()));
        for (size_t i = 0; i < _layers.size(); ++i) Emit(_data->kinds[i], _layers[i], from, to);
        left -= to - from;
        _time = from = to;
        if (to < Length()) break;
        _time = from = 0;
        _isPlaying = _data->loops;
    }
}

// What begins between two moments of a pass.
void Particles::Emit(const ParticleKind& kind, Layer& layer, float from, float to) {
    if (kind.delay >= from && kind.delay < to)
        for (int i = 0; i < kind.count; ++i) Add(kind, layer);
    float end = kind.length > 0 && length <= 0 ? kind.delay + kind.length : Length();
    float streamed = std::min(to, end) - std::max(from, kind.delay);
    if (kind.rate <= 0 || streamed <= 0) return;
    for (layer.due += streamed * kind.rate; layer.due >= 1; --layer.due) Add(kind, layer);
}

void Particles::Add(const ParticleKind& kind, Layer& layer) {
    Vec2 out = kind.edge ? _random.Direction() : _random.InCircle();
    Vec2 from = out * kind.area / 2;
    float angle = Pick(kind.angle) + (kind.outward ? from.Angle() : 0);
    layer.particles.push_back({
        .at = source + kind.at + from,
        .velocity = Vec2{Pick(kind.speed), 0}.Rotated(angle),
        .age = 0,
        .life = lifetime > 0 ? lifetime : Pick(kind.life),
        .size = Pick(kind.size) * size,
        .turn = Pick(kind.turn) + turn,
        .spin = Pick(kind.spin),
        .picture = _random.Range(0, int(kind.picture.size())),
    });
}

// What is wider still is stretched: such a picture would need a page of its own, and the frame would wait for it.
float Particles::Largest(const ParticleKind& kind) const {
    constexpr float widest = 1024;
    float width = std::max(std::abs(kind.size.x), std::abs(kind.size.y)) * size * std::ranges::max(kind.sizes);
    return std::min(width, widest);
}

void Particles::Prepare(Pictures& pictures) const {
    std::vector<PictureWish> wishes;
    if (!_data) return;
    for (auto& kind : _data->kinds)
        for (auto& name : kind.picture) wishes.push_back({name, Largest(kind)});
    pictures.Prepare(wishes);
}

void Particles::Draw(Painter& painter, Pictures& pictures) {
    auto kept = painter.Keep();
    for (size_t i = 0; i < _layers.size(); ++i) {
        auto& kind = _data->kinds[i];
        auto& layer = _layers[i];
        if (layer.pictures.empty())
            for (auto& name : kind.picture) layer.pictures.push_back(&pictures.Find(name));
        float largest = Largest(kind);
        painter.now.light = kind.light;
        for (auto& particle : layer.particles) {
            float share = particle.age / particle.life;
            float width = particle.size * SampleGradient(kind.sizes, share), height = width;
            if (width <= 0) continue;
            float turned = particle.turn + (kind.aligned ? particle.velocity.Angle() : 0);
            painter.now.place = kept.state.place * Affine::Of(particle.at, 0, {1, kind.flat}) * Affine::Of({}, turned);
            auto color = SampleGradient(kind.colors, share);
            if (layer.pictures.empty()) {
                painter.Fill(Rect::Around({}, {width, height}), color);
            } else {
                auto& picture = *layer.pictures[particle.picture];
                height *= picture.Size().y / picture.Size().x;
                painter.Draw(pictures.At(picture, largest), Rect::Around({}, {width, height}), color);
            }
        }
    }
}
}
