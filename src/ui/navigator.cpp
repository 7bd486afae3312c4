#include "navigator.h"

#include "core/texts.h"
#include "dialog_manager.h"
#include "dialog_model.h"
#include "engine/base/log.h"
#include "engine/ui/canvas.h"
#include "engine/ui/tabs.h"
#include "equipment/screens/dialog_detail_equipment.h"
#include "equipment/screens/role_model.h"
#include "growth/screens/dialog_role.h"
#include "missions/screens/ui_element_tutorial.h"
#include "stage/game_controller.h"
#include "stage/screens/variable_joystick.h"

namespace Orvane {
COMPONENT(Navigator)

namespace {
constexpr float tapsPerSecond = 1.4f, tapWay = 20, restingAlpha = .6f;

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

// What lies under the keys: a press there only steers, or has the hero strike.
bool IsGround(const Node& selected) {
    auto controls = GameController::Instance();
    return selected.Find<RoleModel>() || (controls && &selected == &controls->_moveJoystick->GetNode());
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

// The window that has come over it, not what else its own dialog shows.
DialogModel* CoverOf(const Navigation& target) {
    DialogModel* top = DialogManager::IsAnyOpened() ? DialogManager::Instance()->LastOpened() : nullptr;
    bool covers = top && target.IsActive() && !IsInReach(target) && !target.GetNode().IsIn(top->GetNode());
    return covers ? top : nullptr;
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
    if (!Current || !selected || IsGround(*selected) || !Touches::Get().Places().empty()) return;

    bool isOther = !IsButtonOf(*selected, Current->GetNode());
    const DialogModel* cover = CoverOf(*Current);
    bool leadsAway = !_cover || (cover && _cover != cover);  // also from the window that has come over the hand
    if (isOther && leadsAway) return StopNavigate();
    if (isOther || !_isInviting || _isAsleep) return void(Touches::Get().selected = nullptr);

    if (!keyQueue.empty()) Touches::Get().TurnOver(*selected);  // a double click is one step
    OnNext();
}

void Navigator::Point() {
    if (Touches::Get().Places().empty()) {
        _isInviting = Current && IsInviting(Current->GetNode());
        _isAsleep = Current && IsAsleep(*Current);
        _cover = Current ? CoverOf(*Current) : nullptr;
    }
    image->GetNode().SetActive(Current && _isInviting && IsInReach(*Current));
    if (!image->GetNode().IsSwitchedOn()) return;
    if (!keyQueue.empty() && IsChosenTab(*Current)) return OnNext();

    // It changes sides as its key moves, and else only between two taps.
    double taps = GameClock::Get().RealNow() * tapsPerSecond;
    Rect key = AreaOnScreen(Current->GetNode());
    bool hasMoved = std::exchange(_key, key) != key, isNewTap = std::exchange(_tap, int(taps)) != int(taps);
    if (hasMoved || isNewTap) ChooseSide();

    // It rests on a key that is cooling down.
    image->alpha = _isAsleep ? restingAlpha : 1;
    _taps->SetActive(!_isAsleep);
    if (_isAsleep) return;

    _picture->Shift({0, -tapWay * float(std::abs(std::sin(taps * std::numbers::pi)))});
}

// Some players click the hand itself, so it comes from where it covers no other key. From above it hides no name, which
// stands below. In a crowd it lies on its own one.
void Navigator::ChooseSide() {
    Node& hand = image->GetNode();
    for (float beyond : {-.15f, 0.f, .3f})  // the fingertip from the middle of its key, in sizes of that
        for (float turn : {180.f, 0.f, 90.f, -90.f}) {
            hand.SetRotation(turn);
            PutAt(hand, _key.Centre() + Vec2{0, beyond}.Rotated(turn) * _key.Size());
            if (!CoversAnotherKey()) return;
        }
}

bool Navigator::CoversAnotherKey() const {
    Rect palm = _palm->Area(), canvas = AreaOnScreen(GetNode());
    for (float x : {palm.x, palm.Centre().x, palm.Right()})
        for (float y : {palm.y, palm.Centre().y, palm.Top()}) {
            Vec2 place = PlaceOnScreen(*_palm, {x, y});
            const Node* key = Touches::Get().KeyAt(place);
            bool isAnother = key && !IsGround(*key) && !IsButtonOf(*key, Current->GetNode());
            if (isAnother || !canvas.Holds(place)) return true;
        }
    return false;
}
}
