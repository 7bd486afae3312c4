// Sound and music: effects by name, and six pieces of music that all run while one is audible.
//
//   ORVSound::PlaySound(UiSound::Close);
//   ORVSound::PlaySingleSound("yinxiao_wupin_chanluan");
//
// The calls may come from anywhere. Where a scene has no sound player, and on the idle screen, which switches it off,
// nothing is played.
#pragma once
#include <deque>
#include <optional>
#include <set>

#include "engine/scene/prefab.h"
#include "engine/sound/sound_player.h"

namespace Orvane {

// The effects that mean the same on every screen.
namespace UiSound {
inline constexpr const char* Press = "yinxiao_dianji";
inline constexpr const char* Open = "yinxiao_duihua";
inline constexpr const char* Close = "yinxiao_guan";
inline constexpr const char* LevelUp = "yinxiao_ETC_shengji";
inline constexpr const char* Trade = "yinxiao_wupin_mai";  // bought or sold
inline constexpr const char* Triumph = "yinxiao_shengli";
inline constexpr const char* CoinsCounted = "yinxiao_ETC_yingbi_huanxing";  // a loop
}

class ORVSound : public Component {
public:
    static inline Ref<ORVSound> ins;

    // On a few sources in turn. With a loop duration it goes on for so many seconds of real time. Like PlaySound it is
    // as loud as the player wants effects to be, whatever volume the caller names.
    static void PlaySingleSound(const std::string& fileName, float volume = 1, float loopDuration = 0);
    // On the one source that slow motion lowers. A loop has no end here.
    static void PlaySound(const std::string& fileName, float volume = 1, float loopDuration = 0);

    // Makes a track audible; bgmIdx puts another piece of the stages on it. With forceVolume all volumes stay as they
    // are: the opening story fades them itself.
    static void PlayBgm(int idx, bool forceVolume = false, int bgmIdx = -1);
    static void StopBgm(float dyingSeconds = 1);
    static void RefreshSoundCheck();  // the player has changed a volume

    // Ordinary stages, boss, gold and stone dungeon, opening story, equipment and relic dungeon, master dungeon.
    std::deque<SoundSource> bgmList;

    FIELDS(_bgmClips, _ingameBgmList)

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    static ORVSound* Awake();  // none while nothing may be heard
    void StartBgm();
    void SetBgmVolumes();

    std::vector<std::string> _bgmClips, _ingameBgmList;
    std::deque<SoundSource> _soundList;
    std::optional<SoundSource> _cloneAudio;
    std::set<std::string> _missing;  // that have been logged
    int _selectIdx = 0, _singleSoundIdx = 0;
    bool _hasPlayedBgm = false;  // when it was switched off
    bool beforeState = false;    // slowed down
};
}
