#include "battle/technique.h"

#include "battle/dialog_box.h"
#include "battle/technique_text.h"
#include "engine/ui/canvas.h"
#include "stage/orv_game.h"
#include "stats/cc_type.h"
#include "stats/role_stat_system.h"
#include "support/battlefield.h"
#include "support/played_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
class DuringAStage : public Battlefield {
protected:
    DuringAStage() {
        main->GetRoleStatSystem().SetCachedValue({.hp = 1000});
        game._roleEntity = &hero;
        game._isPlaying = true;
    }

    static void Drop(TechniqueType type, Vec2 place) {
        ORVObjectPool::Instance()->PopComponentFromPool<Technique>("Technique")->Init(type, .5f, place);
    }

    ORVGame& game = ORVGame::Instance() ? *ORVGame::Instance() : Make<ORVGame>();
    RoleEntity& hero = dynamic_cast<RoleEntity&>(Spawn("RoleEntity"));
};

TEST_F(DuringAStage, APickUpIsCollectedOnceItHasLandedNearTheHero) {
    hero._hp = 100;
    Drop(TechniqueType::Heal, {2, 0});
    Drop(TechniqueType::Atk, {6, 0});
    PlayFor(.75);
    EXPECT_EQ(hero.GetHp(), 100) << "it is still in the air";

    PlayFor(1);
    EXPECT_EQ(hero.GetHp(), 400);
    EXPECT_EQ(CountOut("Technique"), 1);

    main->GetRoleStatSystem().SetCachedValue({.hp = 1000, .auto_gimmick = 1});
    ASSERT_TRUE(PlayUntil([&] { return hero.Has(eCCType::TechniqueAtk); }, .2));
    PlayFor(29.5);
    EXPECT_TRUE(hero.Has(eCCType::TechniqueAtk));
    PlayFor(1);
    EXPECT_FALSE(hero.Has(eCCType::TechniqueAtk));
    expectedErrors = !Prefabs::Get().Has("FXTechniqueUse");
}

TEST_F(DuringAStage, HealingComesFlyingOnceTheHeroCanUseAllOfIt) {
    main->GetRoleStatSystem().SetCachedValue({.hp = 1000, .auto_gimmick = 1});
    for (float away : {2, 8}) {
        Drop(TechniqueType::Heal, {away, 0});
        for (auto [before, after] : {std::pair(1000, 1000), {750, 750}, {0, 0}, {690, 990}}) {
            hero._hp = before;
            PlayFor(3);
            EXPECT_EQ(hero.GetHp(), after) << away;
        }
    }
    expectedErrors = !Prefabs::Get().Has("FXTechniqueUse");
}

TEST_F(DuringAStage, PickUpsGoWithTheStageAndGiveNothing) {
    Drop(TechniqueType::Cool, {2, 0});
    PlayFor(.6);
    game._isPlaying = false;
    PlayFor(.1);
    EXPECT_EQ(CountOut("Technique"), 0);

    game._isPlaying = true;
    Drop(TechniqueType::Cool, {-8, 0});
    PlayFor(3);
    EXPECT_EQ(hero._ccEntity->GetBuffCnt(), 0);
    EXPECT_EQ(CountOut("Technique"), 1);
}

TEST_F(DuringAStage, ASpeechBubbleCountsOnlyRunningPlay) {
    hero.Speech("It’s mine", 1, 1, /*overwrite=*/true);
    game._isPlaying = false;
    PlayFor(3);
    auto* bubble = ORVObjectPool::Instance()->GetNode().FindBelow<DialogBox>();
    EXPECT_EQ(bubble->GetNode().FindBelow<Text>()->Shown(), "It's mine");

    int closings = 0;
    bubble->OnClose = [&] { ++closings; };
    game._isPlaying = true;
    PlayFor(.9);
    EXPECT_TRUE(hero.IsSpeeching());
    PlayFor(.2);
    EXPECT_FALSE(hero.IsSpeeching());
    EXPECT_EQ(closings, 1);
}

TEST_F(DuringAStage, NothingIsSaidAboutTheLandBefore) {
    hero.Speech("Sand in my boots!", 3, 1, /*overwrite=*/false);
    hero.Speech("And in my cape!", 3, 1, /*overwrite=*/false);
    PlayFor(.5);
    EXPECT_TRUE(hero.IsSpeeching());

    ++game._targetBossIdx;
    PlayFor(.1);
    EXPECT_FALSE(hero.IsSpeeching());
    hero.Speech("My nose glitters!", 3, 1, /*overwrite=*/false);
    PlayFor(.1);
    EXPECT_TRUE(hero.IsSpeeching());

    game._stageType = eStageType::Gold;
    PlayFor(.1);
    EXPECT_FALSE(hero.IsSpeeching());
}

