#include "sound_player.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <utility>

#include "engine/base/log.h"
#include "sound_card.h"

namespace Orvane::inline Engine {

SoundPlayer::SoundPlayer(const std::vector<std::string>& folders, SoundOutput output)
    : _outer(std::exchange(_current, this)) {
    std::set<std::string> names;
    for (const std::string& folder : folders) {
        std::error_code error;
        std::filesystem::recursive_directory_iterator files(folder, error);
        if (error) LogError("{}: no sounds: {}", folder, error.message());
        for (const auto& entry : files) {
            const std::string file = entry.path().string(), kind = entry.path().extension().string();
            const std::string name = entry.path().stem().string();
            if (kind != ".wav" && kind != ".ogg") continue;
            SF_INFO info{};
            SNDFILE* opened = sf_open(file.c_str(), SFM_READ, &info);
            if (!opened || info.frames <= 0) {
                LogError("{}: not a sound: {}", file, opened ? "it is empty" : sf_strerror(nullptr));
            } else if (!names.insert(name).second) {
                LogError("{}: another sound has this name already", file);
            } else {
                Clip& clip = _clips[name.substr(0, name.find('~'))];
                clip.files.push_back(file);
                clip.length = std::max(clip.length, double(info.frames) / info.samplerate);
            }
            sf_close(opened);
        }
    }
    if (output == SoundOutput::Card) _card = std::make_unique<SoundCard>();
}

SoundPlayer::~SoundPlayer() { _current = _outer; }

void SoundPlayer::SetPaused(bool paused) {
    if (_card) _card->SetPaused(paused);
}

float SoundPlayer::Length(const std::string& clip) const {
    const auto found = _clips.find(clip);
    return found == _clips.end() ? 0 : float(found->second.length);
}

const SoundPlayer::Clip* SoundPlayer::Find(const std::string& clip) {
    const auto found = _clips.find(clip);
    if (found != _clips.end()) return &found->second;
    if (!clip.empty() && _missing.insert(clip).second) LogError("no sound named {}", clip);
    return nullptr;
}

// What has been heard since the last change counts at the pitch it had.
void SoundSource::MoveOn() {
    const double heard = (_player._now - _since) * _pitch;
    _loopLeft = std::max(0.0, _loopLeft - heard);
    _onceLeft = std::max(0.0, _onceLeft - heard);
    _since = _player._now;
}

void SoundSource::PlayOnce(const std::string& clip, float volume) {
    const auto* found = _player.Find(clip);
    if (!found) return;
    MoveOn();
    _onceLeft = std::max(_onceLeft, found->length);
    if (_player._card) _player._card->PlayOnce(this, found->files, volume, _volume, _pitch);
}

void SoundSource::SetClip(const std::string& clip) {
    if (clip == _clip) return;
    MoveOn();
    if (_loopLeft > 0 && _player._card) _player._card->StopLoop(this);
    _loopLeft = 0;
    _clip = clip;
}

void SoundSource::Loop(double seconds) {
    const auto* found = _player.Find(_clip);
    if (!found) return;
    MoveOn();
    const double rounds = std::max(1.0, std::ceil(seconds * _pitch / found->length - 1e-6));
    _loopLeft = rounds * found->length;
    if (_player._card) _player._card->Loop(this, found->files.front(), rounds, _volume, _pitch);
}

// Also when nothing plays any more: what is dying away may have to end sooner.
void SoundSource::Stop(double seconds) {
    _loopLeft = _onceLeft = 0;
    if (_player._card) _player._card->Stop(this, seconds);
}

bool SoundSource::IsPlaying() const { return (_player._now - _since) * _pitch < std::max(_loopLeft, _onceLeft); }

void SoundSource::SetVolume(float volume) {
    if (volume == _volume) return;
    _volume = volume;
    if (_player._card) _player._card->Adjust(this, _volume, _pitch);
}

void SoundSource::SetPitch(float pitch) {
    if (pitch == _pitch) return;
    MoveOn();
    _pitch = pitch;
    if (_player._card) _player._card->Adjust(this, _volume, _pitch);
}
}
