#include "puppet_data.h"
#include <algorithm>
#include "engine/base/enum_names.h"
#include "engine/base/log.h"
#include "xml_definitions.h"

namespace Orvane::inline Engine {

// "x y width height", y upwards.
static void ParseField(const std::string& text, Rect& value) {
    std::vector<float> numbers;
    ParseField(text, numbers);
    if (numbers.size() != 4) throw std::runtime_error("'" + text + "' is not four numbers");
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
}

namespace {

// "12" or "turn 12 x 4 y 8 scale 1.1 0.9 alpha 0": what is not named stays as it is in `pose`.
PartPose ReadPose(pugi::xml_node node, const std::string& text, float reach, PartPose pose) {
    std::vector<std::string> words;
    ParseField(text, words);
    std::string what = "turn";
    int place = 0;
    for (auto& word : words) {
        if (std::isalpha(static_cast<unsigned char>(word[0]))) {
            what = word;
            place = 0;
            continue;
        }
        float number = 0;
        ParseField(word, number);
        if (what == "turn" && !place)
            pose.turn = number;
        else if (what == "x" && !place)
            pose.shift.x = number * reach;
        else if (what == "y" && !place)
            pose.shift.y = number * reach;
        else if (what == "alpha" && !place)
            pose.alpha = number;
        else if (what == "scale" && !place)
            pose.scale = {number, number};
        else if (what == "scale" && place == 1)
            pose.scale.y = number;
        else
            throw DefinitionFault(node, fmt::format("\"{}\" is no pose", text));
        ++place;
    }
    return pose;
}

class Reader {
public:
    explicit Reader(pugi::xml_node puppet) : _puppet(puppet), _reach(puppet.attribute("reach").as_float(1)) {}

    PuppetData Read() {
        _data.name = _puppet.attribute("name").value();
        ReadParts();
        if (auto pose = PoseNamed("rest"))
            EachPart(pose, [&](int part, const char* text) { Rest(part) = ReadPose(pose, text, _reach, Rest(part)); });
        for (auto animation : _puppet.children("Animation")) _data.animations.push_back(ReadAnimation(animation));
        for (auto skin : _puppet.children("Skin")) {
            auto& pictures = _data.skins[skin.attribute("name").value()];
            EachPart(skin, [&](int part, const char* picture) { pictures.emplace_back(part, picture); });
        }
        return std::move(_data);
    }

private:
    PartPose& Rest(int part) { return _data.parts[part].rest; }

    pugi::xml_node PoseNamed(const char* name) { return _puppet.find_child_by_attribute("Pose", "name", name); }

    // The attributes that are named after parts.
    template <class Visit> void EachPart(pugi::xml_node node, Visit visit) {
        static constexpr std::string_view own[]{"name", "at", "pose", "ease", "event", "every", "from"};
        EachAttribute(node, [&](std::string_view name, const char* text) {
            if (std::ranges::find(own, name) != std::end(own)) return;
            int part = _data.PartNamed(name);
            if (part < 0) throw DefinitionFault(node, fmt::format("no part named {}", name));
            visit(part, text);
        });
    }

    void ReadParts() {
        for (auto node : _puppet.children("Part")) ReadFields(node, _data.parts.emplace_back());
        size_t at = 0;
        for (auto node : _puppet.children("Part")) {
            auto& part = _data.parts[at++];
            if (!part.in.empty() && (part.parent = _data.PartNamed(part.in)) < 0)
                throw DefinitionFault(node, fmt::format("no part named {}", part.in));
        }
        std::vector<bool> placed(at);
        for (size_t before = 1, count = 0; count != before;) {
            before = count;
            for (size_t i = 0; i < at; ++i)
                if (int in = _data.parts[i].parent; !placed[i] && (in < 0 || placed[in])) {
                    placed[i] = true;
                    _data.fromRoot.push_back(int(i));
                    ++count;
                }
        }
        if (_data.fromRoot.size() != at) throw DefinitionFault(_puppet, "parts hang on each other in a ring");
    }

    PuppetAnimation ReadAnimation(pugi::xml_node node) {
        PuppetAnimation animation;
        animation.name = node.attribute("name").value();
        animation.mix = node.attribute("mix").as_float(animation.mix);
        animation.look = node.attribute("look").value();
        if (auto like = node.attribute("like")) {
            auto other = _puppet.find_child_by_attribute("Animation", "name", like.value());
            if (!other || other.attribute("like"))
                throw DefinitionFault(node, fmt::format("{} has no movement of its own", like.value()));
            node = other;
        }
        float last = 0;
        for (auto key : node.children("Key")) {
            float at = key.attribute("at").as_float();
            if (at < last) throw DefinitionFault(key, "keys are written in their order");
            ReadKey(key, last = at, animation);
        }
        for (auto wave : node.children("Wave"))
            EachPart(wave, [&](int part, const char* text) {
                float every = wave.attribute("every").as_float();
                if (!(every > 0)) throw DefinitionFault(wave, "a wave comes every so many seconds");
                auto sway = ReadPose(wave, text, _reach, {0, {}, {0, 0}, 0});
                animation.waves.push_back({part, sway, every, wave.attribute("from").as_float()});
            });
        animation.length = node.attribute("length").as_float(last);
        if (!(animation.length >= .01f) || last > animation.length)
            throw DefinitionFault(node, "its length ends before its keys");
        return animation;
    }

    void ReadKey(pugi::xml_node node, float at, PuppetAnimation& animation) {
        auto ease = ValueOf<Ease>(node.attribute("ease").as_string("InOutSine"));
        if (!ease) throw DefinitionFault(node, fmt::format("no ease named {}", node.attribute("ease").value()));
        if (std::string event = node.attribute("event").value(); !event.empty())
            animation.events.push_back({at, event});
        std::map<int, PartPose> poses;
        auto read = [&](pugi::xml_node from) {
            EachPart(from, [&](int part, const char* text) {
                poses[part] = ReadPose(from, text, _reach, poses.contains(part) ? poses[part] : Rest(part));
            });
        };
        if (auto name = node.attribute("pose")) {
            auto pose = PoseNamed(name.value());
            if (!pose) throw DefinitionFault(node, fmt::format("no pose named {}", name.value()));
            read(pose);
        }
        read(node);
        for (auto& [part, pose] : poses) {
            auto track = std::ranges::find(animation.tracks, part, &PuppetAnimation::Track::part);
            if (track == animation.tracks.end()) {
                track = animation.tracks.insert(track, {part, {}});
                if (at > 0) track->keys.push_back({0, Rest(part), *ease});
            }
            track->keys.push_back({at, pose, *ease});
        }
    }

    pugi::xml_node _puppet;
    float _reach;
    PuppetData _data;
};
}

const PuppetAnimation* PuppetData::Find(std::string_view animation) const {
    auto found = std::ranges::find(animations, animation, &PuppetAnimation::name);
    return found == animations.end() ? nullptr : &*found;
}

int PuppetData::PartNamed(std::string_view part) const {
    auto found = std::ranges::find(parts, part, &PuppetPart::name);
    return found == parts.end() ? -1 : int(found - parts.begin());
}

PuppetShelf ReadPuppets(const std::string& folder) {
    PuppetShelf puppets;
    ReadDefinitions(folder, "Puppet", "Animation", [&](const std::string& name, pugi::xml_node node) {
        puppets[name] = std::make_shared<PuppetData>(Reader(node).Read());
    });
    return puppets;
}
}
