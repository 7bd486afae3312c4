#include <gtest/gtest.h>

#include "core/app/program.h"
#include "core/main_controller.h"
#include "data/tables/collection_rows.h"
#include "field/bg_spawner.h"
#include "field/follower_controller.h"
#include "field/ortho_parallax_controller.h"

namespace Orvane {
namespace {

// The battle's world with nothing in it but its backgrounds and a hero to follow.
struct Field {
    explicit Field(std::optional<Screen::Options> screen = {})
        : program(
              {.date = FirstDate, .screen = screen, .scene = "", .prefabs = {SOURCE_FOLDER "/tests/assets/prefabs"}}) {}

    void GoTo(Vec2 place) {
        follower.playerObject->SetPosition(place);
        follower.ForceMove(place);
        program.application.Play(1. / 30);
    }

    Program program;
    Node& world = Prefabs::Get().Make("BareField", &GameLoop::Get().Root());
    BGSpawner& spawner = *world.FindBelow<BGSpawner>();
    FollowerController& follower = *world.Find<FollowerController>();
};

TEST(Backgrounds, EachKindOfStageShowsItsOwnAndOnlyThat) {
    Field field;
    auto& main = (new Node("main", &GameLoop::Get().Root()))->Add(MakeComponent<MainController>());

    struct Case {
        eStageType type;
        int land, weaponClass;
        const char* shown;
    };
    using enum eStageType;
    for (auto [type, land, weaponClass, shown] : {Case{Wave, 0, 0, "WindmillMeadow"},
                                                  {Wave, 6, 0, "SkyvanderRuins"},
                                                  {Tutorial, 0, 0, "WindmillMeadow"},
                                                  {Gold, 0, 0, "GoldVault"},
                                                  {Relics, 0, 0, "RelicShrine"},
                                                  {Relics, 0, 0, "RelicShrine"},
                                                  {Master, 0, 3, "GriffinArena"},
                                                  {Master, 0, 5, "AmberWood"}}) {
        TitleSpecData title{.weapon_class = weaponClass};
        main.session._sellectedDungeonMasterTitleSpec = &title;
        field.spawner.Show(type, land);

        EXPECT_EQ(field.spawner.Current()->GetNode().name, shown);
        EXPECT_EQ(std::ranges::count_if(field.spawner.GetNode().Children(), &Node::IsActive), 1) << shown;
    }
    EXPECT_EQ(field.spawner.GetNode().Children().size(), 6u) << "each is made once";
}

TEST(Backgrounds, FarLayersGoAlongWithTheHero) {
    Field field;
    field.GoTo({6, 2});
    BGLayer& layer = *field.world.FindBelow<BGLayer>();
    EXPECT_EQ(layer.GetNode().Position(), Vec2(6 * layer.speedOverCam, 0));

    field.spawner.Show(eStageType::Wave, 0);
    EXPECT_EQ(layer.GetNode().Position(), Vec2());
}

TEST(Backgrounds, NoPlaceOfTheCameraSeesAGap) {
    constexpr uint32_t Unpainted = 0x1E1224;  // what a picture begins with
    // The field's corners, its ends after the walk of a clear, and the far ends of a rush and a rebirth.
    constexpr Vec2 places[]{{0, 0}, {-33, -11}, {33, -11}, {-33, 11}, {33, 11}, {38.2f, 0}, {108, 16}, {-108, -11}};
    for (auto [width, height] : {std::pair{135, 240}, {1000, 200}}) {
        Field field(Screen::Options{.width = width, .height = height, .offscreen = true});
        std::set<std::string> addresses(field.spawner.backgroundPrefabs.begin(), field.spawner.backgroundPrefabs.end());
        for (auto& address : field.spawner.masterDungeonBackgroundPrefabs) addresses.insert(address);
        field.spawner.GetNode().SetActive(false);

        for (const std::string& address : addresses) {
            Node& background = Prefabs::Get().Make(address, &field.world);
            for (Vec2 place : places) {
                field.GoTo(place);
                auto isGap = [](uint32_t pixel) { return (pixel & 0xFFFFFF) == Unpainted; };
                EXPECT_EQ(std::ranges::count_if(field.program.application.Draw().pixels, isGap), 0)
                    << address << " from " << place.x << ", " << place.y << " in a window " << width << " wide";
                EXPECT_LE(Graphics::Get().GetPainter().Calls(), 14) << address;
            }
            background.Destroy();
        }
    }
}

TEST(Backgrounds, TreesStandOutsideTheFieldAndAreSortedLikeUnits) {
    Field field(Screen::Options{.width = 135, .height = 240, .offscreen = true});
    field.GoTo({});
    std::vector<Props*> all;
    field.world.CollectBelow(all);

    int inFront = 0;
    for (Props* props : all) {
        if (!props->standing || props->around.x != 0) continue;
        for (Node* tree : props->GetNode().Children()) {
            EXPECT_EQ(tree->sorting->layer, 0);
            EXPECT_GE(std::abs(tree->sorting->order), 11000);
            EXPECT_EQ(tree->sorting->order > 0, props->around.y < 0);
            inFront += tree->sorting->order > 0;
        }
    }
    EXPECT_GT(inFront, 10);
}
}
}
