#include "touches.h"
#include "canvas.h"
#include "engine/time/game_clock.h"

namespace Orvane::inline Engine {
namespace {
constexpr double NoticeSeconds = .5;  // until a player has seen something new, and until a finger has paused

template <class Call> void Tell(Node* node, Call call, bool alsoOff = false) {
    if (!node) return;
    for (size_t i = 0; i < node->Components().size(); ++i) {
        Component* one = node->Components()[i];
        auto* touched = one->IsActive() || alsoOff ? dynamic_cast<Touchable*>(one) : nullptr;
        if (!touched) continue;
        try {
            call(*touched);
        } catch (...) {
            ReportFailure(std::current_exception(), node->name + "'s touch");
        }
    }
}

Node* Nearest(Node* node, bool (Touchable::*kind)() const) {
    for (; node; node = node->Parent()) {
        bool found = false;
        Tell(node, [&](Touchable& it) { found |= (it.*kind)(); });
        if (found) return node;
    }
    return nullptr;
}

// What a press is meant for: a list that rolls, a key, or else whatever keeps it from all below.
Node* TargetOf(Node* hit) {
    if (Node* rolling = Nearest(hit, &Touchable::Rolls)) return rolling;
    Node* key = Nearest(hit, &Touchable::Clicks);
    return key ? key : hit;
}

// `above` leads from the node's parent to the screen.
Node* HitBelow(Node& node, const Affine& above, Vec2 at, const Node* focus, bool isOpen) {
    if (!node.IsActive()) return nullptr;
    bool opens = true, solid = false, fillsWindow = false;
    Tell(&node, [&](Touchable& it) {
        opens = opens && it.Opens(at);
        solid |= it.IsSolid();
        fillsWindow |= it.FillsWindow();
        isOpen |= it.IgnoresFocus();
    });
    if (!opens) return nullptr;
    Affine place = above * node.Place();
    if (place.IsFlat()) return nullptr;
    isOpen = isOpen || &node == focus;
    for (size_t i = node.Children().size(); i-- > 0;) {
        Node& child = *node.Children()[i];
        if (child.isRaised) continue;
        if (Node* hit = HitBelow(child, place, at, focus, isOpen)) return hit;
    }
    return isOpen && solid && (fillsWindow || node.Area().Holds(place.Inverse() * at)) ? &node : nullptr;
}
}

Node* Touches::Hit(Vec2 at) const {
    if (isLocked) return nullptr;
    auto& canvases = CanvasesFromBackToFront();
    for (size_t i = canvases.size(); i-- > 0;) {
        auto hitIn = [&](Node& branch) {
            Node& parent = *branch.Parent();
            bool isOpen = !focus || parent.IsIn(*focus) || Nearest(&parent, &Touchable::IgnoresFocus);
            return HitBelow(branch, canvases[i]->View() * parent.WorldPlace(), at, focus.Get(), isOpen);
        };
        auto& raised = canvases[i]->Raised();
        for (size_t k = raised.size(); k-- > 0;)
            if (Node* hit = raised[k] ? hitIn(*raised[k]) : nullptr) return hit;
        if (Node* hit = hitIn(canvases[i]->GetNode())) return hit;
    }
    return nullptr;
}

bool Touches::IsHeld(const Node& button) const {
    return std::ranges::any_of(_touches, [&](auto& entry) { return entry.second.button == &button; });
}

Node* Touches::KeyAt(Vec2 at) const { return Nearest(Hit(at), &Touchable::Clicks); }

bool Touches::IsOver(const Node& button, Vec2 at) const { return KeyAt(at) == &button; }

void Touches::HearKey() {
    _lastAct = GameClock::Get().RealNow();
    _pausesFrom = _lastAct;
}

void Touches::ActAgain(const std::function<void()>& act) {
    double pressed = std::exchange(_lastAct, GameClock::Get().RealNow());
    act();
    _lastAct = pressed;
}

void Touches::Startle(Node& newcomer) {
    Calm(newcomer);
    _newcomers.emplace_back(newcomer, GameClock::Get().RealNow() + NoticeSeconds);
}

void Touches::Calm(const Node& known) {
    double now = GameClock::Get().RealNow();
    std::erase_if(_newcomers, [&](auto& one) { return one.first == &known || now >= one.second; });
}

bool Touches::IsUnseen(const Node& newcomer) const {
    double now = GameClock::Get().RealNow();
    return std::ranges::any_of(_newcomers, [&](auto& one) { return one.first == &newcomer && now < one.second; });
}

void Touches::TurnOver(const Node& key) { _isTurnedOver |= _meant == &key; }

bool Touches::IsTooSoon(Vec2 at) const {
    constexpr float fingertip = 80;
    constexpr double longestDoubt = 1;  // then he has seen what lies there, and means it
    Node* target = TargetOf(Hit(at));
    if (Nearest(target, &Touchable::Rolls)) return true;
    if (target == Nearest(target, &Touchable::Drags)) return false;  // also where there is nothing
    for (Node* node = target; node; node = node->Parent())
        if (IsUnseen(*node)) return true;

    // Where that one still lies, the player has seen its neighbour all along.
    bool pressesOn = GameClock::Get().RealNow() < std::min(_pausesFrom, _lastThere + longestDoubt) &&
                     (at - _meantAt).SquaredLength() < fingertip * fingertip;
    return pressesOn && (target == _meant ? _isTurnedOver : TargetOf(Hit(_meantAt)) != _meant);
}

void Touches::Press(int finger, Vec2 at) {
    bool isMeant = !IsTooSoon(at);
    double now = _lastAct = GameClock::Get().RealNow();
    _began = true;
    if (auto lost = _touches.find(finger); lost != _touches.end()) LetGo(lost->second, true);
    Node* hit = Hit(at);
    Touch touch{at, at, Nearest(hit, &Touchable::Clicks), Nearest(hit, &Touchable::Drags)};
    if (!isMeant) touch.button = nullptr;
    if (Node* target = TargetOf(hit); isMeant || Nearest(target, &Touchable::Rolls)) {
        _meant = target;
        _meantAt = at;
        _isTurnedOver = false;
        _lastThere = now;
    }
    _pausesFrom = now + NoticeSeconds;
    selected = touch.button;
    if (touch.button && IsHeld(*touch.button)) {
        if (touch.surface == touch.button) touch.surface = nullptr;
        touch.button = nullptr;
    }
    _touches[finger] = touch;

    std::vector<Ref<Node>> around;
    for (Node* node = hit; node; node = node->Parent()) around.push_back(node);
    onPress.Raise(at, hit, isMeant);
    for (auto& node : around) Tell(node.Get(), [&](Touchable& it) { it.OnPressedInside(at); });
    Tell(touch.button.Get(), [&](Touchable& it) { it.OnPress(at); });
}

// A row within a page leaves it to the page to go up and down. What nothing around it takes is its own.
void Touches::ChooseSurface(Touch& touch, Vec2 way) {
    for (Node* node = touch.surface.Get(); node; node = Nearest(node->Parent(), &Touchable::Drags)) {
        bool yields = false;
        Tell(node, [&](Touchable& it) { yields |= it.YieldsDrag(way); });
        if (!yields) return void(touch.surface = node);
    }
}

void Touches::Move(int finger, Vec2 at) {
    auto found = _touches.find(finger);
    if (found == _touches.end()) return;
    Touch& touch = found->second;
    bool far = (at - touch.start).SquaredLength() > Slack * Slack;
    if (far && !touch.isDragging && touch.surface != touch.button) ChooseSurface(touch, at - touch.start);
    if (touch.surface && (far || touch.surface == touch.button)) touch.isDragging = true;

    // Within the slack nothing is left: a button shrinks under a finger that trembles at its edge.
    bool leaves =
        far && touch.button && touch.button != touch.surface && (touch.isDragging || !IsOver(*touch.button, at));
    if (leaves) Tell(std::exchange(touch.button, nullptr).Get(), [](Touchable& it) { it.OnLeave(); });

    Vec2 step = at - std::exchange(touch.last, at);
    if (touch.isDragging) Tell(touch.surface.Get(), [&](Touchable& it) { it.OnDrag(at, step); });
}

void Touches::Release(int finger, Vec2 at) {
    auto found = _touches.find(finger);
    if (found == _touches.end()) return;
    Touch touch = found->second;
    _touches.erase(found);
    _lastAct = GameClock::Get().RealNow();
    _pausesFrom = touch.isDragging ? _lastAct : _lastAct + NoticeSeconds;
    if (touch.isDragging) Tell(touch.surface.Get(), [&](Touchable& it) { it.OnDragEnd(at); });
    if (!touch.button) return;
    // At its edge the button shrinks away from under the finger: then its middle is still there.
    Rect area = AreaOnScreen(*touch.button);
    bool hasShrunk = !area.Holds(at) && (at - touch.start).SquaredLength() <= Slack * Slack;
    bool inside = IsOver(*touch.button, at) || (hasShrunk && IsOver(*touch.button, area.Centre()));
    Tell(touch.button.Get(), [&](Touchable& it) { inside || touch.isDragging ? it.OnRelease(at) : it.OnLeave(); });
    if (!inside || touch.isDragging || !touch.button) return;
    onClick.Raise(*touch.button);
    Tell(touch.button.Get(), [](Touchable& it) { it.OnClick(); });
}

void Touches::Scroll(Vec2 at, float lines, Axis wheel) {
    _began = true;  // a turn of the wheel is a touch of one moment
    _pausesFrom = GameClock::Get().RealNow();
    auto scrolls = wheel == Axis::X ? &Touchable::ScrollsSideways : &Touchable::Scrolls;
    Tell(Nearest(Hit(at), scrolls), [&](Touchable& it) { it.OnScroll(lines); });
}

void Touches::LetGo() {
    for (auto& [finger, touch] : std::exchange(_touches, {})) LetGo(touch, true);
}

void Touches::EndFrame() {
    // A button may shrink or move from under the finger: then its middle is still there.
    auto isCovered = [this](const Touch& touch) {
        const Ref<Node>& button = touch.button;
        return button && button != touch.surface && !IsOver(*button, touch.last) &&
               !IsOver(*button, AreaOnScreen(*button).Centre());
    };

    _began = false;
    for (auto& [finger, touch] : _touches) {
        LetGo(touch, false);
        if (isCovered(touch)) Tell(std::exchange(touch.button, nullptr).Get(), [](Touchable& it) { it.OnLeave(); });
        if (touch.button && touch.button == _meant) _lastThere = GameClock::Get().RealNow();
    }
}

void Touches::LetGo(Touch& touch, bool all) {
    auto ends = [&](const Ref<Node>& held) { return held && (all || !held->IsActive()); };
    if (ends(touch.surface)) {
        Node* surface = std::exchange(touch.surface, nullptr).Get();
        if (touch.isDragging) Tell(surface, [&](Touchable& it) { it.OnDragEnd(touch.last); }, true);
    }
    if (ends(touch.button)) Tell(std::exchange(touch.button, nullptr).Get(), [](Touchable& it) { it.OnLeave(); }, true);
}

std::vector<Vec2> Touches::Places() const {
    std::vector<Vec2> places;
    for (auto& [finger, touch] : _touches) places.push_back(touch.last);
    return places;
}
}
