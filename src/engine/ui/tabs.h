// A tab bar: buttons of which one is chosen. Tabs count from 1; 0 is none.
//
//   _tabs->isLocked = [this](int tab) { return tab > _unlocked; };
//   Hear(_tabs->onSelect, [this](int tab) { Open(tab); });
#pragma once
#include "button.h"

namespace Orvane::inline Engine {

class Tab : public Button {
public:
    std::string selectedFace;
    Color labelColor = White, selectedLabelColor = White;
    float selectedOutline = 0;
    Optional<Image> _lock;
    std::vector<Ref<Node>> _whileSelected, _whileNotSelected;  // icons or a backing that are shown only then
    FIELDS_OF(Button, selectedFace, labelColor, selectedLabelColor, selectedOutline, _lock, _whileSelected,
              _whileNotSelected)

    void SetSelected(bool selected);
    void SetLocked(bool locked);

protected:
    void OnMade() override;

private:
    std::string _plainFace;
};

class Tabs : public Component {
public:
    std::vector<Ref<Tab>> _tabs;
    Optional<Component> _marker;  // slides under the chosen one
    FIELDS(_tabs, _marker)

    std::function<bool(int)> isLocked;
    Event<int> onSelect, onLocked;  // the second when a locked one is pressed

    // A page for each tab, in their order, wherever they lie: only that of the chosen one is shown. A tab may have
    // none.
    void SetPages(std::vector<Ref<Node>> pages);

    int Selected() const { return _selected; }
    void Select(int tab);                           // as if it had been pressed
    void SelectSilently(int tab) { Show(tab, 0); }  // nobody is told, no lock is asked
    void ShowLocks();                               // after what they depend on has changed

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    void Show(int tab, float seconds);
    void ShowPage();
    std::vector<Ref<Node>> _pages;
    int _selected = 0;
};
}
