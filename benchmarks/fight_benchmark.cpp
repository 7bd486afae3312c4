// A frame of a full fight: what moves, strikes, waits and burns, and what of it is seen.
#include <malloc.h>
#include "bare_call.h"
#include "core/app/program.h"
#include "engine/game_loop.h"
#include "engine/ui/canvas.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/graphics.h"
#include "engine/ui/puppet_view.h"
#include "engine/ui/sprite.h"
#include "limit.h"

namespace Orvane {
namespace {

enum Layer { Bodies, Blows };

struct Fighter : Component {
    Ref<PuppetView> figure;
    Ref<Circle> blow;
    Vec2 target;
    float field = 1;  // radius of the ground on which all fight
    float health = 1;
    int blows = 0;
    FIELDS()

    void OnCreated() override {
        Hear(figure->onEvent, [this](std::string_view event) { blows += event == "Attack_Hit"; });
        Hear(blow->onEnter, [this](Circle&) { health -= .01f; });
        figure->Play(InstanceId() % 2 ? "Move" : "Attack");
    }

    void OnStep() override {
        Vec2 at = GetNode().Position(), way = target - at;
        if (way.SquaredLength() < .1f) target = SomePlace();
        GetNode().SetPosition(at + way.Normalized() * (2 * GameClock::Get().Delta()));
        GetNode().sorting = {0, -int(at.y * 1000)};
        figure->mirrored = way.x < 0;
    }

    Vec2 SomePlace() const { return GameLoop::Get().random.InCircle(field); }

    Routine Burn(float seconds) {
        for (;;) {
            co_await Seconds(seconds);
            health -= .01f;
        }
    }
};

// The world of the game's own scene, in its place there. All else is switched off, so that no rule runs.
World& MakeRealWorld() {
    Node& scene = Prefabs::Get().Make("GameScene", nullptr);
    World& world = *scene.FindBelow<World>();
    for (Node* node = &world.GetNode(); node; node = node->Parent())
        for (Node* child : node->Children()) child->SetActive(world.GetNode().IsIn(*child));

    scene.SetParent(&GameLoop::Get().Root());
    return world;
}

struct Walker : Component {
    Vec2 target;
    FIELDS()

    void OnStep() override {
        Vec2 at = GetNode().Position(), way = target - at;
        if (way.SquaredLength() < .1f) target = GameLoop::Get().random.InCircle(5);
        GetNode().SetPosition(at + way.Normalized() * (2 * GameClock::Get().Delta()));
    }
};

// What the scene itself costs: units that only walk, among the idle objects of pools.
void WalkingUnits(benchmark::State& state) {
    constexpr int IdlePerUnit = 3;
    Program program({.date = FirstDate, .scene = ""});
    Node& world = MakeRealWorld().GetNode();
    int units = int(state.range(0));
    for (int i = 0; i < units; ++i) (new Node("unit", &world))->Add(MakeComponent<Walker>());
    Pools::Get().Prepare("FXAttack_Hit", world, units * IdlePerUnit);

    Times frames;
    for (auto _ : state) frames.Take([] { GameLoop::Get().Frame(GameLoop::FrameLength); });
    Limit(state, "us_for_100_units", frames.Median() * 1e8 / units, 30);
}

BENCHMARK(WalkingUnits)->Arg(50)->Arg(100)->Arg(200)->Iterations(2000)->Unit(benchmark::kMicrosecond);

class Fight {
public:
    Fight(int units, std::optional<Screen::Options> screen = {})
        : program({.date = FirstDate, .screen = screen, .scene = ""}) {
        Triggers::Get().LetMeet(Blows, Bodies);
        for (int i = 0; i < units; ++i) AddFighter(i, .5f * std::sqrt(float(units)));
        for (int i = 0; i < units * 5 / 2; ++i) {
            auto grow = [fighter = Ref<Fighter>(Any(i))](float way) { fighter->health = way; };
            Animate(0.f, 1.f, .2f + float(i % 7) * .1f, grow).Loops(-1).Of(Any(i));
            Any(i).enabled.Start([&] { return Any(i).Burn(.3f + float(i % 11) * .1f); });
        }
        for (int i = 0; i < units * 6 / 10; ++i)  // looked at in each frame
            Any(i).enabled.Start([&] { return Any(i).Burn(0); });
    }

    Fighter& Any(int i) { return *_fighters[size_t(i) % _fighters.size()]; }

