#include "sound_card.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <alsa/asoundlib.h>
#include <sndfile.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <list>
#include <map>
#include <random>

#include "engine/base/log.h"
#include "next_take.h"
#include "repeat_damper.h"

namespace Orvane::inline Engine {
namespace {
using Clock = std::chrono::steady_clock;
using Duration = std::chrono::duration<double>;

constexpr int MostVoices = 64;
constexpr float MasterVolume = 0.75f;               // leaves room for the peaks of the heaviest fight
constexpr double LoopFade = 0.35, OnceFade = 0.06;  // seconds from full volume to silence
constexpr double PieceSwell = 1.5;                  // seconds in which music comes in
constexpr double FadeStep = 0.015, FeedStep = 0.1;  // seconds between two looks at the voices
constexpr int Parts = 4, PartsPerSecond = 4;        // a loop is read a second ahead
constexpr int ShortestPiece = 10;                   // seconds: a loop of this length is music
constexpr Duration PieceMemory{60};                 // for so long a piece goes on where it was last heard
constexpr Duration CardSearch{1};                   // between two tries to find another card

void Ignore(const char* /*file*/, int /*line*/, const char* /*function*/, int /*error*/, const char* /*text*/, ...) {}

// On a machine without a card they would tell the player in ten lines what the game says in one.
void HushLibraries() {
    snd_lib_error_set_handler(Ignore);
    setenv("ALSOFT_LOGLEVEL", "0", /*replace=*/0);
}

struct SoundFile {
    std::string path;
    SF_INFO info{};
    SNDFILE* file = nullptr;

    explicit SoundFile(const std::string& path) : path(path), file(sf_open(path.c_str(), SFM_READ, &info)) {
        if (!file || info.channels > 2) LogError("{}: cannot be played: {}", path, sf_strerror(file));
    }

    ~SoundFile() { sf_close(file); }

    SoundFile(const SoundFile&) = delete;

    bool IsGood() const { return file && info.channels <= 2; }

    bool IsPiece() const { return info.frames >= ShortestPiece * info.samplerate; }

    // Where the card is: a loop is read ahead of it.
    sf_count_t HeardFrame() const {
        const sf_count_t readAhead = Parts * info.samplerate / PartsPerSecond;
        return std::max<sf_count_t>(0, sf_seek(file, 0, SEEK_CUR) - readAhead);
    }

    ALenum Format() const { return info.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16; }
};

struct Take {
    ALuint buffer = 0;
    double variation = 0;  // how far its pitch may stray, so that a hundred coins are not one coin a hundred times
};

// A short clip, kept from its first use on.
struct Clip {
    std::vector<Take> takes;
    NextTake next;
    RepeatDamper repeats;
};

// Where a piece of music was last heard, and when.
struct Bookmark {
    sf_count_t frame = 0;
    Clock::time_point made;
};

struct Voice {
    SoundCard::Source source;
    ALuint al = 0;
    float volume = 1, pitch = 1;      // its own, beside those of its source
    double gain = 0, wanted = 0;      // as its source is, and where that is gliding to
    double swell = 1, swelling = 0;   // from 0 to 1 as it comes in, back as it dies away; and its change in a second
    std::unique_ptr<SoundFile> loop;  // none for a one-shot
    double framesLeft = 0;            // of all its rounds
    std::vector<ALuint> parts;

    double Volume() const { return gain * swell; }

    bool IsEnding() const { return swelling < 0; }

    // True: it became louder or softer.
    bool Glide(double seconds) {
        const double gainBefore = gain, swellBefore = swell, step = seconds / (loop ? LoopFade : OnceFade);
        gain += std::clamp(wanted - gain, -step, step);
        swell = std::clamp(swell + seconds * swelling, 0.0, 1.0);
        if (gain == gainBefore && swell == swellBefore) return false;
        alSourcef(al, AL_GAIN, float(Volume()));
        return true;
    }
};
}

class SoundCard::Mixer {
public:
    Mixer() { Open(); }

    ~Mixer() { Close(); }

    bool IsOpen() const { return _context; }

