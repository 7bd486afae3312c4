#include "props.h"

#include "engine/time/game_clock.h"
#include "engine/ui/graphics.h"
#include "island.h"

namespace Orvane {
COMPONENT(Props)

namespace {
constexpr float OrdersPerUnit = 1000;  // as the units have it
constexpr float SwayPace = 1.3f;       // radians a second
// Larger ones are far away and soft: they bear being enlarged, and leave room on the pages.
constexpr float WidestDrawing = 760;
}

// One prop that units walk before and behind.
class Props::Upright : public Component {
public:
    Ref<Props> owner;
    Prop prop;
    FIELDS()

protected:
    void OnDraw(Painter& painter) override {
        if (prop.bounds.Meets(ViewOf(painter))) owner->Draw(painter, prop);
    }
};

void Props::LayOut() {
    Random random(seed);
    for (Vec2 place : Places(random)) {
        Prop prop{&Graphics::Get().pictures.Find(pictures.at(size_t(random.Range(0, int(pictures.size())))))};
        float scale = random.Range(sizes.x, sizes.y) / UnitsPerWorldUnit;
        prop.place = Affine::Of(place, 0, {mirrors && random.Coin() ? -scale : scale, scale});
        prop.color = ColorAt(colors, random.Unit());
        prop.bounds = prop.place.Bounds(prop.picture->Area());
        prop.bounds = Rect::Around(prop.bounds.Centre(), prop.bounds.Size() + Vec2{2 * sway * prop.bounds.h, 0});
        if (clearing > 0) GetNode().FindAbove<Island>()->MakeBare(place, clearing);

        if (!standing) {
            _props.push_back(prop);
            continue;
        }

        auto upright = MakeComponent<Upright>();
        upright->owner = this;
        upright->prop = prop;
        auto* node = new Node("Prop", &GetNode(), /*active=*/false);
        node->sorting = Sorting{.order = -int(place.y * OrdersPerUnit)};
        node->Add(std::move(upright));
        node->SetActive(true);
    }
}

void Props::Clear() {
    _props = std::vector<Prop>();

    std::vector<Upright*> uprights;
    GetNode().CollectBelow(uprights);
    for (Upright* upright : uprights) upright->GetNode().Destroy();
}

float Props::DrawnWidth(const Picture& picture) const { return std::min(picture.Size().x * sizes.y, WidestDrawing); }

std::vector<PictureWish> Props::Wishes() const {
    std::vector<PictureWish> wishes;
    for (const std::string& name : pictures) wishes.push_back({name, DrawnWidth(Graphics::Get().pictures.Find(name))});
    return wishes;
}

void Props::Paint(Painter& painter) {
    if (endless) return DrawEndless(painter);

    Rect view = ViewOf(painter);
    for (const Prop& prop : _props)
        if (prop.bounds.Meets(view)) Draw(painter, prop);
}

// These fill the sky, of which the island mostly hides all.
void Props::DrawEndless(Painter& painter) const {
    Rect view = ViewOf(painter);
    Rect hidden = GetNode().WorldPlace().Inverse().Bounds(Island::Solid);
    if (hidden.Holds(view)) return;

    float blown = float(std::fmod(GameClock::Get().Now() * wind, area.x));
    for (const Prop& prop : _props) {
        float first = blown + std::ceil((view.x - prop.bounds.Right() - blown) / area.x) * area.x;
        for (float shift = first; prop.bounds.x + shift < view.Right(); shift += area.x) {
            Rect seen = Rect::Around(prop.bounds.Centre() + Vec2{shift, 0}, prop.bounds.Size()).Cut(view);
            if (!seen.IsEmpty() && !hidden.Holds(seen)) Draw(painter, prop, {shift, 0});
        }
    }
}

void Props::Draw(Painter& painter, const Prop& prop, Vec2 shift) const {
    double now = GameClock::Get().Now();
    Affine place = Affine::Of(shift) * prop.place;
    if (sway != 0) place.c = place.d * sway * float(std::sin(now * SwayPace + place.x + place.y));
    if (spin != 0) place = place * Affine::Of({}, float(std::fmod(now * spin, 360)));

    auto kept = painter.Keep();
    painter.now.place = painter.now.place * place;
    painter.now.light = light;
    painter.Draw(Graphics::Get().pictures.At(*prop.picture, DrawnWidth(*prop.picture)), prop.picture->Area(),
                 prop.color);
}
}
