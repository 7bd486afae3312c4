#include "tabs.h"
#include "motions.h"

namespace Orvane::inline Engine {

COMPONENT(Tab)
COMPONENT(Tabs)

void Tab::OnMade() {
    Button::OnMade();
    _plainFace = face;
    if (_label) _label->SetColor(labelColor);
    if (_lock) _lock->GetNode().SetActive(false);
}

void Tab::SetSelected(bool selected) {
    for (auto& node : _whileSelected) node->SetActive(selected);
    for (auto& node : _whileNotSelected) node->SetActive(!selected);

    if (!selectedFace.empty()) SetFace(selected ? selectedFace : _plainFace);
    if (_label) {
        _label->SetColor(selected ? selectedLabelColor : labelColor);
        _label->SetOutline(selected ? selectedOutline : 0);
    }
}

void Tab::SetLocked(bool locked) {
    if (_lock) _lock->GetNode().SetActive(locked);
}

void Tabs::OnCreated() {
    for (int tab = 1; tab <= std::ssize(_tabs); ++tab) _tabs[tab - 1]->OnClick([this, tab] { Select(tab); });
}

void Tabs::OnStarted() {
    ShowLocks();
    if (!_selected && !_tabs.empty()) SelectSilently(1);
}

void Tabs::SetPages(std::vector<Ref<Node>> pages) {
    _pages = std::move(pages);
    ShowPage();
}

// The old page goes before the new one comes. Several tabs may share one.
void Tabs::ShowPage() {
    Ref<Node> chosen = _selected >= 1 && _selected <= std::ssize(_pages) ? _pages[_selected - 1] : nullptr;
    for (auto& page : _pages)
        if (page && page != chosen) page->SetActive(false);
    if (chosen) chosen->SetActive(true);
}

void Tabs::ShowLocks() {
    for (int tab = 1; tab <= std::ssize(_tabs); ++tab) _tabs[tab - 1]->SetLocked(isLocked && isLocked(tab));
}

void Tabs::Select(int tab) {
    if (isLocked && isLocked(tab)) return onLocked.Raise(tab);
    Show(tab, .15f);
    onSelect.Raise(tab);
}

void Tabs::Show(int tab, float seconds) {
    _selected = tab;
    for (int one = 1; one <= std::ssize(_tabs); ++one) _tabs[one - 1]->SetSelected(one == tab);
    ShowPage();

    if (!_marker || tab < 1 || tab > std::ssize(_tabs)) return;
    Node& marker = _marker->GetNode();
    Vec2 place{_tabs[tab - 1]->GetNode().WorldPosition().x, marker.WorldPosition().y};
    Tweens::Get().KillAllOf(marker);
    if (seconds > 0)
        MoveWorldTo(marker, place, seconds).Ease(Ease::OutCirc).Real();
    else
        marker.SetWorldPosition(place);
}
}
