#include "technique_finder.h"

#include "engine/time/game_clock.h"
#include "engine/ui/canvas.h"
#include "field/follower_controller.h"
#include "homing.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(TechniqueFinder)

namespace {
constexpr float FromEdge = 30;
constexpr float SignReach = 96;  // of the sign from its middle to its tip, with a gap
constexpr float Height = 116;    // with a gap
}

void TechniqueFinder::OnEnabled() {
    _isPlaced = false;
    _keys.clear();
    auto hud = GameUIController::Instance();
    if (!hud || !hud->controls) return;

    std::vector<Button*> keys;
    hud->controls->CollectBelow(keys);
    _keys.assign(keys.begin(), keys.end());
}

void TechniqueFinder::PointAt(const Technique& pickUp, int side) {
    constexpr float slideSpeed = 900;
    Node& pointer = GetNode();
    _side = side;
    _goFx->SetPicture(FindPickUpKind(pickUp.Type()).picture);
    pointer.SetScale({float(side), 1});
    pointer.SetActive(true);

    PutOver(pointer, pickUp.GetNode());
    pointer.SetPosition({float(side) * (Utils::WindowOnCanvas().w / 2 - FromEdge), pointer.Position().y});

    float step = slideSpeed * GameClock::Get().Delta();
    _sign->SetPosition(std::exchange(_isPlaced, true) ? Approach(_sign->Position(), FindPlace(), step) : FindPlace());
}

// From the pointer, which is mirrored at the left edge.
Vec2 TechniqueFinder::FindPlace() const {
    constexpr float lift = 60;  // to the middle of the pick-up
    float pointer = GetNode().Position().y;
    float height = FindHeight(std::clamp(pointer + lift, lowest, highest));
    return {FromEdge - WidthOfKeysAt(height) - SignReach, height - pointer};
}

// The nearest one that no earlier pointer of this side takes.
float TechniqueFinder::FindHeight(float wanted) const {
    std::vector<float> taken, free{wanted};
    for (const Node* other : GetNode().Parent()->Children()) {
        if (other == &GetNode()) break;
        auto* pointer = other->IsActive() ? other->Find<TechniqueFinder>() : nullptr;
        if (!pointer || pointer->_side != _side) continue;

        float height = other->Position().y + pointer->_sign->Position().y;
        taken.push_back(height);
        free.insert(free.end(), {height - Height, height + Height});
    }

    std::erase_if(free, [&](float height) {
        auto isTooNear = [&](float other) { return std::abs(height - other) < Height - 1; };
        return height < lowest || height > highest || std::ranges::any_of(taken, isTooNear);
    });
    auto way = [&](float height) { return std::abs(height - wanted); };
    return free.empty() ? wanted : std::ranges::min(free, {}, way);
}

// From the window's edge.
float TechniqueFinder::WidthOfKeysAt(float height) const {
    float edge = Utils::WindowOnCanvas().w / 2, width = 0;
    for (const Ref<Button>& key : _keys) {
        if (!key || !key->IsActive()) continue;

        Rect area = AreaOnScreen(key->GetNode());
        bool isBeside =
            float(_side) * area.Centre().x > 0 && std::abs(area.Centre().y - height) < (area.h + Height) / 2;
        if (isBeside) width = std::max(width, edge - std::min(std::abs(area.x), std::abs(area.Right())));
    }
    return width;
}
}
