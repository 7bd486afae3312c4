#include "select_team.h"

namespace Orvane {
COMPONENT(SelectTeam)

constexpr Vec2 LoneIconSize{62, 62};  // on a tab without words

void SelectTeam::OnMade() {
    for (size_t at = 0; at < std::max(keys.size(), icons.size()); ++at) {
        Tab& tab = Prefabs::Get().Make<Tab>("Tab", &GetNode());
        tab.GetNode().name = "_tabs";
        _tabs.emplace_back(tab);

        if (at < keys.size()) tab._label->SetKey(keys[at]);
        if (at < icons.size()) tab._icon->SetPicture(icons[at]);
        tab._label->GetNode().SetActive(at < keys.size());
        tab._icon->GetNode().SetActive(at < icons.size());
        if (at >= keys.size()) tab._icon->GetNode().EditPlacement([](Placement& place) { place.size = LoneIconSize; });
    }

    Hear(onSelect, [this](int) {
        if (auto tell = OnEventChangeIndex) tell();
    });
}
}
