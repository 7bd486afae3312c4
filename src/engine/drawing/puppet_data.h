// The skeleton, animations and skins of a puppet, as `assets/puppets/*.xml` describe it.
//
//   <Puppet name="hero-bow" base="hero" kind="bow">            everything of "hero", with these changes
//     <Part name="head" in="torso" at="-2 56" picture="hero/{kind}/head" view="-90 -20 190 220"/>
//     <Pose name="aim" torso="-4" bow="turn 88 x 3"/>          a bare number is a turn
//     <Animation name="Attack" length="0.4" look="angry">
//       <Key at="0.1" pose="aim" ease="OutQuad"/>              a part stays at its last key; before its first one it
//       <Key at="0.2" pose="shot" event="Attack_Hit"/>         leaves from the pose "rest"
//       <Wave every="0.4" cape="turn 6"/>                      a sine that is added to all of this
//     </Animation>
//     <Skin name="red" head="hero/bow/head-red"/>
//   </Puppet>
//
// Lengths are canvas units, the origin lies between the feet, a puppet looks to the right. Parts are drawn in the order
// in which they are written, whatever they hang on.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>
#include "engine/base/fields.h"
#include "engine/base/geometry.h"
#include "engine/time/ease.h"

namespace Orvane::inline Engine {

// How a part stands against the place where it is jointed.
struct PartPose {
    float turn = 0;
    Vec2 shift;
    Vec2 scale{1, 1};
    float alpha = 1;
};

struct PuppetPart {
    std::string name;
    std::string in;  // the part that it hangs on
    Vec2 at;         // its joint there
    std::string picture;
    Rect view;                       // empty: as the picture lies around the origin of its drawing
    bool outlined = false;           // its picture has an "-outline" that lies below all parts
    bool effect = false;             // belongs to the movement, not to the body: no flash, no grey
    bool light = false;              // an effect that is added to what lies below
    std::vector<std::string> looks;  // its picture has a "-angry", "-hurt" … for animations of that look

    FIELDS(name, in, at, picture, view, outlined, effect, light, looks)
    int parent = -1;
    PartPose rest;
};

struct PuppetAnimation {
    struct Key {
        float at;
        PartPose pose;
        Ease ease;
    };
    struct Track {
        int part;
        std::vector<Key> keys;
    };
    struct Wave {
        int part;
        PartPose sway;  // added at the top of the wave
        float every, from;
    };
    struct Event {
        float at;
        std::string name;
    };
    std::string name;
    float length = 1;
    float mix = .08f;  // seconds in which the pose of the animation before it fades out
    std::string look;
    std::vector<Track> tracks;
    std::vector<Wave> waves;
    std::vector<Event> events;
};

struct PuppetData {
    std::string name;
    std::vector<PuppetPart> parts;  // in the order of drawing
    std::vector<int> fromRoot;      // the same parts, each after the one it hangs on
    std::vector<PuppetAnimation> animations;
    std::map<std::string, std::vector<std::pair<int, std::string>>, std::less<>> skins;  // part and picture

    const PuppetAnimation* Find(std::string_view animation) const;
    int PartNamed(std::string_view part) const;  // -1 without one
};

// All puppets of a folder by name. What is wrong in a file is logged with its place and left out.
using PuppetShelf = std::map<std::string, std::shared_ptr<const PuppetData>, std::less<>>;
PuppetShelf ReadPuppets(const std::string& folder);
}