    void PlayOnce(Source source, const Takes& files, float volume, float sourceVolume, float pitch) {
        auto [found, isNew] = _clips.try_emplace(files.front());
        Clip& clip = found->second;
        if (isNew)
            for (const std::string& file : files) Load(file, clip);
        const std::optional<float> damped = clip.repeats.Start(Duration(Clock::now().time_since_epoch()).count());
        if (clip.takes.empty() || !damped) return;

        Voice* voice = Add(source, volume * *damped, sourceVolume);
        if (!voice) return;
        const Take& take = clip.takes[clip.next.Draw(clip.takes.size(), _random)];
        voice->pitch = float(1 + take.variation * std::uniform_real_distribution(-1.0, 1.0)(_random));
        alSourcef(voice->al, AL_PITCH, voice->pitch * pitch);
        alSourcei(voice->al, AL_BUFFER, ALint(take.buffer));
        alSourcePlay(voice->al);
    }

    void Loop(Source source, const std::string& file, double rounds, float volume, float pitch) {
        if (Revive(source, file, rounds)) return Adjust(source, volume, pitch);
        StopAll(source, true, 0);
        auto opened = std::make_unique<SoundFile>(file);
        if (!opened->IsGood()) return;
        Voice* voice = Add(source, 1, volume);
        if (!voice) return;
        voice->framesLeft = rounds * double(opened->info.frames);
        voice->loop = std::move(opened);
        if (voice->loop->IsPiece()) BeginPiece(*voice);
        alSourcef(voice->al, AL_PITCH, pitch);
        StartLoop(*voice);
    }

    void StopAll(Source source, bool onlyLoop, double seconds) {
        for (Voice& voice : _voices)
            if (voice.source == source && (voice.loop || !onlyLoop))
                voice.swelling = std::min(voice.swelling, -1 / std::max(seconds, voice.loop ? LoopFade : OnceFade));
    }

    void Adjust(Source source, float volume, float pitch) {
        for (Voice& voice : _voices) {
            if (voice.source != source) continue;
            voice.wanted = voice.volume * volume;
            if (!voice.IsEnding()) alSourcef(voice.al, AL_PITCH, voice.pitch * pitch);
        }
    }

