#include "battle/dialog_box.h"
#include "battle/role_entity.h"
#include "engine/application.h"
#include "field/follower_controller.h"
#include "missions/screens/ui_mission.h"
#include "stage/orv_game.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using KeyOverTheHero = PlayedGame;

Color ColorAt(const Snapshot& picture, Vec2 place) {
    float scale = float(picture.width) / Screen::Canvas.w;
    return picture.At(int((place.x - Screen::Canvas.x) * scale), int((Screen::Canvas.Top() - place.y) * scale));
}

TEST_F(KeyOverTheHero, LetsHimBeSeenAndIsStillPressed) {
    UseScreen();
    StartFight();
    PlayFor(1);

    Vec2 key = AreaOnScreen(Find("_goDailyRewardBtn")).Centre();
    auto lookAtKey = [key] { return ColorAt(Application::Get().Draw(), key); };
    Node& hero = ORVGame::Hero()->GetNode();
    const Camera& camera = FollowerController::Instance()->GetCamera();

    hero.SetWorldPosition(camera.position);
    Color whole = lookAtKey();
    hero.SetWorldPosition(camera.ToWorld(key) - Vec2{0, 1});
    EXPECT_NE(lookAtKey(), whole);

    Click("_goDailyRewardBtn");
    EXPECT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogDailyReward); }, 1));
}

TEST_F(KeyOverTheHero, DoesNotMixItsTextWithHisWords) {
    UseScreen();
    StartWithoutMonsters();
    UIMission::Instance()->Unfold();
    RoleEntity& hero = *ORVGame::Hero();
    hero.Speech("Sand in my boots. Sand in my cape!", 3, 1.3f, /*overwrite=*/true);
    PlayFor(.5);

    const Camera& camera = FollowerController::Instance()->GetCamera();
    Rect card = AreaOnScreen(Find("UIMission/_card"));
    hero.GetNode().Shift(camera.ToWorld(card.Centre()) - hero.Words()->Centre());
    PlayFor(.02);

    Rect words = Rect::Around(camera.ToCanvas(hero.Words()->Centre()), hero.Words()->Size() * camera.Scale());
    Rect shared = card.Cut(words);
    Snapshot covered = Application::Get().Draw();
    UIMission::Instance()->Hide();
    Snapshot bare = Application::Get().Draw();

    float trace = 0;
    for (float x = shared.x; x < shared.Right(); ++x)
        for (float y = shared.y; y < shared.Top(); ++y)
            trace = std::max(trace, std::abs(ColorAt(covered, {x, y}).g - ColorAt(bare, {x, y}).g));
    EXPECT_GT(trace, 0) << "it does not lie over them";
    EXPECT_LT(trace, .25f);
}
}
}
