#include "journey.h"

#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"
#include "field/ortho_parallax_controller.h"
#include "field/sky.h"
#include "field/weather.h"
#include "stage/orv_game.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
COMPONENT(Journey)

namespace {
// The strip is an island that is only so deep. What lies behind and below a whole one is moved up to it.
constexpr float FarEdge = 1.1f, NearEdge = -1.6f;
constexpr float Beyond = 14.1f;                  // where the distance of a whole one begins, to both sides
constexpr float Treetops = 5.5f, CragTips = -5;  // as far as anything on it reaches

constexpr float SlideSpeed = 420;  // canvas units a second

// Both worlds at once would take twice the time. So a haze in the colour of the ground lies between them.
constexpr float Between = .6f;  // alpha of the cover
constexpr float Densest = .9f;  // over the field: nobody sees so little of it come or go
}

void Journey::Begin(uint64_t from, uint64_t to) {
    if (_share == 0) _dark = _day = Veil().color;
    _isUnderWay = true;
    _way = std::fmod(_way, length);
    _night->SetActive(false);
    _island = ORVGame::Instance()->backgroundSpawner->Current()->GetNode().FindBelow<Island>();
    if (_island) {
        _island->isCrisp = true;
        _day = _island->ground.at(1);
    }
    _dusk.Kill();
    See(1);

    // After a leap the HUD still counts up, and two numbers would be seen.
    _sign->GetNode().SetActive(to - from <= 1);
    _number->Set(std::to_string(from));
    _number->GetNode().SetScale(1);
    if (to != from) TurnNumber(to);
}

void Journey::End() {
    constexpr float seconds = .3f;
    if (!std::exchange(_isUnderWay, false)) return;

    _turn.Kill();
    _night->SetActive(true);
    _sign->alpha = 0;
    if (auto game = ORVGame::Instance(); game && game->_mainCamera) game->_mainCamera->isDrawn = true;
    if (_island) _island->isCrisp = false;
    _dusk = Animate(_share, 0.f, seconds, [this](float share) { See(share); }).Of(*this);
}

void Journey::OnDisabled() {
    End();
    _dusk.Kill();
    if (_share > 0) See(0);
}

void Journey::See(float share) {
    _share = share;
    Image& veil = Veil();
    veil.color = Lerp(_dark, _day, share).WithAlpha(veil.color.a);
    veil.SetFill(1);
}

void Journey::TurnNumber(uint64_t to) {
    constexpr float pause = .55f, closing = .16f, opening = .32f;
    Node& number = _number->GetNode();
    _turn = Sequence()
                .AppendInterval(pause)
                .Append(ScaleTo(number, Vec2{1, 0}, closing).Ease(Ease::InSine))
                .AppendCall([=, this] { _number->Set(std::to_string(to)); })
                .Append(ScaleTo(number, 1, opening).Ease(Ease::OutBack))
                .Of(*this);
}

void Journey::OnLateFrame() {
    if (!_isUnderWay) return;

    auto game = ORVGame::Instance();
    float cover = Veil().color.a;
    game->_mainCamera->isDrawn = cover < Between;
    Veil().SetFill(0);
    float seconds = GameClock::Get().Delta();
    _sign->alpha = std::max(0.f, cover * 2 - 1);
    // He stands when a dungeon, a rush or a rebirth waits for the field.
    if (game->_roleEntity->_state == eState::Move) _way += Lerp(walk, rush, cover * cover) * seconds;
    FollowHero(seconds);
}

// He is where the field has him. But when the camera leaves a king that fell, he would jump behind the full cover:
// here he takes his time.
void Journey::FollowHero(float seconds) {
    Vec2 left = PlaceOnScreen(ORVGame::Hero()->GetNode()) - _feet;
    float most = Veil().color.a < 1 ? left.Length() : SlideSpeed * seconds;
    _feet += left.AtMost(most);
}

Affine Journey::View() const {
    return Affine::Of(_feet - PlaceOnScreen(ORVGame::Hero()->GetNode())) * ORVGame::Instance()->_mainCamera->View();
}

void Journey::OnDraw(Painter& painter) {
    if (_share == 0) return;
    if (_share == 1) return DrawAll(painter);

    painter.BeginGroup();
    DrawAll(painter);
    painter.EndGroup(_share);
}

