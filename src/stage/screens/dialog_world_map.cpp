#include "dialog_world_map.h"

#include <algorithm>
#include <ranges>

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "stats/role_stat_system.h"
#include "ui/game_resource_controller.h"
#include "ui/hero_figure.h"
#include "ui_element_world_map.h"

namespace Orvane {
COMPONENT(DialogWorldMap)

namespace {
constexpr float CELL_SIZE = MarkerWorldMap::AreaWidth;
constexpr float QuickScrollSeconds = .2f;
}

void DialogWorldMap::OnCreated() {
    _data = WorldMap::Segments();
    Hear(scroller->onScroll, [this] { FollowScroll(); });
    quickButtonPlayer->OnClick([this] { scroller->ScrollTo(OffsetFor(currentId), QuickScrollSeconds, Ease::OutBack); });
    quickButtonBest->OnClick([this] { scroller->ScrollTo(OffsetFor(bestId), QuickScrollSeconds, Ease::OutBack); });
}

void DialogWorldMap::OnEnabled() {
    auto events = OrvaneGameEventManager::Instance();
    HearWhileEnabled(events->RegisterEventHandler(WaveEvent::WaveStart, [this] { UpdateView(); }));
}

void DialogWorldMap::OnOpened() {
    scroller->Show<UIElementWorldMap>(_data, [this](UIElementWorldMap& cell, const WorldData& segment) {
        cell.SetData(segment, segment.id == _data.back().id);
    });
    UpdateView();
    scroller->ScrollTo(OffsetForChest(/*id=*/1));
    FollowScroll();
    SetRoleSpine();
}

void DialogWorldMap::UpdateView() {
    auto player = PlayerDataController::Instance();
    uint64_t stage = player->GetStage();
    uint64_t best = player->GetBestStage();
    currentId = IndexOf(stage);
    bestId = IndexOf(best);

    roleForceText->Set(Utils::GetThousandCommaText(MainController::Instance()->GetRoleStatSystem().GetRoleForce()));
    currentWaveText->Set(Utils::GetThousandCommaText(stage));
    bestWaveText->Set(Utils::GetThousandCommaText(best));

    // In one segment the two pins would lie on each other: the hero's says both.
    bool hideBest = currentId == bestId;
    std::string own = fmt::format("<color=#FFF479>{}</color>", stage);
    markerCurrentWaveText->Set(hideBest && stage < best ? fmt::format("{}/<size=26>{}</size>", own, best) : own);
    markerBestWaveText->Set(std::to_string(best));
    for (auto& marker : _markers) marker->UpdatePosition(_data);
    _markers[1]->GetNode().SetActive(!hideBest);
    iconStar->SetActive(hideBest);
    FollowScroll();
}

size_t DialogWorldMap::IndexOf(uint64_t stage) const {
    const WorldData* segment = WorldData::OfStage(_data, std::max<uint64_t>(stage, 1));
    return segment ? size_t(segment - _data.data()) : 0;
}

// With that segment in the middle of the window.
float DialogWorldMap::OffsetFor(size_t segment) const {
    float offset = (float(segment) + .5f) * CELL_SIZE - scroller->GetNode().Area().w / 2;
    return std::clamp(offset, 0.f, scroller->MaxOffset());
}

// The waiting chest that is nearest to this segment, or else the best stage.
float DialogWorldMap::OffsetForChest(int id) const {
    auto waiting = _data | std::views::filter([](const WorldData& segment) {
                       return WorldMap::StateOf(segment) == WorldMap::State::Rewardable;
                   });
    auto nearest =
        std::ranges::min_element(waiting, {}, [id](const WorldData& segment) { return std::abs(segment.id - id); });
    return OffsetFor(nearest == waiting.end() ? bestId : size_t(&*nearest - _data.data()));
}

void DialogWorldMap::GoOnFromChest(int id) {
    scroller->ScrollTo(OffsetForChest(id), QuickScrollSeconds, Ease::OutCubic);
}

void DialogWorldMap::SetRoleSpine() {
    eWeaponClass weaponClass = HeroFigure::MainClass();
    HeroFigure::Show(*_spine, weaponClass);
    _spine->Play("Move");
    for (Image* head : {_markerHead.Get(), _quickHead.Get()})
        head->SetPicture(GameResourceController::GetHeroHead(weaponClass));
}

// A pin that is out of sight has a key at that edge; of two on one side, the nearer.
void DialogWorldMap::FollowScroll() {
    // The pins count the segments from 1.
    _overlay->EditPlacement([this](Placement& place) { place.at.x = -CELL_SIZE - scroller->Offset(); });

    float half = scroller->GetNode().Area().w / 2;
    auto fromMiddle = [&](const MarkerWorldMap& marker) {
        return marker.GetNode().GetBox().Placed().at.x - CELL_SIZE - scroller->Offset() - half;
    };
    float own = fromMiddle(*_markers[0]);
    float best = fromMiddle(*_markers[1]);
    bool showsOwn = std::abs(own) > half;
    bool showsBest = std::abs(best) > half;
    if (showsOwn && showsBest && (own < 0) == (best < 0)) {
        showsOwn = (own < 0) == (own > best);
        showsBest = !showsOwn;
    }
    SetQuickScrollButton(*quickButtonPlayer, own, showsOwn);
    SetQuickScrollButton(*quickButtonBest, best, showsBest);
}

void DialogWorldMap::SetQuickScrollButton(Button& button, float markerPlace, bool isShown) {
    bool isLeft = markerPlace < 0;
    button.GetNode().SetActive(isShown);
    button.GetNode().EditPlacement([&](Placement& place) {
        place.anchorMin.x = isLeft ? 0 : 1;
        place.anchorMax.x = place.anchorMin.x;
        place.pivot.x = place.anchorMin.x;
    });
    button._icon->SetPicture(isLeft ? "icons/left" : "icons/right");
    button._icon->GetNode().SetChildPlace(isLeft ? 1 : -1);
}
}
