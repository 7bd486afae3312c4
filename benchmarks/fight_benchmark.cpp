// A frame of a full fight without drawing: what moves, strikes, waits and burns.
#include <benchmark/benchmark.h>
#include "engine/game_loop.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics.h"
#include "engine/ui/puppet_view.h"

namespace Orvane {
namespace {

enum Layer { Bodies, Blows };

struct Fighter : Component {
    Ref<PuppetView> figure;
    Ref<Circle> blow;
    Vec2 target;
    float field = 1;  // radius of the ground on which all fight
    float health = 100;
    int blows = 0;
    FIELDS()

    void OnCreated() override {
        Hear(figure->onEvent, [this](std::string_view event) { blows += event == "Attack_Hit"; });
        Hear(blow->onEnter, [this](Circle&) { health -= .1f; });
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
            health -= 1;
        }
    }
};

void FullFight(benchmark::State& state) {
    const int units = int(state.range(0)), tweens = units * 5 / 2, waits = units * 5 / 2, timers = units * 6 / 10;
    Graphics graphics({.screen = {}, .puppets = SOURCE_FOLDER "/assets/puppets"});
    GameLoop loop({.date = DateTime()});
    Triggers::Get().LetMeet(Blows, Bodies);
    Node& world = (new Node("world", &loop.Root()))->Add(MakeComponent<World>()).GetNode();
    std::vector<Ref<Fighter>> fighters;
    for (int i = 0; i < units; ++i) {
        Node& node = *new Node("unit", &world, false);
        auto& fighter = node.Add(MakeComponent<Fighter>());
        fighter.field = .5f * std::sqrt(float(units));
        node.SetPosition(fighter.SomePlace());
        auto figure = MakeComponent<PuppetView>();
        figure->puppet = i % 10 ? "EntityEnemy" + std::to_string(i % 10) : "Hero1";
        fighter.figure = (new Node("figure", &node))->Add(std::move(figure));
        for (int layer : {Bodies, Blows}) {
            auto circle = MakeComponent<Circle>();
            circle->layer = layer, circle->radius = .5f;
            fighter.blow = (new Node("circle", &node))->Add(std::move(circle));
        }
        node.SetActive(true);
        fighters.push_back(fighter);
    }
    auto any = [&](int i) -> Fighter& { return *fighters[size_t(i) % fighters.size()]; };
    for (int i = 0; i < tweens; ++i)
        Animate(0.f, 1.f, .2f + float(i % 7) * .1f,
                [fighter = Ref<Fighter>(any(i))](float way) { fighter->health = way; })
            .Loops(-1)
            .Of(any(i));
    for (int i = 0; i < waits; ++i) any(i).enabled.Start([&] { return any(i).Burn(.3f + float(i % 11) * .1f); });
    for (int i = 0; i < timers; ++i) any(i).enabled.Start([&] { return any(i).Burn(0); });  // looked at in each frame
    loop.Advance(2);
    for (auto _ : state) loop.Frame(GameLoop::FrameLength);
}
BENCHMARK(FullFight)->Arg(50)->Arg(100)->Arg(200)->Unit(benchmark::kMicrosecond);
}
}
