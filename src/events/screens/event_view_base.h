// A page of the season event's dialog.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class DialogSeasonSpring;

enum class eEventMenuType { GAME = 1, QUEST, PACKAGE, EXCHANGE };

class EventViewBase : public Component {
public:
    eEventMenuType Type() const { return type; }
    void SetActive(bool isActive);
    virtual void UpdateView() = 0;
    virtual void OnClickDimmed() {}  // a press on the dialog's lock

    DialogSeasonSpring& Parent() const;

protected:
    virtual void OnShown() {}  // before its UpdateView

    eEventMenuType type = eEventMenuType::GAME;
    FIELDS(type)
};
}
