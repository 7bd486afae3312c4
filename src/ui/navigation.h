// The markers at which the guide pointer can point, and the list of all of them by key.
//
//   <Button name="_levelUp"><Navigation key="ability_level_up"/></Button>
#pragma once
#include "core/mono_singleton.h"
#include "engine/scene/prefab.h"

namespace Orvane {

class Navigation : public Component {
public:
    const std::string& Key() const { return key; }

private:
    std::string key;
    FIELDS(key)
};

// Whether a guide may point at a key: not where a press would be refused, or take back what is done.
bool IsInviting(const Node& key);

// It finds the markers of the scene by itself, and is told of each dialog when that is made.
class HelperNavigation : public MonoSingleton<HelperNavigation> {
public:
    static void Init(Node& screen);  // makes the markers of a screen known, also those that are switched off
    Navigation* GetNavigation(std::string_view key) const;  // the first that came with this key; null without one

private:
    void OnStarted() override;

    std::map<std::string, Ref<Navigation>, std::less<>> navigationDic;
    FIELDS()
};
}
