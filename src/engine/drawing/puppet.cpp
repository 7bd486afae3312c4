#include "puppet.h"
#include <numbers>

namespace Orvane::inline Engine {
namespace {

PartPose Between(const PartPose& a, const PartPose& b, float t) {
    return {Lerp(a.turn, b.turn, t), Lerp(a.shift, b.shift, t), Lerp(a.scale, b.scale, t), Lerp(a.alpha, b.alpha, t)};
}

PartPose At(const PuppetAnimation::Track& track, float time) {
    auto next = std::ranges::upper_bound(track.keys, time, {}, &PuppetAnimation::Key::at);
    if (next == track.keys.begin()) return next->pose;
    if (next == track.keys.end()) return track.keys.back().pose;
    auto& key = next[-1];
    return Between(key.pose, next->pose, Eased(next->ease, (time - key.at) / (next->at - key.at)));
}
}

void Puppet::SetData(std::shared_ptr<const PuppetData> data) {
    _data = std::move(data);
    size_t count = _data ? _data->parts.size() : 0;
    _pose.assign(count, {});
    _left = _pose;
    _places.assign(count, {});
    _alphas.assign(count, 1);
    Clear();
    Wear(std::vector(_skins));
}

bool Puppet::PlayOnce(std::string_view animation, std::string_view then) {
    if (!Play(animation, false)) return false;
    _then = then;
    return true;
}

bool Puppet::Play(std::string_view animation, bool loop) {
    auto next = _data ? _data->Find(animation) : nullptr;
    if (!next) return false;
    _then.clear();
    Pose();
    _left = _pose;
    // Nothing to come from: a figure that appears stands in its new pose at once.
    _sinceStart = _animation ? 0 : next->mix;
    _animation = next;
    _loops = loop;
    _isOver = _isPosed = false;
    _time = 0;
    _nextEvent = 0;
    ++_plays;
    return true;
}

bool Puppet::PlayOver(std::string_view animation) {
    auto over = _data ? _data->Find(animation) : nullptr;
    if (!over) return false;
    std::erase_if(_overs, [&](const Over& other) { return other.animation == over; });
    _overs.push_back({over, 0});
    _isPosed = false;
    return true;
}

void Puppet::Clear() {
    _animation = nullptr;
    _isPosed = false;
    ++_plays;
    _overs.clear();
}

void Puppet::Advance(float seconds) {
    if (!_overs.empty()) {
        for (auto& over : _overs) over.time += seconds;
        std::erase_if(_overs, [](const Over& over) { return over.time >= over.animation->length; });
        _isPosed = false;
    }
    if (!_animation || _isOver) return;
    _isPosed = false;
    _time += seconds * speed;
    _sinceStart += seconds * speed;
    auto kept = _data;  // a listener may exchange it
    for (int play = _plays;;) {
        auto& events = _animation->events;
        while (_nextEvent < events.size() && events[_nextEvent].at <= _time) {
            auto& event = events[_nextEvent++];
            onEvent.Raise(event.name);
            if (play != _plays) return;
        }
        if (_time < _animation->length) return;
        _isOver = !_loops;
        _time = _loops ? _time - _animation->length : _animation->length;
        if (_loops) _nextEvent = 0;
        onEnd.Raise(_animation->name);
        if (play == _plays && !_then.empty()) Play(std::string(_then), true);
        if (play != _plays || _isOver) return;
    }
}

void Puppet::Wear(std::span<const std::string> skins) {
    _skins.assign(skins.begin(), skins.end());
    _worn.clear();
    if (!_data) return;
    for (auto& part : _data->parts) _worn.push_back({part.picture});
    for (auto& name : _skins)
        if (auto skin = _data->skins.find(name); skin != _data->skins.end())
            for (auto& [part, picture] : skin->second) _worn[part] = {picture};
}

std::string_view Puppet::PictureOf(std::string_view part) const {
    int at = _data ? _data->PartNamed(part) : -1;
    return at < 0 ? std::string_view() : std::string_view(_worn[at].name);
}

void Puppet::Pose() {
    if (_isPosed || !_data) return;
    _isPosed = true;
    auto& parts = _data->parts;
    for (size_t i = 0; i < parts.size(); ++i) _pose[i] = parts[i].rest;
    if (_animation) {
        for (auto& track : _animation->tracks) _pose[track.part] = At(track, _time);
        for (auto& wave : _animation->waves) {
            float height = std::sin((_time / wave.every + wave.from) * 2 * std::numbers::pi_v<float>);
            auto& pose = _pose[wave.part];
            pose.turn += wave.sway.turn * height;
            pose.shift += wave.sway.shift * height;
            pose.scale += wave.sway.scale * height;
            pose.alpha += wave.sway.alpha * height;
        }
        if (_sinceStart < _animation->mix)
            for (size_t i = 0; i < parts.size(); ++i)
                _pose[i] = Between(_left[i], _pose[i], _sinceStart / _animation->mix);
    }
    _shown = _pose;
    for (auto& over : _overs) LayOver(over);
    for (int i : _data->fromRoot) {
        auto& pose = _shown[i];
        _alphas[i] = std::clamp(pose.alpha, 0.f, 1.f) * (parts[i].parent < 0 ? 1 : _alphas[parts[i].parent]);
        auto place = Affine::Of(parts[i].at + pose.shift, pose.turn, pose.scale);
        _places[i] = parts[i].parent < 0 ? place : _places[parts[i].parent] * place;
    }
}

// What the animation changes against the resting pose is added to the present one.
void Puppet::LayOver(const Over& over) {
    for (auto& track : over.animation->tracks) {
        auto& rest = _data->parts[track.part].rest;
        auto& pose = _shown[track.part];
        auto added = At(track, over.time);
        pose.turn += added.turn - rest.turn;
        pose.shift += added.shift - rest.shift;
        pose.scale += added.scale - rest.scale;
        pose.alpha += added.alpha - rest.alpha;
    }
}

void Puppet::Draw(Painter& painter, Pictures& pictures) {
    if (!_data || color.a <= 0) return;
    Pose();
    auto kept = painter.Keep();
    if (mirrored) painter.now.place = painter.now.place * Affine::Of({}, 0, {-1, 1});
    // Faded one by one, each part would show through the next. A monster's few may, as many of them fade at a time.
    bool asOne = color.a < 1 && std::ranges::any_of(_data->parts, &PuppetPart::outlined);
    if (asOne) painter.BeginGroup();
    Color tint = color.WithAlpha(asOne ? 1 : color.a);
    DrawParts(painter, pictures, grey ? Look::Grey : Look::Plain, tint);
    if (asOne) painter.EndGroup(color.a);
}

void Puppet::DrawParts(Painter& painter, Pictures& pictures, Look look, Color tint) {
    auto kept = painter.Keep();
    auto figure = painter.now.place;
    auto draw = [&](size_t at, Picture* picture, Look as, Color color) {
        auto& part = _data->parts[at];
        float alpha = _alphas[at] * color.a;
        if (!picture || alpha <= 0 || ((part.effect || part.light) && as != Look::Plain)) return;
        painter.now.place = figure * _places[at];
        painter.now.light = part.light;
        Rect view = part.view.w > 0 ? part.view : picture->Area();
        painter.Draw(pictures.At(*picture, view.w * detail, as), view, color.WithAlpha(alpha));
    };
    for (size_t i = 0; i < _worn.size(); ++i) {
        LookUp(i, pictures);
        draw(i, _worn[i].outline, look, tint);
    }
    // The flash lies on each part by itself, or it would add up where they overlap. The outline keeps its ink.
    Color flash = fill.WithAlpha(fill.a * tint.a);
    for (size_t i = 0; i < _worn.size(); ++i) {
        draw(i, _worn[i].picture, look, tint);
        draw(i, _worn[i].picture, Look::White, flash);
    }
}

void Puppet::Prepare(Pictures& pictures) const {
    std::vector<PictureWish> wishes;
    for (size_t i = 0; i < _worn.size(); ++i) {
        auto& part = _data->parts[i];
        auto wish = [&](const std::string& name, Look look = Look::Plain) {
            wishes.push_back({name, (part.view.w > 0 ? part.view.w : pictures.Find(name).Size().x) * detail, look});
        };
        if (_worn[i].name.empty()) continue;
        wish(_worn[i].name);
        if (part.outlined) wish(_worn[i].name + "-outline");
        if (!part.effect && !part.light) wish(_worn[i].name, Look::White);
        for (auto& look : part.looks) wish(_worn[i].name + "-" + look);
    }
    pictures.Prepare(wishes);
}

// Pictures are looked up when a skin or a look is first seen, and never again.
void Puppet::LookUp(size_t part, Pictures& pictures) {
    auto& worn = _worn[part];
    auto& known = _data->parts[part];
    if (worn.name.empty() || (worn.picture && worn.seenIn == _animation)) return;
    if (!worn.picture && known.outlined) worn.outline = &pictures.Find(worn.name + "-outline");
    worn.seenIn = _animation;
    bool has = _animation && std::ranges::find(known.looks, _animation->look) != known.looks.end();
    if (worn.picture && !has && !worn.hasLook) return;
    worn.picture = &pictures.Find(has ? worn.name + "-" + _animation->look : worn.name);
    worn.hasLook = has;
}

Affine Puppet::PlaceOf(std::string_view part) {
    Pose();
    int at = _data ? _data->PartNamed(part) : -1;
    return Affine::Of({}, 0, {mirrored ? -1.f : 1.f, 1}) * (at < 0 ? Affine{} : _places[at]);
}
}