    void SetPaused(bool paused) {
        const auto call =
            LPALCDEVICEPAUSESOFT(alcGetProcAddress(_device, paused ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT"));
        if (call) call(_device);
        _paused = paused;
    }

    // Moves the volumes and feeds the loops. Returns after how many seconds it wants to be called again.
    double Step() {
        const auto now = Clock::now();
        const double passed = std::min(Duration(now - _stepped).count(), FadeStep * 2);
        _stepped = now;
        if (_paused) return 3600;
        if (!IsConnected() && !FindCard(now)) return CardSearch.count();
        double next = _voices.empty() ? 3600 : FeedStep;
        for (auto at = _voices.begin(); at != _voices.end();) {
            Voice& voice = *at;
            if (voice.Glide(passed)) next = FadeStep;
            if (voice.loop) {
                Refill(voice);
                SetBookmark(voice, now);
            }
            ALint state = 0;
            alGetSourcei(voice.al, AL_SOURCE_STATE, &state);
            const auto voiceAt = at++;
            const bool isOver = state == AL_STOPPED && (!voice.loop || voice.framesLeft <= 0);
            if (isOver || (voice.IsEnding() && voice.Volume() == 0)) Remove(voiceAt);
        }
        return next;
    }

private:
    void Open() {
        if (!(_device = alcOpenDevice(nullptr))) return;

        // Not every device limits by itself, and many loud sounds at one moment would clip.
        const ALCint limited[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
        _context = alcCreateContext(_device, limited);
        alcMakeContextCurrent(_context);
        if (_context) alListenerf(AL_GAIN, MasterVolume);
    }

    void Close() {
        for (Voice& voice : _voices) Silence(voice);
        for (auto& [file, clip] : _clips)
            for (const Take& take : clip.takes) alDeleteBuffers(1, &take.buffer);
        _clips.clear();
        alcMakeContextCurrent(nullptr);
        if (_context) alcDestroyContext(std::exchange(_context, nullptr));
        if (_device) alcCloseDevice(std::exchange(_device, nullptr));
    }

    bool IsConnected() const {
        ALCint connected = _context != nullptr;
        if (connected) alcGetIntegerv(_device, ALC_CONNECTED, 1, &connected);
        return connected;
    }

    // The headphones were pulled out, or the system's sound began anew: the loops go on at the card that is there now.
    // While there is none, OpenAL ignores all calls.
    bool FindCard(Clock::time_point now) {
        if (now - _searched < CardSearch) return false;

        _searched = now;
        Close();
        std::erase_if(_voices, [](const Voice& voice) { return !voice.loop; });
        Open();
        if (!_context) return false;

        for (Voice& voice : _voices) {
            sf_seek(voice.loop->file, voice.loop->HeardFrame(), SEEK_SET);
            GiveSource(voice);
            StartLoop(voice);
        }
        return true;
    }

    static void GiveSource(Voice& voice) {
        alGenSources(1, &voice.al);
        alSourcef(voice.al, AL_GAIN, float(voice.Volume()));
        alSourcei(voice.al, AL_SOURCE_RELATIVE, AL_TRUE);
    }

    void StartLoop(Voice& voice) {
        voice.parts.resize(Parts);
        alGenBuffers(Parts, voice.parts.data());
        for (ALuint part : voice.parts) Feed(voice, part);
        alSourcePlay(voice.al);
    }

    // Music that is still dying away comes back instead of beginning beside itself.
    bool Revive(Source source, const std::string& file, double rounds) {
        for (Voice& voice : _voices) {
            if (voice.source != source || !voice.IsEnding() || !voice.loop) continue;
            if (voice.loop->path != file || !voice.loop->IsPiece() || voice.Volume() == 0) continue;

            voice.swelling = 1 / PieceSwell;
            voice.framesLeft = rounds * double(voice.loop->info.frames);
            return true;
        }
        return false;
    }

    void Load(const std::string& path, Clip& clip) {
        SoundFile file(path);
        if (!file.IsGood()) return;
        std::vector<short> samples(size_t(file.info.frames) * size_t(file.info.channels));
        const auto read = sf_readf_short(file.file, samples.data(), file.info.frames);
        Take& take = clip.takes.emplace_back();
        if (const char* variation = sf_get_string(file.file, SF_STR_COMMENT)) take.variation = std::atof(variation);
        alGenBuffers(1, &take.buffer);
        alBufferData(take.buffer, file.Format(), samples.data(), ALsizei(read * file.info.channels * 2),
                     file.info.samplerate);
    }

    Voice* Add(Source source, float volume, float sourceVolume) {
        if (_voices.size() >= MostVoices) return nullptr;
        Voice& voice = _voices.emplace_back(source);
        voice.volume = volume;
        voice.gain = voice.wanted = volume * sourceVolume;
        GiveSource(voice);
        return &voice;
    }

    static void Silence(Voice& voice) {
        alSourceStop(voice.al);
        alDeleteSources(1, &voice.al);
        alDeleteBuffers(ALsizei(voice.parts.size()), voice.parts.data());
    }

    void Remove(std::list<Voice>::iterator voice) {
        Silence(*voice);
        _voices.erase(voice);
    }

    void SetBookmark(const Voice& voice, Clock::time_point now) {
        const SoundFile& file = *voice.loop;
        if (voice.wanted != 0 && file.IsPiece()) _bookmarks[file.path] = {file.HeardFrame(), now};
    }

    // Softly, and where it was: music that is stopped every few seconds would otherwise never get past its first bars.
    void BeginPiece(Voice& voice) {
        voice.swell = 0;
        voice.swelling = 1 / PieceSwell;
        alSourcef(voice.al, AL_GAIN, 0);

        const auto found = _bookmarks.find(voice.loop->path);
        if (found != _bookmarks.end() && Clock::now() - found->second.made <= PieceMemory)
            sf_seek(voice.loop->file, found->second.frame, SEEK_SET);
    }

    void Refill(Voice& voice) {
        ALint used = 0, state = 0;
        alGetSourcei(voice.al, AL_BUFFERS_PROCESSED, &used);
        bool fed = false;
        for (; used > 0; --used) {
            ALuint part = 0;
            alSourceUnqueueBuffers(voice.al, 1, &part);
            fed |= Feed(voice, part);
        }
        // A machine that was busy for more than a second ran it dry.
        alGetSourcei(voice.al, AL_SOURCE_STATE, &state);
        if (fed && state == AL_STOPPED) alSourcePlay(voice.al);
    }

    // Reads on over the end of a round, so that the seam is not heard.
    bool Feed(Voice& voice, ALuint part) {
        const SoundFile& file = *voice.loop;
        const int channels = file.info.channels;
        const auto wanted = sf_count_t(std::min(voice.framesLeft, double(file.info.samplerate / PartsPerSecond)));
        _samples.resize(size_t(wanted * channels));
        sf_count_t have = 0;
        while (have < wanted) {
            const auto read = sf_readf_short(file.file, _samples.data() + have * channels, wanted - have);
            if (read <= 0 && sf_seek(file.file, 0, SEEK_SET) != 0) break;
            have += read;
        }
        voice.framesLeft -= double(wanted);
        if (have == 0) return false;
        alBufferData(part, file.Format(), _samples.data(), ALsizei(have * channels * 2), file.info.samplerate);
        alSourceQueueBuffers(voice.al, 1, &part);
        return true;
    }

    ALCdevice* _device = nullptr;
    ALCcontext* _context = nullptr;
    bool _paused = false;
    std::map<std::string, Clip> _clips;
    std::map<std::string, Bookmark> _bookmarks;
    std::list<Voice> _voices;
    std::vector<short> _samples;
    Clock::time_point _stepped, _searched;
    std::minstd_rand _random;  // heard only: no rule of a game depends on it
};

SoundCard::SoundCard() {
    HushLibraries();
    _thread = std::thread([this] { Run(); });
}

SoundCard::~SoundCard() {
    {
        std::lock_guard lock(_lock);
        _ending = true;
    }
    _called.notify_one();
    _thread.join();
}

void SoundCard::Run() {
    Mixer mixer;
    std::unique_lock lock(_lock);
    if (!mixer.IsOpen()) {
        LogWarning("No sound card: the game goes on in silence");
        _deaf = true;
        _orders.clear();
        return;
    }
    std::vector<Order> orders;
    double next = 0;
    while (!_ending) {
        _called.wait_for(lock, Duration(next), [this] { return _ending || !_orders.empty(); });
        orders.swap(_orders);
        lock.unlock();
        for (const Order& order : orders) order(mixer);
        orders.clear();
        next = mixer.Step();
        lock.lock();
    }
}

void SoundCard::Post(Order order) {
    {
        std::lock_guard lock(_lock);
        if (_deaf) return;
        _orders.push_back(std::move(order));
    }
    _called.notify_one();
}

void SoundCard::PlayOnce(Source source, Takes files, float volume, float sourceVolume, float pitch) {
    Post([=](Mixer& mixer) { mixer.PlayOnce(source, files, volume, sourceVolume, pitch); });
}

void SoundCard::Loop(Source source, std::string file, double rounds, float volume, float pitch) {
    Post([=](Mixer& mixer) { mixer.Loop(source, file, rounds, volume, pitch); });
}

void SoundCard::StopLoop(Source source) {
    Post([=](Mixer& mixer) { mixer.StopAll(source, true, 0); });
}

void SoundCard::Stop(Source source, double seconds) {
    Post([=](Mixer& mixer) { mixer.StopAll(source, false, seconds); });
}

void SoundCard::Adjust(Source source, float volume, float pitch) {
    Post([=](Mixer& mixer) { mixer.Adjust(source, volume, pitch); });
}

void SoundCard::SetPaused(bool paused) {
    Post([=](Mixer& mixer) { mixer.SetPaused(paused); });
}
}
