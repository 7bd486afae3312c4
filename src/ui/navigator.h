// The guide pointer: a hand that leads the player, one tap at a time, to what a mission asks for.
//
//   Navigator::Instance()->StartNavigate({"tab_role", "role_ability", "ability_find_3", "ability_level_up"});
//
// A key names a Navigation marker. "ability_find_" and "eq_find_" with an id name a cell, for which it waits until its
// dialog has one. A tap on any other button ends the route; one on a key that does nothing yet does not.
#pragma once
#include <deque>

#include "core/mono_singleton.h"
#include "engine/ui/group.h"
#include "navigation.h"

namespace Orvane {

class Navigator : public MonoSingleton<Navigator> {
public:
    void StartNavigate(const std::vector<std::string>& keyList);
    void OnNext();
    void StopNavigate();

    Ref<Navigation> Current;  // none between two targets

private:
    void OnLateFrame() override;
    void FollowTap();
    void SetCurrentNavigation();
    void Point();

    std::deque<std::string> keyQueue;             // the rest of the route
    std::string _wanted;                          // the key whose target it is waiting for
    bool _isInviting = false, _isAsleep = false;  // Current, before the press that is under way

    Ref<Group> image;
    Ref<Node> _taps;
    float reach = 0;  // canvas units of the hand and of the tabs below it: with less room it comes from above
    FIELDS(image, _taps, reach)
};
}
