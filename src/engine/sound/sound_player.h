// Sound playback. A SoundPlayer knows every clip of its folders by name, a SoundSource plays them.
//
//   SoundSource music(player);
//   music.SetClip("meadow");
//   music.Loop();
//   effects.PlayOnce("coin", 0.8f);
//
// Lengths, ends and "is playing" come from the engine's clock, so a game runs the same with a sound card, without one
// and on a clock stepped by hand. The card follows on a thread of its own, which also reads the files: no call waits.
#pragma once
#include <limits>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace Orvane::inline Engine {

class SoundCard;
class SoundSource;

enum class SoundOutput { Card, None };

class SoundPlayer {
public:
    // A clip is a .wav or .ogg file in or below one of the folders and bears its name. "coin~1" and "coin~2" are takes
    // of the clip "coin", which sounds like another of them each time. One that cannot be read is logged and left out.
    SoundPlayer(const std::vector<std::string>& folders, SoundOutput output);
    ~SoundPlayer();
    SoundPlayer(const SoundPlayer&) = delete;
    static SoundPlayer& Get() { return *_current; }

    // Once a frame, with the real time it took: neither the battle's speed nor a pause of the battle stops a sound.
    void Advance(double seconds) { _now += seconds; }
    // For the time in which no frames run, such as a minimised window.
    void SetPaused(bool paused);

    bool Has(const std::string& clip) const { return _clips.contains(clip); }
    float Length(const std::string& clip) const;  // seconds, 0 for one that does not exist

private:
    friend SoundSource;
    struct Clip {
        std::vector<std::string> files;
        double length = 0;  // of the longest
    };
    const Clip* Find(const std::string& clip);  // logs the first time that a name is missing

    std::map<std::string, Clip> _clips;
    std::set<std::string> _missing;
    double _now = 0;
    std::unique_ptr<SoundCard> _card;
    SoundPlayer* _outer;
    static inline SoundPlayer* _current = nullptr;
};

// One place that sounds come from, with a volume and a pitch for all that it plays: a clip of its own, which can loop,
// and any number of one-shots beside it. It falls silent when it ends, and must end before its player.
class SoundSource {
public:
    static constexpr double Endless = std::numeric_limits<double>::infinity();

    explicit SoundSource(SoundPlayer& player) : _player(player) {}
    ~SoundSource() { Stop(); }
    SoundSource(const SoundSource&) = delete;

    void PlayOnce(const std::string& clip, float volume = 1);

    const std::string& Clip() const { return _clip; }
    void SetClip(const std::string& clip);  // another one ends what the old one played
    // From the start of the clip; a piece of music that was heard within the last minute goes on from there. After so
    // many seconds it still plays its round to the end.
    void Loop(double seconds = Endless);
    void Stop(double seconds = 0);  // dies away in so many, but counts as silent at once
    bool IsPlaying() const;

    float Volume() const { return _volume; }
    void SetVolume(float volume);
    float Pitch() const { return _pitch; }
    void SetPitch(float pitch);

private:
    void MoveOn();

    SoundPlayer& _player;
    std::string _clip;
    float _volume = 1, _pitch = 1;
    // Seconds of sound still to be heard at the moment `_since`; a higher pitch uses them up faster.
    double _loopLeft = 0, _onceLeft = 0, _since = 0;
};
}
