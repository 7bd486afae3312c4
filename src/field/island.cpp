#include "island.h"

namespace Orvane {
COMPONENT(Island)

namespace {
constexpr float SpokeGap = .5f;  // world units along a side
constexpr int SpokesInCorner = 18;
constexpr float GroundCell = 2;         // the colour of the ground is reckoned this far apart
constexpr float NearBare = 2;           // beyond this nobody cares how far a path is
constexpr float CliffSeenUpTo = 8;      // further back the ground hides it
constexpr float SurelyOnGround = .12f;  // from the edge, which is drawn straight from spoke to spoke

// The cliff is rows of crags, the deepest first.
struct CragRow {
    int every;  // spokes
    Vec2 width, depth;
    float inwards;  // share of its way to the middle, so that the island tapers
    float light;
};

constexpr CragRow CragRows[]{{7, {5, 7}, {5.5f, 8}, .12f, .3f},
                             {5, {3.4f, 4.6f}, {3.4f, 5.2f}, .05f, .65f},
                             {3, {2, 2.8f}, {1.7f, 3}, .022f, 1}};

float Pick(Random& random, Vec2 range) { return random.Range(range.x, range.y); }
}

void Island::LayOut() {
    GetNode().CollectBelow(_still);
    std::erase_if(_still, [this](Scenery* part) { return part == this || !part->IsStill(); });
    for (Scenery* part : _still) part->isOnIsland = true;

    std::vector<Spoke> spokes = Spokes();
    AddCliff(spokes);
    AddTurf(spokes);
    _shapes.DropHidden([this](Vec2 place) { return DistanceToEdge(place) > SurelyOnGround; });
    AddMargin(spokes);
    AddField();
}

void Island::Clear() {
    Scenery::Clear();
    _ground = {};
    _still.clear();
    _painting = 0;
    _bare.clear();
}

// Hundreds of shapes and pictures, of which none ever moves.
void Island::OnDraw(Painter& painter) {
    painter.now.crisp = isCrisp;
    Cover cover = Solid.Holds(ViewOf(painter)) ? Cover::Opaque : Cover::Blended;
    DrawStill(painter, _painting, cover, [&] {
        Paint(painter);
        for (Scenery* part : _still) {
            auto kept = painter.Keep();
            painter.now.place = painter.now.place * part->GetNode().Place();
            part->Paint(painter);
        }
    });
}

void Island::Paint(Painter& painter) {
    Scenery::Paint(painter);
    _ground.Draw(painter, ViewOf(painter), Cover::Opaque);
}

// Counter-clockwise from the lower left corner, and back to it.
std::vector<Island::Spoke> Island::Spokes() {
    constexpr Vec2 corners[]{
        {Field.x, Field.y}, {Field.Right(), Field.y}, {Field.Right(), Field.Top()}, {Field.x, Field.Top()}};
    std::vector<Spoke> spokes;
    for (int side = 0; side < 4; ++side) {
        Vec2 from = corners[side];
        Vec2 to = corners[(side + 1) % 4];
        Vec2 outwards = (to - from).Normalized().Rotated(-90);
        int steps = int(Distance(from, to) / SpokeGap);
        for (int i = 0; i < steps; ++i) spokes.push_back({Lerp(from, to, float(i) / float(steps)), outwards});
        for (int i = 0; i < SpokesInCorner; ++i)
            spokes.push_back({to, outwards.Rotated(90.f * float(i) / SpokesInCorner)});
    }
    spokes.push_back(spokes.front());
    return spokes;
}

// The ends reach further at the back than in front, which shows the cliff below them.
float Island::Reach(const Spoke& spoke) const {
    Vec2 place = spoke.from + spoke.outwards * Margin;
    float bays = Noise(place / 4.5f) * 1.1f + Noise(place / 1.3f) * .3f;
    float towardsBack = (spoke.from.y - Field.y) / Field.h;
    float sideways = spoke.outwards.x * spoke.outwards.x;
    return Margin + bays * (1 - .6f * std::max(0.f, spoke.outwards.y)) + sideways * (1.6f + 3.2f * towardsBack);
}

float Island::DistanceToEdge(Vec2 place) const {
    Vec2 nearest{std::clamp(place.x, Field.x, Field.Right()), std::clamp(place.y, Field.y, Field.Top())};
    if (nearest == place) return Margin;
    return Reach({nearest, (place - nearest).Normalized()}) - Distance(nearest, place);
}

void Island::MakeBare(Vec2 centre, float radius) {
    int last = int(centre.x + radius + NearBare);
    for (int x = int(centre.x - radius - NearBare); x <= last; ++x) _bare[x].push_back({centre, radius});
}

float Island::DistanceToBare(Vec2 place) const {
    auto near = _bare.find(int(place.x));
    if (near == _bare.end()) return NearBare;

    float nearest = NearBare;
    for (const Circle& circle : near->second) {
        Vec2 way{place.x - circle.centre.x, (place.y - circle.centre.y) / Flat};
        nearest = std::min(nearest, way.Length() - circle.radius);
    }
    return nearest;
}

Corner Island::GroundAt(Vec2 place) const {
    Vec2 seen{place.x, place.y / Flat};
    Color color = ColorAt(ground, Noise(seen / 9) * .65f + Noise(seen / 4) * .35f);
    float far = std::clamp((place.y - Field.y) / (Field.h + Margin), 0.f, 1.f);
    return {place, Lerp(color, haze.WithAlpha(1), haze.a * far * far)};
}

// A tooth of rock with a lit and a shaded face.
void Island::AddCrag(Vec2 top, Vec2 size, float light, Random& random) {
    auto at = [&](float across, float down) {
        return top + Vec2{(across + random.Range(-.05f, .05f)) * size.x, -down * random.Range(.85f, 1.15f) * size.y};
    };
    Vec2 left = top + Vec2{-size.x / 2, 1};
    Vec2 right = top + Vec2{size.x / 2, 1};
    Vec2 shoulder = at(.45f, .45f);
    Vec2 hip = at(.22f, .8f);
    Vec2 tip = at(0, 1.05f);
    _shapes.AddBlob({left, at(-.48f, .35f), at(-.28f, .7f), tip, hip, shoulder, right}, ColorAt(rock, light),
                    ColorAt(rock, light - .2f));
    _shapes.AddBlob({at(.12f, 0), at(.06f, .5f), tip, hip, shoulder, right}, ColorAt(rock, light - .2f),
                    ColorAt(rock, light - .32f));
}

void Island::AddCliff(const std::vector<Spoke>& spokes) {
    Random random(seed);
    for (const CragRow& row : CragRows) {
        std::vector<Vec2> tops;
        for (size_t i = 0; i < spokes.size(); i += row.every)
            if (spokes[i].from.y < CliffSeenUpTo) tops.push_back(Edge(spokes[i]));
        std::ranges::stable_sort(tops, std::greater(), &Vec2::y);

        for (Vec2 top : tops) {
            top.x *= 1 - row.inwards;
            AddCrag(top, {Pick(random, row.width), Pick(random, row.depth)}, row.light + random.Range(-.08f, .04f),
                    random);
        }
    }
}

void Island::AddTurf(const std::vector<Spoke>& spokes) {
    constexpr int Corners = 12;
    Random random(seed);
    for (const Spoke& spoke : spokes) {
        if (spoke.outwards.y > .5f) continue;

        Vec2 centre = Edge(spoke) - spoke.outwards * .3f - Vec2{0, .3f};
        Vec2 radius{random.Range(.45f, .65f), random.Range(.45f, .8f)};
        std::vector<Vec2> outline;
        for (int i = 0; i < Corners; ++i) outline.push_back(centre + Vec2{1, 0}.Rotated(360.f * i / Corners) * radius);
        _shapes.AddBlob(outline, turf, turf);
    }
}

void Island::AddMargin(const std::vector<Spoke>& spokes) {
    constexpr size_t SpokesInPiece = 12;
    constexpr float Shares[]{0, .5f, 1};
    for (size_t first = 0; first + 1 < spokes.size(); first += SpokesInPiece) {
        std::vector<Corner> corners;
        std::vector<Corner> fringe;
        for (size_t i = first; i <= first + SpokesInPiece && i < spokes.size(); ++i) {
            Vec2 edge = Edge(spokes[i]);
            for (float share : Shares) corners.push_back(GroundAt(Lerp(spokes[i].from, edge, share)));
            fringe.push_back(corners.back());
            fringe.push_back({edge + spokes[i].outwards * Shapes::Fringe, corners.back().color.WithAlpha(0)});
        }
        _ground.AddSheet(std::move(corners), int(std::size(Shares)));
        _shapes.AddSheet(std::move(fringe), 2);
    }
}

// In strips from front to back. They lap over the margin, whose corners lie elsewhere and would leave cracks.
void Island::AddField() {
    constexpr Vec2 Lap{1.002f, 1.006f};
    for (float x = Field.x; x < Field.Right(); x += GroundCell) {
        std::vector<Corner> corners;
        for (float y = Field.y; y <= Field.Top(); y += GroundCell) {
            corners.push_back(GroundAt(Vec2{x, y} * Lap));
            corners.push_back(GroundAt(Vec2{x + GroundCell, y} * Lap));
        }
        _ground.AddSheet(std::move(corners), 2);
    }
}
}
