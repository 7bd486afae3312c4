// The tab group of a dialog: the engine's Tabs, in a row. Plain tabs are made from their text keys; one that carries a
// red dot or a marker is written out.
//
//   <SelectTeam name="selectGroup" keys="tab_daily tab_weekly"/>
//   <SelectTeam name="selectGroup"><Tab name="_tabs" key="tab_daily"><RedDot key="MainMenu/task/1"/></Tab></SelectTeam>
#pragma once
#include "engine/ui/tabs.h"

namespace Orvane {

class SelectTeam : public Tabs {
public:
    int CurrentSelectedTabIndex() const { return Selected(); }
    void OnPressTabButton(int tab) { Select(tab); }
    void ForceMove(int tab) { Select(tab); }

    std::function<void()> OnEventChangeIndex;  // a screen that sets it at each opening is still told once

protected:
    void OnMade() override;

private:
    std::vector<std::string> keys, icons;  // of the tabs that it makes; either may be left out
    FIELDS_OF(Tabs, keys, icons)
};
}
