// Rewarded advertisements: the gate before every button that gives something for watching an advertisement. Nobody
// sells advertisements here: whoever is free of them, by the stat ad_remove, is rewarded at once; everybody else hears
// that there is none to watch.
#pragma once
#include <functional>
#include <string>

#include "core/mono_singleton.h"
#include "engine/base/fields.h"

namespace Orvane {

class AdManager : public MonoSingleton<AdManager> {
public:
    // `where` names the feature, for whoever may show advertisements one day.
    static void ShowRewardAVIAd(const std::function<void(bool rewarded)>& closeHandler, const std::string& where);
    // The same for a key that has nothing to undo: the player is told when he gets no reward.
    static void WatchFor(const std::string& where, std::function<void()> reward);

private:
    FIELDS()
};
}
