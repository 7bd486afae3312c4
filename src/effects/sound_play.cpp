#include "orv_sound.h"

namespace Orvane {

// A sound that is heard whenever its node is switched on.
class SoundPlay : public Component {
    std::string _soundName;
    FIELDS(_soundName)

    void OnEnabled() override {
        if (!_soundName.empty()) ORVSound::PlaySound(_soundName);
    }
};
TRAIT(SoundPlay)
}
