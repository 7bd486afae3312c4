#include "battle/role_entity.h"
#include "engine/application.h"
#include "field/follower_controller.h"
#include "stage/orv_game.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using KeyOverTheHero = PlayedGame;

TEST_F(KeyOverTheHero, LetsHimBeSeenAndIsStillPressed) {
    UseScreen();
    StartFight();
    PlayFor(1);

    Vec2 key = AreaOnScreen(Find("_goDailyRewardBtn")).Centre();
    auto lookAtKey = [key] {
        Snapshot picture = Application::Get().Draw();
        float scale = float(picture.width) / Screen::Canvas.w;
        return picture.At(int((key.x - Screen::Canvas.x) * scale), int((Screen::Canvas.Top() - key.y) * scale));
    };
    Node& hero = ORVGame::Hero()->GetNode();
    const Camera& camera = FollowerController::Instance()->GetCamera();

    hero.SetWorldPosition(camera.position);
    Color whole = lookAtKey();
    hero.SetWorldPosition(camera.ToWorld(key) - Vec2{0, 1});
    EXPECT_NE(lookAtKey(), whole);

    Click("_goDailyRewardBtn");
    EXPECT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogDailyReward); }, 1));
}
}
}