void Journey::DrawAll(Painter& painter) {
    const Background& land = *ORVGame::Instance()->backgroundSpawner->Current();
    float cover = Veil().color.a;
    auto kept = painter.Keep();
    painter.now.crisp = false;
    ClipToSeen(painter);
    if (cover < ORVGame::Opaque) DrawHaze(painter, cover < Between ? Densest * cover / Between : 1);
    painter.now.place = View() * Affine::Of(ORVGame::Hero()->GetPosition() - Vec2{_way, 0});

    if (cover > Between) {
        painter.now.alpha = (cover - Between) / (1 - Between);
        DrawDistance(painter, land);
        DrawStrip(painter, *land.way);
    }
    DrawParty(painter);
    painter.now.alpha = std::min(1.f, cover * 2);
    DrawWeather(painter, land);
}

// The bar at the bottom hides a tenth of a window that is not wide.
void Journey::ClipToSeen(Painter& painter) {
    Rect& seen = painter.now.clip;
    Rect hidden = BarBottom::Instance()->HiddenArea();
    if (hidden.x <= seen.x && hidden.Right() >= seen.Right())
        seen = {seen.x, hidden.Top(), seen.w, seen.Top() - hidden.Top()};
}

void Journey::DrawHaze(Painter& painter, float density) const {
    const Rect& seen = painter.now.clip;
    Color color = _day.WithAlpha(density);
    const Corner corners[]{{{seen.x, seen.y}, color},
                           {{seen.Right(), seen.y}, color},
                           {{seen.Right(), seen.Top()}, color},
                           {{seen.x, seen.Top()}, color}};
    constexpr int triangles[]{0, 1, 2, 0, 2, 3};
    painter.now.place = {};
    painter.DrawBackdrop(corners, triangles, density < 1 ? Cover::Blended : Cover::Opaque);
}

void Journey::DrawDistance(Painter& painter, const Background& land) const {
    DrawFar(painter, land, FarEdge - Beyond);
    DrawFar(painter, land, NearEdge + Beyond);
}

// The land's own sky, hills, clouds and islands: those behind it with a lift below 0, those below it with one above.
void Journey::DrawFar(Painter& painter, const Background& land, float lift) const {
    auto kept = painter.Keep();
    painter.now.place = painter.now.place * Affine::Of({0, lift});
    Rect view = painter.now.place.Inverse().Bounds(painter.now.clip);
    float low = lift < 0 ? Beyond : view.y;
    float high = lift < 0 ? view.Top() : -Beyond;
    view = {view.x, low, view.w, high - low};
    painter.ClipTo(view);

    for (Node* part : land.GetNode().Children()) {
        if (part->Find<Island>()) return;
        if (auto* sky = part->Find<Sky>())
            sky->Fill(painter, view, painter.now.alpha < 1 ? Cover::Blended : Cover::Opaque);
        auto* layer = part->Find<BGLayer>();
        if (!layer) continue;

        auto outside = painter.Keep();
        painter.now.place = painter.now.place * Affine::Of({layer->speedOverCam * _way - part->Position().x, 0});
        part->DrawTree(painter, /*sortedApart=*/true);
    }
}

void Journey::DrawStrip(Painter& painter, Node& strip) {
    auto kept = painter.Keep();
    Rect view = painter.now.place.Inverse().Bounds(painter.now.clip);
    painter.ClipTo({view.x, CragTips, view.w, Treetops - CragTips});
    painter.now.crisp = true;
    Scenery::DrawStill(painter, _painting, Cover::Blended, [&] {
        for (Node* part : strip.Children()) part->Find<Scenery>()->Paint(painter);
    });
}

// The figures of the field once more, each over itself: nobody sees where the one ends and the other begins.
void Journey::DrawParty(Painter& painter) const {
    auto game = ORVGame::Instance();
    auto draw = [&](Node& node) {
        auto kept = painter.Keep();
        painter.now.place = View() * node.Parent()->WorldPlace();
        node.DrawTree(painter, /*sortedApart=*/true);
    };
    draw(*game->_roleEntity->_goShadow);

    auto kept = painter.Keep();
    painter.now.alpha = 1;
    draw(game->_roleEntity->_skeleton->GetNode());
    for (Node* mate : game->MateListRoot->Children())
        if (mate->IsActive()) draw(*mate);
}

// Against the hero, and twice more so near that it is large and quick.
void Journey::DrawWeather(Painter& painter, const Background& land) const {
    Affine strip = painter.now.place;
    for (float nearness : {1.f, 1.5f, 2.2f}) {
        painter.now.place = strip * Affine::Of({_way, 0}, 0, {nearness, nearness}) * Affine::Of({-2 * _way, 0});
        for (Node* part : land.GetNode().Children())
            if (part->Find<Weather>()) part->DrawTree(painter);
    }
}
}
