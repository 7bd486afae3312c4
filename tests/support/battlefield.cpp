#include "battlefield.h"

namespace Orvane {

Battlefield::Battlefield(const std::string& field) {
    Play();
    Prefabs::Get().Make(field, &loop.Root());
}

Battlefield::~Battlefield() {
    auto errors = log.Lines(LogLevel::Error);
    EXPECT_EQ(errors.size(), expectedErrors) << testing::PrintToString(errors);
}

Entity& Battlefield::Spawn(const std::string& prefab, Vec2 place, Stat stats) {
    Entity& unit = *ORVMonsterPool::Instance()->PopComponentFromPool<Entity>(prefab);
    unit._stats = stats;
    unit.GetNode().SetPosition(place);
    unit.GetNode().SetActive(true);
    loop.Advance(2 * GameLoop::FrameLength);
    return unit;
}
}