    template <class T> T& Add(Node& parent, auto prepare) {
        auto made = MakeComponent<T>();
        prepare(*made);
        return (new Node("part", &parent))->Add(std::move(made));
    }

    Program program;
    Graphics& graphics = Graphics::Get();
    GameLoop& loop = GameLoop::Get();
    World& world = MakeRealWorld();

private:
    void AddFighter(int i, float field) {
        Node& node = *new Node("unit", &world.GetNode(), false);
        auto& fighter = node.Add(MakeComponent<Fighter>());
        fighter.field = field;
        node.SetPosition(fighter.SomePlace());
        fighter.figure = Add<PuppetView>(node, [&](PuppetView& view) {
            view.puppet = i % 10 ? "EntityEnemy" + std::to_string(i % 10) : "Hero" + std::to_string(1 + i / 10 % 4);
        });
        for (int layer : {Bodies, Blows})
            fighter.blow = Add<Circle>(node, [&](Circle& circle) {
                circle.SetLayer(layer);
                circle.radius = .5f;
            });
        node.SetActive(true);
        _fighters.push_back(fighter);
    }

    std::vector<Ref<Fighter>> _fighters;
};

void FullFight(benchmark::State& state) {
    Fight fight(int(state.range(0)));
    fight.loop.Advance(2);
    Times frames;
    for (auto _ : state) frames.Take([&] { fight.loop.Frame(GameLoop::FrameLength); });
    Limit(state, "us_for_100_units", frames.Median() * 1e8 / double(state.range(0)), 300);
}

BENCHMARK(FullFight)->Arg(50)->Arg(100)->Arg(200)->Iterations(2000)->Unit(benchmark::kMicrosecond);

void AnHourOfFighting(benchmark::State& state) {
    Fight fight(50);
    fight.loop.Advance(60);
    size_t before = mallinfo2().uordblks;
    for (auto _ : state) fight.loop.Advance(3600);
    Limit(state, "kb_more", (double(mallinfo2().uordblks) - double(before)) / 1024, 64);
}

BENCHMARK(AnHourOfFighting)->Iterations(1)->Unit(benchmark::kSecond);

// With a map, shadows, health bars and effects, against one bare call with the same triangles.
void DrawFullFight(benchmark::State& state) {
    Fight fight(100, Screen::Options{.width = 540, .height = 960, .offscreen = true});
    Node& world = fight.world.GetNode();
    for (const char* layer : {"1-sky", "2-ridge", "3-ground", "4-props"})
        fight.Add<Sprite>(world, [&](Sprite& map) { map.picture = std::string("maps/1-") + layer; }).GetNode().sorting =
            Sorting{-1, 0};
    const char* effects[]{"hit-spark", "fire-blast", "heal", "poison-cloud", "thunder"};
    for (int i = 0; i < 100; ++i) {
        Node& unit = fight.Any(i).GetNode();
        fight
            .Add<Sprite>(unit,
                         [](Sprite& bar) {
                             bar.color = Color::Hex(0xE8505B);
                             bar.size = {1, .1f};
                         })
            .GetNode()
            .SetPosition({0, 1.8f});
        if (i % 5 == 0)
            fight.Add<EffectView>(unit, [&](EffectView& view) { view.effect = effects[i / 5 % 5]; }).GetNode().sorting =
                Sorting{1, 0};
    }
    Screen& screen = fight.graphics.GetScreen();
    Painter& painter = fight.graphics.GetPainter();
    auto paint = [&] {
        fight.graphics.pictures.Update(screen.Detail());
        painter.Begin();
        fight.world.DrawAll(painter);
        painter.End();
        AwaitRenderer(screen);
    };
    fight.loop.Advance(.2);
    paint();
    fight.graphics.pictures.Finish();
    paint();
    Painter::Recording triangles;
    painter.Record(&triangles);
    paint();
    painter.Record(nullptr);
    if (const char* file = std::getenv("PICTURE")) screen.Take().Save(file);

    Times painted, bare;
    for (auto _ : state) {
        painted.Take(paint);
        bare.Take([&] { DrawBare(screen, fight.graphics.pages, triangles); });
        state.SetIterationTime(painted.Last());
    }
    state.counters["triangles"] = painter.Triangles();
    Limit(state, "times_bare_call", painted.Median() / bare.Median(), 1.3);
    Limit(state, "calls", painter.Calls(), 39);
}

BENCHMARK(DrawFullFight)->Iterations(100)->UseManualTime()->Unit(benchmark::kMillisecond);
}
}
