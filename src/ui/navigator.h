// The guide pointer: a hand that leads the player, one tap at a time, to what a mission asks for.
//
//   Navigator::Instance()->StartNavigate({"tab_role", "role_ability", "ability_find_3", "ability_level_up"});
//
// A key names a Navigation marker. "ability_find_" and "eq_find_" with an id name a cell, for which it waits until its
// dialog has one. A tap on any other button ends the route. One on the ground does not, nor one on a key that does
// nothing yet, nor the second of a double click, nor one in a window that has come over the hand, if it opens
// no other.
#pragma once
#include <deque>

#include "core/mono_singleton.h"
#include "engine/ui/group.h"
#include "navigation.h"

namespace Orvane {

class DialogModel;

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
    void ChooseSide();
    bool CoversAnotherKey() const;

    std::deque<std::string> keyQueue;             // the rest of the route
    std::string _wanted;                          // the key whose target it is waiting for
    Ref<DialogModel> _cover;                      // lies over Current, before the press that is under way
    bool _isInviting = false, _isAsleep = false;  // Current, before the press that is under way

    Rect _key;     // where it was in the last frame
    int _tap = 0;  // the number of the present one

    Ref<Group> image;
    Ref<Node> _taps, _picture, _palm;
    FIELDS(image, _taps, _picture, _palm)
};
}