class PickUpsOnTheHud : public PlayedGame {
protected:
    static Rect AreaOfSign(const Node& pointer) { return AreaOnScreen(*pointer.FindChild("_sign")); }
};

TEST_F(PickUpsOnTheHud, ArePointedAtFromTheEdgeOrBesideItsKeysAndApartFromEachOther) {
    constexpr float far = 12, nextToTheGift = 9;
    StartFight();
    ORVGame::Hero()->_updateLock = ORVGame::Hero()->_protected = true;
    Vec2 hero = ORVGame::Hero()->GetPosition();
    const std::pair<TechniqueType, Vec2> pickUps[] = {{TechniqueType::Heal, {-far, 0}},
                                                      {TechniqueType::Atk, {-far, .5f}},
                                                      {TechniqueType::Cool, {far, 0}},
                                                      {TechniqueType::AtkSpd, {far, nextToTheGift}}};
    for (auto [type, way] : pickUps)
        ORVObjectPool::Instance()->PopComponentFromPool<Technique>("Technique")->Init(type, 0, hero + way);
    PlayFor(3);

    std::vector<Node*> pointers = FindAll("TechniqueFinder");
    ASSERT_EQ(pointers.size(), std::size(pickUps));
    int atTheEdge = 0;
    for (const Node* pointer : pointers) {
        Rect sign = AreaOfSign(*pointer);
        float toEdge = Screen::Canvas.w / 2 - std::max(std::abs(sign.x), std::abs(sign.Right()));
        atTheEdge += toEdge < 60;
        EXPECT_LT(toEdge, 200);
        EXPECT_FALSE(sign.Meets(AreaOnScreen(Find("_goDailyRewardBtn"))));
        for (const Node* other : pointers) EXPECT_TRUE(other == pointer || !sign.Meets(AreaOfSign(*other)));
    }
    EXPECT_EQ(atTheEdge, 3);
}

TEST_F(PickUpsOnTheHud, SayWhatTheyGiveBesideTheKeys) {
    StartWithoutMonsters();
    float keys = AreaOnScreen(Find("_goDailyRewardBtn")).x;
    ORVObjectPool& pool = *ORVObjectPool::Instance();
    for (float side : {-1, 1}) {
        auto* pickUp = pool.PopComponentFromPool<Technique>("Technique");
        PutAt(pickUp->GetNode(), {side * Screen::Canvas.w / 2, 0});
        Node* hud = GameUIController::Instance()->gameUICanvas.Get();
        auto* caption = pool.PopComponentFromPool<TechniqueText>("TechniqueText", hud);
        caption->Init(*pickUp);

        auto* text = caption->GetNode().FindBelow<Text>();
        float edge = std::abs(PlaceOnScreen(text->GetNode()).x) + text->Wish(Axis::X, 0) / 2;
        EXPECT_LT(edge, keys) << text->Shown();
        EXPECT_GT(edge, keys - 50) << "it stays as near as it can";
    }
}

TEST_F(PickUpsOnTheHud, SayItApartFromTheHerosOwnWordsAndFromEachOther) {
    StartWithoutMonsters();
    RoleEntity& hero = *ORVGame::Hero();
    hero.Speech("Sand in my boots. Sand in my cape!", 2, 1.3f, /*overwrite=*/false);
    PlayFor(.5);

    std::vector<float> heights;
    for (float above : {0.f, .8f, 1.6f, 2.4f}) {
        auto* pickUp = ORVObjectPool::Instance()->PopComponentFromPool<Technique>("Technique");
        pickUp->GetNode().SetPosition(hero.GetPosition() + Vec2{0, above});
        Node* hud = GameUIController::Instance()->gameUICanvas.Get();
        auto* caption = ORVObjectPool::Instance()->PopComponentFromPool<TechniqueText>("TechniqueText", hud);
        caption->Init(*pickUp);
        PlayFor(.1);

        const Camera& camera = ORVGame::Instance()->_mainCamera->camera;
        Rect words = Rect::Around(camera.ToCanvas(hero.Words()->Centre()), hero.Words()->Size() * camera.Scale());
        Rect line = AreaOnScreen(caption->GetNode().FindBelow<Text>()->GetNode());
        EXPECT_FALSE(words.Meets(line)) << above;
        for (float other : heights) EXPECT_GT(std::abs(line.y - other), line.h - 1) << above;
        heights.push_back(line.y);
    }
}
}
}
