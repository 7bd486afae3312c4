#include "navigation.h"

#include "button_common.h"
#include "engine/game_loop.h"

namespace Orvane {
TRAIT(Navigation)
COMPONENT(HelperNavigation)

bool IsInviting(const Node& key) {
    const auto* button = key.FindAbove<Button>();
    const auto* withStates = dynamic_cast<const ButtonCommon*>(button);
    bool takesBack = withStates && withStates->ButtonState() == ButtonCommon::State::Negative;
    return !takesBack && !(button && button->LooksGrey());
}

void HelperNavigation::OnStarted() { Init(GameLoop::Get().Root()); }

void HelperNavigation::Init(Node& screen) {
    auto helper = Instance();
    if (!helper) return;

    std::vector<Navigation*> navigations;
    screen.CollectBelow(navigations);
    for (Navigation* marker : navigations)
        if (!marker->Key().empty() && !helper->GetNavigation(marker->Key()))
            helper->navigationDic[marker->Key()] = marker;
}

Navigation* HelperNavigation::GetNavigation(std::string_view key) const {
    auto found = navigationDic.find(key);
    if (found == navigationDic.end()) return nullptr;

    const Ref<Navigation>& marker = found->second;
    return marker && marker->Key() == key ? marker.Get() : nullptr;
}
}
