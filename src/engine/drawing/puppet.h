// Skeletal animation: a figure that plays the animations of its data, wears skins and tells when a blow lands.
//
//   Puppet puppet(puppets.at("Hero2"));
//   auto heard = puppet.onEvent.Subscribe([&](std::string_view event) { if (event == "Attack_Hit") Shoot(); });
//   puppet.Play("Attack");
//   puppet.Advance(seconds);          // events and ends are told in here
//   puppet.Draw(painter, pictures);   // at the painter's place, feet on its origin
#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>
#include "engine/time/event.h"
#include "painter.h"
#include "pictures.h"
#include "puppet_data.h"

namespace Orvane::inline Engine {

class Puppet {
public:
    explicit Puppet(std::shared_ptr<const PuppetData> data = nullptr) { SetData(std::move(data)); }

    // Another figure under the same name: listeners, colours, speed and worn skins stay, nothing plays.
    void SetData(std::shared_ptr<const PuppetData> data);
    const std::shared_ptr<const PuppetData>& Data() const { return _data; }

    // From the start, also when the same one plays. False when the puppet has no such animation: it goes on as before.
    bool Play(std::string_view animation, bool loop = true);
    bool PlayOnce(std::string_view animation, std::string_view then);  // and then that one, in a loop
    // Once over whatever plays, in its own time: a flinch, a fall from the sky. It tells nothing.
    bool PlayOver(std::string_view animation);
    void Clear();  // stands still in its resting pose
    std::string_view Playing() const { return _animation ? std::string_view(_animation->name) : std::string_view(); }
    float Time() const { return _time; }  // into what plays

    // Tells each event once in every pass, however long the step, and the end of every pass.
    void Advance(float seconds);
    Event<std::string_view> onEvent;
    Event<std::string_view> onEnd;  // with the name of the animation

    // Skins of the data by name, later ones over earlier ones; an unknown name adds nothing. Where none of them has a
    // picture for a part, the part's own is seen.
    void Wear(std::span<const std::string> skins);
    void Wear(const std::string& skin) { Wear({&skin, 1}); }
    const std::vector<std::string>& Skins() const { return _skins; }
    std::string_view PictureOf(std::string_view part) const;

    float speed = 1;
    Color color;             // of the whole figure; its alpha fades it as one
    Color fill{0, 0, 0, 0};  // laid over it by its alpha: the flash of a hit
    bool grey = false;
    bool mirrored = false;  // looks to the left
    float detail = 1;       // for figures that are shown larger than they are

    void Draw(Painter& painter, Pictures& pictures);
    void Prepare(Pictures& pictures) const;  // what it wears is drawn ahead, in all its looks
    // Where a part's joint is now, from the feet: for what leaves a hand or hangs over a head.
    Affine PlaceOf(std::string_view part);

private:
    struct Worn {
        std::string name;
        Picture* picture = nullptr;
        Picture* outline = nullptr;
        const PuppetAnimation* seenIn = nullptr;
        bool hasLook = false;
    };
    struct Over {
        const PuppetAnimation* animation;
        float time;
    };
    void Pose();
    void LayOver(const Over& over);
    void LookUp(size_t part, Pictures& pictures);
    void DrawParts(Painter& painter, Pictures& pictures, Look look, Color tint);

    std::shared_ptr<const PuppetData> _data;
    std::vector<std::string> _skins;
    std::vector<Worn> _worn;             // by part
    std::vector<PartPose> _pose, _left;  // by part; what it left when this animation began
    std::vector<PartPose> _shown;        // the pose with all that plays over it
    std::vector<Over> _overs;
    std::vector<Affine> _places;
    std::vector<float> _alphas;
    const PuppetAnimation* _animation = nullptr;
    std::string _then;
    bool _loops = false, _isOver = false, _isPosed = false;
    float _time = 0, _sinceStart = 0;
    size_t _nextEvent = 0;
    int _plays = 0;
};
}
