#include "orv_sound.h"

#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "engine/base/log.h"
#include "engine/time/game_clock.h"

namespace Orvane {
namespace {
constexpr int Sources = 8;
constexpr float SlowPitch = 0.9f;

// Until the save is there, all is heard as it was made.
PlayerData::Option Volumes() {
    const auto main = MainController::Instance();
    return main && main->Initialized ? PlayerDataController::Instance()->Option() : PlayerData::Option();
}
}

COMPONENT(ORVSound)

void ORVSound::OnCreated() {
    ins = this;
    for (const std::string& clip : _bgmClips) bgmList.emplace_back(SoundPlayer::Get()).SetClip(clip);
    for (int i = 0; i < Sources; ++i) _soundList.emplace_back(SoundPlayer::Get());
    _cloneAudio.emplace(SoundPlayer::Get());
    if (const auto main = MainController::Instance()) Hear(main->OnGameInitialized, [] { RefreshSoundCheck(); });
}

void ORVSound::OnEnabled() {
    if (_hasPlayedBgm) StartBgm();
}

void ORVSound::OnDisabled() {
    _hasPlayedBgm = !bgmList.empty() && bgmList.front().IsPlaying();
    for (SoundSource& track : bgmList) track.Stop();
    for (SoundSource& source : _soundList) source.Stop();
    _cloneAudio->Stop();
}

void ORVSound::OnFrame() {
    const float scale = GameClock::Get().scale.Current();
    const bool isSlow = scale > 0 && scale < 1;
    if (std::exchange(beforeState, isSlow) == isSlow) return;
    _cloneAudio->SetPitch(isSlow ? SlowPitch : 1);
    for (SoundSource& track : bgmList) track.SetPitch(isSlow ? SlowPitch : 1);
}

ORVSound* ORVSound::Awake() { return ins && ins->IsActive() ? ins.Get() : nullptr; }

void ORVSound::PlaySingleSound(const std::string& fileName, float /*volume*/, float loopDuration) {
    ORVSound* sound = Awake();
    if (!sound) return;
    if (!SoundPlayer::Get().Has(fileName)) {
        if (sound->_missing.insert(fileName).second) LogError("{} 没有声音文件", fileName);
        return;
    }

    SoundSource& source = sound->_soundList[size_t(sound->_singleSoundIdx)];
    source.SetClip("");
    source.SetVolume(Volumes().sfx);
    if (loopDuration == 0) {
        source.PlayOnce(fileName);
    } else {
        source.SetClip(fileName);
        source.Loop(loopDuration);
    }
    sound->_singleSoundIdx = (sound->_singleSoundIdx + 1) % (Sources - 1);
}

void ORVSound::PlaySound(const std::string& fileName, float /*volume*/, float loopDuration) {
    ORVSound* sound = Awake();
    if (!sound || Volumes().sfx == 0) return;
    if (!SoundPlayer::Get().Has(fileName)) {
        if (sound->_missing.insert(fileName).second) LogError("failed to play sound {}, no such clip", fileName);
        return;
    }

    sound->_cloneAudio->SetVolume(Volumes().sfx);
    if (loopDuration == 0) return sound->_cloneAudio->PlayOnce(fileName);
    sound->_cloneAudio->SetClip(fileName);
    sound->_cloneAudio->Loop();
}

void ORVSound::PlayBgm(int idx, bool forceVolume, int bgmIdx) {
    ORVSound* sound = Awake();
    if (!sound) return;
    sound->_selectIdx = idx;
    if (bgmIdx != -1) sound->bgmList.at(size_t(idx)).SetClip(sound->_ingameBgmList.at(size_t(bgmIdx)));
    if (!forceVolume) sound->SetBgmVolumes();
    sound->StartBgm();
}

void ORVSound::StopBgm(float dyingSeconds) {
    if (ORVSound* sound = Awake())
        for (SoundSource& track : sound->bgmList) track.Stop(dyingSeconds);
}

void ORVSound::RefreshSoundCheck() {
    if (!ins) return;
    ins->SetBgmVolumes();
    ins->_cloneAudio->SetVolume(Volumes().sfx);
}

void ORVSound::StartBgm() {
    for (SoundSource& track : bgmList)
        if (!track.IsPlaying()) track.Loop();
}

void ORVSound::SetBgmVolumes() {
    for (size_t i = 0; i < bgmList.size(); ++i) bgmList[i].SetVolume(int(i) == _selectIdx ? Volumes().bgm : 0);
}
}
