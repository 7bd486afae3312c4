#include "navigator.h"

#include "core/texts.h"
#include "dialog_manager.h"
#include "engine/base/log.h"
#include "engine/ui/canvas.h"
#include "engine/ui/tabs.h"
#include "equipment/screens/dialog_detail_equipment.h"
#include "growth/screens/dialog_role.h"
#include "missions/screens/ui_element_tutorial.h"
#include "stage/game_controller.h"

namespace Orvane {
COMPONENT(Navigator)

namespace {
constexpr float tapsPerSecond = 1.4f, tapWay = 26, restingAlpha = .6f;
constexpr float mostAside = 45;  // the fingertip from the target's middle, so that its picture is seen

bool NamesAbility(std::string_view key) { return key.find("ability_find") != key.npos; }

bool NamesCell(std::string_view key) { return NamesAbility(key) || key.find("eq_find") != key.npos; }

Navigation* FindCell(std::string_view key) {
    int id = ToNumber(key.substr(key.rfind('_') + 1));
    auto dialogs = DialogManager::Instance();

    if (NamesAbility(key)) return dialogs->GetDialog<DialogRole>(DialogType::DialogRole)->GetAbilitySlot(id);
    return dialogs->GetDialog<DialogDetailEquipment>(DialogType::DialogDetailEquipment)->GetEquipmentSlot(id);
}

// A marker stands on its button, around it, or on a part of it.
bool IsButtonOf(const Node& selected, const Node& marked) {
    auto* around = marked.FindAbove<Button>();
    return selected.IsIn(marked) || (around && &around->GetNode() == &selected);
}

bool IsAsleep(const Navigation& target) {
    auto controls = GameController::Instance();
    return controls && controls->IsAsleep(target.GetNode());
}

bool IsChosenTab(const Navigation& target) {
    auto* tab = target.GetNode().FindAbove<Tab>();
    auto* bar = tab ? tab->GetNode().FindAbove<Tabs>() : nullptr;
    return bar && bar->Selected() > 0 && bar->_tabs[size_t(bar->Selected()) - 1] == tab;
}

// A dialog may have opened above it, or its list has rolled on.
bool IsInReach(const Navigation& target) {
    const Node& marked = target.GetNode();
    if (!marked.IsActive()) return false;

    const Node* hit = Touches::Get().Hit(AreaOnScreen(marked).Centre());
    auto* around = marked.FindAbove<Button>();
    return hit && hit->IsIn(around ? around->GetNode() : marked);
}
}

void Navigator::StartNavigate(const std::vector<std::string>& keyList) {
    keyQueue.assign(keyList.begin(), keyList.end());
    OnNext();
}

void Navigator::OnNext() {
    Touches::Get().selected = nullptr;
    Current = nullptr;
    if (keyQueue.empty()) return StopNavigate();

    _wanted = keyQueue.front();
    keyQueue.pop_front();
    SetCurrentNavigation();
}

void Navigator::StopNavigate() {
    keyQueue.clear();
    _wanted.clear();
    Current = nullptr;
    image->GetNode().SetActive(false);
}

void Navigator::SetCurrentNavigation() {
    if (NamesCell(_wanted)) {
        Current = FindCell(_wanted);
        if (!Current) return;
    } else {
        Current = HelperNavigation::Instance()->GetNavigation(_wanted);
        if (!Current) LogError("given key is not exist : {}", _wanted);
    }

    _wanted.clear();
    Touches::Get().selected = nullptr;  // what was tapped while it waited ends nothing
}

void Navigator::OnLateFrame() {
    if (UIElementTutorial::IsTalking())
        return image->GetNode().SetActive(false);  // a lesson points with a hand of its own

    if (!_wanted.empty()) SetCurrentNavigation();
    FollowTap();
    Point();
}

// Only when the finger has lifted: the next target may lie in a dialog that the click makes.
void Navigator::FollowTap() {
    Ref<Node> selected = Touches::Get().selected;
    if (!Current || !selected || !Touches::Get().Places().empty()) return;

    if (!IsButtonOf(*selected, Current->GetNode()))
        StopNavigate();
    else if (!_isInviting || _isAsleep)
        Touches::Get().selected = nullptr;
    else
        OnNext();
}

void Navigator::Point() {
    if (Touches::Get().Places().empty()) {
        _isInviting = Current && IsInviting(Current->GetNode());
        _isAsleep = Current && IsAsleep(*Current);
    }
    image->GetNode().SetActive(Current && _isInviting && IsInReach(*Current));
    if (!image->GetNode().IsSwitchedOn()) return;
    if (!keyQueue.empty() && IsChosenTab(*Current)) return OnNext();

    Rect target = AreaOnScreen(Current->GetNode());
    Vec2 middle = target.Centre(), aside{0, std::clamp(target.h / 2 - tapWay, 0.f, mostAside)};
    bool comesFromAbove = middle.y - aside.y - reach < AreaOnScreen(GetNode()).y;
    Node& hand = image->GetNode();
    PutAt(hand, comesFromAbove ? middle + aside : middle - aside);
    // The wrist lies towards the middle of the screen, where there is room for it.
    hand.SetScale({middle.x > 0 ? -1.f : 1.f, comesFromAbove ? -1.f : 1.f});

    // It rests on a key that is cooling down.
    image->alpha = _isAsleep ? restingAlpha : 1;
    _taps->SetActive(!_isAsleep);
    if (_isAsleep) return;

    float lift = tapWay * float(std::abs(std::sin(GameClock::Get().RealNow() * tapsPerSecond * std::numbers::pi)));
    hand.Shift({0, comesFromAbove ? lift : -lift});
}
}
