#include "battle/orv_pool.h"
#include "core/event_manager.h"
#include "data/save/abilities/ability.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/canvas.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"
#include "support/running_game.h"
#include "ui/ability_slot.h"
#include "ui/button_currency.h"
#include "ui/button_long_press.h"
#include "ui/color_changer_game_slider.h"
#include "ui/effective_scroll.h"
#include "ui/flourishes.h"
#include "ui/fx_reward_ss.h"
#include "ui/marker_world_map.h"
#include "ui/navigator.h"
#include "ui/rect_transform_extensions.h"
#include "ui/select_team.h"
#include "ui/slot_rune.h"
#include "ui/stat_line.h"
#include "ui/ui_element_currency.h"
#include "ui/ui_power_text.h"

namespace Orvane {
namespace {
using State = ButtonCommon::State;

struct NumberCell : EffectiveScrollItem<int> {
    void UpdateView(const int& number) override { _number->Set(std::to_string(number)); }

    Ref<Text> _number;
    FIELDS(_number)
};
COMPONENT(NumberCell)

class SharedWidgets : public RunningGame {
protected:
    SharedWidgets() {
        Play();
        Make<HelperNavigation>();
        screen = MakeOnCanvas("SharedWidgets");
        PlayFor(.1);
    }

    Ref<Node> screen;
    TimeScale::Hold paused = GameClock::Get().scale.Ask(TimePriority::Pause, 0);  // screens go on all the same
};

TEST_F(SharedWidgets, ARedDotFollowsItsPresentPathOnly) {
    auto& dot = Find<UINotification>("dot");
    int shows = 0;
    auto heard = dot.onShow.Subscribe([&] { ++shows; });
    EXPECT_FALSE(IsShown("dot/notiImage"));

    main->SetNotification("shop/gemfree", true);
    main->SetNotification("shop/gemfree", true);
    EXPECT_TRUE(IsShown("dot/notiImage"));
    EXPECT_EQ(shows, 1);

    Find<UINotification>("parentDot").Hide();
    EXPECT_TRUE(IsShown("parentDot/notiImage"));
    dot.Hide();
    EXPECT_FALSE(IsShown("parentDot/notiImage"));

    dot.SetKey("role/elite");
    main->SetNotification("shop/gemfree", true);
    EXPECT_FALSE(IsShown("dot/notiImage"));
    main->SetNotification("role/elite", true);
    EXPECT_TRUE(IsShown("dot/notiImage"));

    dot.SetKeyMultiple({"Rush", "AutoBtn"});
    EXPECT_FALSE(IsShown("dot/notiImage"));
    EXPECT_EQ(dot.Key(), "role/elite");
    dot.SetKeyMultiple({"Rush", "shop"});
    EXPECT_EQ(dot.Key(), "shop");

    dot.GetNode().Destroy();
    main->SetNotification("shop/gemfree", false);
    EXPECT_EQ(shows, 3);
}

TEST_F(SharedWidgets, AButtonWearsTheLookOfItsStateAndClicksInEach) {
    auto& button = Find<ButtonCommon>("states");
    int first = 0, last = 0;
    button.AddListener([&] { ++first; });
    button.AddListener([&] { ++last; });

    button.SetState(State::Negative);
    button.SetState(State::None);
    EXPECT_EQ(button._face->picture, "button-red");
    EXPECT_EQ(button._label->GetKey(), "button_exit");

    button.SetState(State::Disabled);
    EXPECT_EQ(button._face->picture, "button-grey");
    Click("states");
    EXPECT_EQ(first, 0);
    EXPECT_EQ(last, 2);

    button.SetState(State::Enabled);
    EXPECT_EQ(button._face->picture, "button-orange");
    EXPECT_EQ(button._label->GetKey(), "button_stay");
}

TEST_F(SharedWidgets, PricesShowWhetherThePlayerCanPay) {
    PlayFor(.5);
    auto& buy = Find<ButtonCurrency>("buy");
    buy.UpdateButton(1000);
    Find<BoxCurrency>("ownedAndPrice").UpdatePrice(1000);
    for (auto [gold, text, color, state] : {std::tuple{999, "999/1,000", 0xC01616, State::Disabled},
                                            std::tuple{1000, "1,000/1,000", 0x434D53, State::Enabled}}) {
        player->SetGold(gold);
        EXPECT_EQ(TextAt("ownedAndPrice/currencyValue"), text);
        EXPECT_EQ(Find<Text>("ownedAndPrice/currencyValue").Style().color, Color::Hex(color));
        EXPECT_EQ(buy.ButtonState(), state);
    }

    buy.UpdateButton(5000, State::Positive);
    player->SetGold(1);
    EXPECT_EQ(buy.ButtonState(), State::Positive);

    int payments = 0;
    buy.OnEventSubCurrency = [&](ButtonCurrency&) { ++payments; };
    buy.Click();
    buy.Click();
    EXPECT_EQ(payments, 1);
    PlayFor(.2);
    Click("buy");
    EXPECT_EQ(payments, 2);
}

TEST_F(SharedWidgets, CountersFollowTheWalletBeyond32Bits) {
    player->SetGold(2000);
    EXPECT_EQ(TextAt("balance/currencyValue"), "2,000");
    PlayFor(.15);
    EXPECT_GT(TextAt("gold/amount"), "1,300");
    EXPECT_LT(TextAt("gold/amount"), "1,700");
    PlayFor(.2);
    EXPECT_EQ(TextAt("gold/amount"), "2,000");

    player->SetGold(5'200'000'000);
    PlayFor(.4);
    EXPECT_EQ(TextAt("gold/amount"), "5.2 B");
    EXPECT_EQ(TextAt("gems/amount"), "0");
}

TEST_F(SharedWidgets, ALongPressRepeatsEverFasterAndEndsWithoutAClick) {
    auto& button = Find<ButtonLongPress>("train");
    std::map<double, int> firings;  // by frame
    int clicks = 0;
    auto heard = button.onLongPress.Subscribe([&] { ++firings[GameClock::Get().RealNow()]; });
    button.OnClick([&] { ++clicks; });

    Hold("train", .3);
    EXPECT_EQ(firings.size(), 1u);
    EXPECT_EQ(clicks, 1);

    firings.clear();
    Hold("train", 2);
    EXPECT_EQ(clicks, 1);
    for (auto [step, count] : {std::pair{0, 1}, {7, 1}, {8, 2}, {26, 8}, {27, 9}, {80, 9}})
        EXPECT_EQ(std::next(firings.begin(), step)->second, count) << step;

    int left = 100;
    auto runsOut = button.onLongPress.Subscribe([&] { button.SetInteractable(--left > 0); });
    Hold("train", 2);
    EXPECT_EQ(left, 0);
}

TEST_F(SharedWidgets, PressedButtonsChangeShapeAndComeToRest) {
    for (auto [name, held] : {std::pair{"squashes", Vec2{.95f, 1.05f}}, {"bounces", Vec2{.9f, .9f}}}) {
        Node& button = Find(name);
        Touches::Get().Press(0, PlaceOnScreen(button));
        PlayFor(.2);
        EXPECT_LT(Distance(button.Scale(), held), .001f) << name;

        Touches::Get().Release(0, PlaceOnScreen(button));
        PlayFor(.4);
        EXPECT_EQ(button.Scale(), (Vec2{1, 1})) << name;
    }
}

TEST_F(SharedWidgets, AButtonThatIsPressedWhileItSpringsUpStillGrowsToItsSize) {
    Node& button = Find("squashes");
    SpringFrom(button, 0, /*seconds=*/.2f);
    PlayFor(.1);
    Click("squashes");
    PlayFor(.5);
    EXPECT_EQ(button.Scale(), (Vec2{1, 1}));
}

TEST_F(SharedWidgets, AnIconBouncesUntilItsFirstPressAndATextBlinksAgainWhenShownAgain) {
    PlayFor(1);
    EXPECT_GT(Find("event").Scale().x, 1);
    Click("event");

    screen->SetActive(false);
    screen->SetActive(true);
    PlayFor(.5);
    EXPECT_EQ(Find("event").Scale().x, 1);
    EXPECT_NEAR(Find<Text>("blinks").Style().color.a, .3f, .05f);
}

TEST_F(SharedWidgets, TheGuideLeadsFromTapToTapAndEndsAtAnotherButton) {
    auto guide = Navigator::Instance();
    auto pointsAt = [](std::string_view target) {
        PlayFor(.1);
        return IsShown("Navigator/image") && AreaOnScreen(Find(target)).Holds(PlaceOnScreen(Find("Navigator/image")));
    };

    guide->StartNavigate({"first", "second"});
    EXPECT_TRUE(pointsAt("states"));
    Click("states");
    EXPECT_TRUE(pointsAt("squashes"));
    Click("squashes");
    EXPECT_FALSE(pointsAt("squashes"));

    guide->StartNavigate({"first", "second"});
    Click("buy");
    EXPECT_FALSE(pointsAt("states"));

    guide->StartNavigate({"dungeon_3"});
    EXPECT_TRUE(log.Has("given key is not exist : dungeon_3"));

    guide->StartNavigate({"first"});
    EXPECT_TRUE(pointsAt("states"));

    Find("states").SetActive(false);
    PlayFor(.1);
    EXPECT_FALSE(IsShown("Navigator/image"));
}

TEST_F(SharedWidgets, TabsMadeFromKeysTellOfEachChangeButNotOfALockedOne) {
    auto& tabs = Find<SelectTeam>("tabs");
    std::vector<int> told;
    tabs.OnEventChangeIndex = [&] { told.push_back(tabs.CurrentSelectedTabIndex()); };
    tabs.isLocked = [](int tab) { return tab == 3; };

    Click("tabs/_tabs[1]");
    Click("tabs/_tabs[2]");
    tabs.ForceMove(1);
    EXPECT_EQ(told, (std::vector{2, 1}));
}

TEST_F(SharedWidgets, SeparatorsStandOnlyBetweenShownRows) {
    auto& stats = *Find("stats").Find<StatLine>();
    auto shown = [&] {
        stats.UpdateGird();
        std::string names;
        for (Node* child : stats.GetNode().Children())
            if (child->IsSwitchedOn()) names += child->tag == "Line" ? "|" : child->name;
        return names;
    };

    Node& middle = Find("stats/b");
    middle.SetActive(false);
    EXPECT_EQ(shown(), "a|c");
    middle.SetActive(true);
    EXPECT_EQ(shown(), "a|b|c");
}

TEST_F(SharedWidgets, AListGrowsWithItsEntries) {
    auto& list = Find<EffectiveScroll>("list");
    list.SetCellDatas<NumberCell>(std::vector{1, 2, 3});
    EXPECT_EQ(list.MaxOffset(), 4 * 80 - 230);

    list.SetCellDatas<NumberCell>(std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9});
    list.SetPosition(1);
    EXPECT_EQ(list.CellOf(8)->Find<NumberCell>()->_number->Shown(), "9");
    EXPECT_EQ(list.CellOf(8)->Area().w, list.GetNode().Area().w);
}

TEST_F(SharedWidgets, AnInsetMovesOneEdge) {
    Node& label = Find("gold/amount");
    Rect before = AreaOnScreen(label);

    RectTransformExtensions::SetLeft(label, 10);
    EXPECT_FLOAT_EQ(AreaOnScreen(label).x, AreaOnScreen(Find("gold")).x + 10);
    EXPECT_FLOAT_EQ(AreaOnScreen(label).Right(), before.Right());
}

TEST_F(SharedWidgets, SlotsAreLockedUntilTheirLevel) {
    auto& rune = Find<SlotRune>("runes[0]");
    for (int level : {50, 51}) {
        EXPECT_EQ(rune.SetToLock(4, level), level == 51);
        EXPECT_EQ(IsShown("runes[0]/notiImage"), level == 51);
        EXPECT_EQ(IsShown("runes[0]/lockIcon"), level == 50);
    }

    auto ability = std::make_shared<Ability>(3);
    for (int level : {0, 7}) {
        ability->level = level;
        Find<AbilitySlot>("abilities[0]").SetSlot(ability);
        EXPECT_EQ(IsShown("abilities[0]/lockIcon"), level == 0);
        EXPECT_EQ(IsShown("abilities[0]/abilityLevel"), level > 0);
    }
    EXPECT_EQ(TextAt("abilities[0]/abilityLevel"), "7");
}

TEST_F(SharedWidgets, ABarOfLayersShowsTheNextOneBehindAllButTheLast) {
    auto& bar = Find<ColorChangerGameSlider>("layers");
    auto& behind = Find<Image>("behindFillRect");

    Color next = behind.color;
    bar.ChangeFill(false);
    EXPECT_EQ(bar._bar->color, next);
    EXPECT_NE(behind.color, next);

    bar.ChangeFill(true);
    EXPECT_EQ(behind.color.a, 0);
}

TEST_F(SharedWidgets, APinStandsAtItsShareOfItsArea) {
    int box = tables->Spec().spec_cage.back().id;
    std::vector areas{WorldData({.id = 2, .wave = 100, .reward_2 = box, .reward_2_cnt = 1}),
                      WorldData({.id = 3, .wave = 200})};
    areas[1].from = 100;
    EXPECT_FALSE(areas[0].rewardDatas[0]);
    EXPECT_EQ(areas[0].rewardDatas[1]->itemType, eItemType::Cage);
    EXPECT_EQ(areas[0].rewardDatas[1]->grade, tables->GetCageSpec(box)->grade);

    auto& pin = Find<MarkerWorldMap>("here");
    for (auto [stage, x] : {std::pair{100, 1551.f}, {150, 1809.5f}, {999, 2068.f}}) {
        Data()._stageObscured = stage;
        pin.UpdatePosition(areas);
        EXPECT_FLOAT_EQ(pin.GetNode().GetBox().Placed().at.x, x) << stage;
    }
}

TEST_F(SharedWidgets, ThePowerPopupShowsOnlyAGain) {
    UIPowerText::UpdateLatestRoleForce();
    UIPowerText::Show();
    PlayFor(.3);
    EXPECT_FALSE(IsShown("diffForce"));

    int64_t power = main->GetRoleStatSystem().GetRoleForce();
    UIPowerText::Instance()->LastValue = power - 1234;
    UIPowerText::Show();
    PlayFor(.6);
    EXPECT_EQ(TextAt("diffForce"), "1,234");
    EXPECT_EQ(TextAt("currentForce"), std::to_string(power));

    PlayFor(1.2);
    EXPECT_FALSE(IsShown("diffForce"));
    EXPECT_EQ(UIPowerText::Instance()->LastValue, power);
}

TEST_F(SharedWidgets, TheLastStarOfASkippedBossArrivesAfterASecondAndAHalf) {
    OrvaneGameEventManager::SendEvent(UIEvent::BossJump);
    PlayFor(1);
    EXPECT_NE(Find("_fxStars[4]").Position(), Find("_fxTweenEndTarget").Position());
    PlayFor(.6);
    EXPECT_EQ(Find("_fxStars[4]").Position(), Find("_fxTweenEndTarget").Position());
}

TEST_F(SharedWidgets, TheProfileFollowsTheTitleThatIsWorn) {
    auto& titles = player->GetTitleDataSet();
    titles.AddTitle(1);
    EXPECT_FALSE(IsShown("profile/_nameText"));

    titles.TryEquipTitle(1);
    EXPECT_EQ(TextAt("profile/_nameText"), titles.GetEquippedTitleData()->Name());
}

TEST_F(SharedWidgets, AShowcaseGoesBackToItsPoolAfterFourSeconds) {
    auto* showcase = Make<ORVObjectPool>().PopComponentFromPool<FXRewardSS>("FXRewardSSS", screen.Get());
    showcase->Init({.grade = 6});

    PlayFor(3.9);
    EXPECT_TRUE(showcase->IsActive());
    PlayFor(.2);
    EXPECT_FALSE(showcase->IsActive());
}

using SharedWidgetsGallery = PlayedGame;

// For the eye: made/shared-widgets.png of the build. A picture that is missing fails it.
TEST_F(SharedWidgetsGallery, DrawsThemAll) {
    options.prefabs = {SOURCE_FOLDER "/tests/support/prefabs"};
    UseScreen();
    StartGame();
    auto player = PlayerDataController::Instance();
    player->SetGold(2'345'678);
    player->SetNickname("Aria");
    player->GetTitleDataSet().AddTitle(1);
    player->GetTitleDataSet().TryEquipTitle(1);
    MainController::Instance()->SetNotification("shop/gemfree", true);

    auto* canvas = new Node("Gallery", &GameLoop::Get().Root(), false);
    canvas->Add(MakeComponent<Canvas>()).order = 45;
    HelperNavigation::Init(Prefabs::Get().Make("SharedWidgets", canvas));
    canvas->SetActive(true);

    Find<ButtonCurrency>("Gallery/buy").UpdateButton(300);
    Find<ButtonCurrency>("Gallery/dear").UpdateButton(27'000);
    Find<BoxCurrency>("Gallery/ownedAndPrice").UpdateBox(99'000'000);
    Find<EffectiveScroll>("Gallery/list").SetCellDatas<NumberCell>(std::vector{1, 2, 3, 4});
    for (auto [slot, id, level] : {std::tuple{0, 1, 12}, {1, 6, 100}, {2, 15, 0}}) {
        auto ability = std::make_shared<Ability>(id);
        ability->level = level;
        Find<AbilitySlot>(fmt::format("Gallery/abilities[{}]", slot)).SetSlot(ability);
    }

    auto rune = std::make_shared<Rune>(1);
    Find<SlotRune>("Gallery/runes[0]").SetData(rune);
    rune->locked = false;
    Find<SlotRune>("Gallery/runes[1]").IsSelected = true;
    Find<SlotRune>("Gallery/runes[1]").SetData(rune);
    Find<SlotRune>("Gallery/runes[2]").SetEmpty();
    Find<SlotRune>("Gallery/runes[3]").SetToLock(0, 2);

    Navigator::Instance()->StartNavigate({"second"});
    UIPowerText::Instance()->LastValue = 0;
    UIPowerText::Show();
    OrvaneGameEventManager::SendEvent(UIEvent::BossJump);
    PlayFor(.85);
    Picture(MADE_FOLDER "/shared-widgets.png");

    auto* showcase = ORVObjectPool::Instance()->PopComponentFromPool<FXRewardSS>("FXRewardSS", canvas);
    showcase->Init({.grade = 5});
    PlayFor(.5);
    Picture(MADE_FOLDER "/reward-showcase.png");
}
}
}
