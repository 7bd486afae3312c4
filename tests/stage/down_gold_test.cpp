#include "stage/down_gold.h"

#include "effects/effect_controller.h"
#include "stage/game_controller.h"
#include "support/hero_field.h"

namespace Orvane {
namespace {
using Coins = HeroField;

TEST_F(Coins, ReachTheCounterFromAnywhereBeforeTheirTimeIsUp) {
    Node& icon = MakeOnCanvas("StatusIcon");
    icon.SetPosition({96, 864});
    GameController::Instance()->_tsGoldDropPos = Ref(icon);

    for (Vec2 start : {Vec2{0, 0}, Vec2{-6, -9}, Vec2{1.5f, 8}, Vec2{6, 12}}) {
        Lease<Node> coin = EffectController::CreateFx("DownGold");
        coin->Find<DownGold>()->Init(start);
        Node& node = *coin;

        ASSERT_TRUE(PlayUntil([&] { return !coin; }, 2.4));
        EXPECT_LE(Distance(node.WorldPosition(), {1, 9}), .35f) << start.x;
        EXPECT_GT(CountOut("Ui_GoldGoal"), 0);
    }
}
}
}
