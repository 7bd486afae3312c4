// Many a player presses twice, or on and on, where he means to press once.
#include "battle/orv_pool.h"
#include "core/grades.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data.h"
#include "data/save/player_option.h"
#include "equipment/screens/dialog_transcendence.h"
#include "growth/screens/dialog_role.h"
#include "shop/product_buy.h"
#include "shop/screens/dialog_shop.h"
#include "stage/orv_game.h"
#include "support/offered_player.h"
#include "ui/fx_reward_ss.h"
#include "ui/screens/bar_bottom.h"
#include "ui/screens/dialog_ask.h"

namespace Orvane {
namespace {
class PressingOn : public OfferedPlayer {
protected:
    struct Moment {
        const char* name;
        std::function<Vec2()> prepare;  // and says where the presses go
        std::function<bool()> isAsTheFirstLeftIt;
        std::function<void()> comesByItself = [] {};  // after the first press
        double seconds = .9;                          // for which he presses on, until he must have seen what is new
    };

    static Vec2 PlaceOf(std::string_view path) { return AreaOnScreen(Find(path)).Centre(); }

    static Vec2 PlaceInOffer() {
        SpecialPackageSystem::OpenSpecialPackage(SpecialPackageType::Gem6);
        PlayFor(.5);
        Vec2 buy = PlaceOf("DialogSpecialPackage/_purchaseButton");
        DialogManager::Instance()->CloseAll();
        return buy;
    }

    static Vec2 FindRelic() {
        Save().GetRelicsDataSet().relicDatas.clear();
        Save().SetReinforceStone(1'000);
        Open(DialogType::DialogRole);
        Tap(fmt::format("DialogRole/selectGroup/_tabs[{}]", int(DialogRole::Tab::Relic) - 1));
        Tap("buttonDiscover");
        PlayFor(2);
        return PlaceOf("_btnLevelUp");
    }

    static Vec2 FinishTask() {
        constexpr int bosses = 2;
        PlayerTask& task = **std::ranges::find(Save().GetDailyTaskAll(), bosses, &PlayerTask::id);
        task.completed = false;
        task.currentValue = 1'000;
        Open(DialogType::DialogTask);
        return PlaceOf("DialogTask/buttonClaim[0]");
    }

    static void AskWhetherToReset() {
        DialogAsk::AskToReset({.titleKey = "relics_title", .text = "?", .agreeKey = "button_reset", .gems = 500},
                              [] { Save().SetCurrency(CurrencyType::GEM, 0); });
    }

    static Vec2 PlaceOfYes() {
        AskWhetherToReset();
        PlayFor(.5);
        Vec2 yes = PlaceOf("DialogAsk/buttonPositive");
        DialogManager::Instance()->CloseAll();
        return yes;
    }

    static constexpr const char* largestDraw = "DialogReward/currencyButtons[1]";

    static Vec2 DrawUntilGemsAreShort() {
        Save().SetCurrency(CurrencyType::GEM, 1200 + 1200 + 100);
        Open(DialogType::DialogShop);
        DialogShop::Instance()->SetPage(DialogShop::Page::Draws);
        Utils::ProductBuy("eqDraw3");
        EXPECT_TRUE(PlayUntil([] { return IsShown(largestDraw); }));
        PlayFor(1);
        return PlaceOf(largestDraw);
    }
};

TEST_F(PressingOn, PaysNothingLeadsNowhereAndTakesNothingBack) {
    using enum DialogType;
    StartWithoutMonsters();
    Save().SetLevel(12);
    Save().GetGamePlayData().returningCount = 1;
    Save().Option().shopOpened = Save().Option().taskOpened = true;
    BarBottom::Instance()->UpdateTabs();

    auto isOpen = [](DialogType type) { return [type] { return DialogManager::IsOpened(type); }; };
    auto hasGems = [](uint64_t gems) { return [gems] { return Gems() == gems; }; };
    const Moment moments[] = {
        {"a tab's close key",
         [] {
             BarBottom::Instance()->ProcessClickBtn(BarBottom::ShopTab);
             PlayFor(1);
             return PlaceOf("CloseButton");
         },
         [] { return !DialogManager::IsAnyOpened(); }},
        {"the close key of a window above another",
         [] {
             Open(DialogSettings);
             Open(DialogExit);
             return PlaceOf("DialogExit/_close");
         },
         isOpen(DialogSettings)},
        {"the largest draw, for which gems are short then", DrawUntilGemsAreShort, hasGems(100), [] {}, 3},
        {"the battle, over which an offer comes", PlaceInOffer,
         [] { return DialogManager::IsOpened(DialogSpecialPackage) && !IsShown("StoreSheet"); },
         [] { SpecialPackageSystem::OpenSpecialPackage(SpecialPackageType::Gem6); }},
        {"the battle, over which a question comes",
         [] {
             Save().SetCurrency(CurrencyType::GEM, 500);
             return PlaceOfYes();
         },
         hasGems(500), AskWhetherToReset},
        {"a relic that has been found, above the key that levels it", FindRelic,
         [] {
             return !DialogManager::IsOpened(DialogReward) && Save().GetRelicsDataSet().relicDatas.front()->level == 1;
         }},
        {"the prize of a task, which then leads to its next", FinishTask, isOpen(DialogTask)},
    };
    for (const Moment& moment : moments)
        for (double rhythm : {.08, .15, .25, .35, .45}) {
            SCOPED_TRACE(fmt::format("{}, every {} s", moment.name, rhythm));
            DialogManager::Instance()->CloseAll();
            PlayFor(1);
            Vec2 place = moment.prepare();
            PlayFor(1);
            double end = GameClock::Get().RealNow() + moment.seconds;
            ClickAt(place);
            moment.comesByItself();
            while (GameClock::Get().RealNow() + rhythm < end) {
                PlayFor(rhythm);
                ClickAt(place);
            }
            EXPECT_TRUE(moment.isAsTheFirstLeftIt());
        }
}

TEST_F(PressingOn, PaysNothingWhereAShowOrAWindowHasJustGoneByItself) {
    struct Show {
        std::string cover, price;  // what goes, and the key with a price that it has hidden
        std::function<void()> begin;
        std::function<bool()> hasPaid;
    };

    StartWithoutMonsters();
    Save().Option().shopOpened = true;
    Save().GetGamePlayData().returningCount = 1;
    Save().GetGamePlayData().maxReachedStage = 200;
    Save().SetStage(200);
    Save().SetStage(100);
    ORVGame::Instance()->EnterStage(eStageType::Wave, ORVGame::Entry::Forced);
    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
    ORVGame::Instance()->StopDungeon();

    auto& relics = Save().GetRelicsDataSet();
    auto drawGreatPiece = [] {
        DrawUntilGemsAreShort();
        Save().SetCurrency(CurrencyType::GEM, 1200);
        auto* dialog = DialogManager::Instance()->GetDialog(DialogType::DialogReward);
        ORVObjectPool::Instance()
            ->PopComponentFromPool<FXRewardSS>("FXRewardSS", &dialog->GetNode())
            ->Init({.itemType = eItemType::Eq, .itemIdx = 1, .cnt = -1, .grade = GradeSS});
    };
    auto completeGrade = [&] {
        while (relics.CreateRandomRelic()) continue;
        Save().SetReinforceStone(100'000);
        Open(DialogType::DialogRole);
        Tap(fmt::format("DialogRole/selectGroup/_tabs[{}]", int(DialogRole::Tab::Relic) - 1));
        Click("_gradeUp");
    };
    auto closeTasks = [] {
        Open(DialogType::DialogTask);
        After(1, [] { DialogManager::Instance()->CloseAll(); });
    };
    size_t firstGrade = 12;
    const Show shows[] = {
        {"FXRewardSS", largestDraw, drawGreatPiece, [] { return Gems() < 1200; }},
        {"_goLevelUpFx", "buttonDiscover", completeGrade, [&] { return relics.relicDatas.size() > firstGrade; }},
        {"DialogTask", "rushButtonRoot", closeTasks, ORVGame::IsHeroAway},
    };
    for (const Show& show : shows) {
        SCOPED_TRACE(show.cover);
        DialogManager::Instance()->CloseAll();
        PlayFor(1);
        show.begin();
        ASSERT_TRUE(PlayUntil([&] { return IsShown(show.cover); }));
        ASSERT_TRUE(PlayUntil([&] { return !IsShown(show.cover); }));
        for (double wait : {0., .3}) {
            PlayFor(wait);
            ClickAt(PlaceOf(show.price));
            EXPECT_FALSE(show.hasPaid());
        }
        PlayFor(1);
        Click(show.price);
        EXPECT_TRUE(show.hasPaid());
    }
}

TEST_F(PressingOn, SpendsOnceForADoubleClickAndAgainForThePressAfterIt) {
    struct Key {
        const char* path;
        std::function<void()> show;
        std::function<uint64_t()> spent;
    };

    auto openDice = [] {
        auto piece = std::make_shared<EquipmentItem>(1, GradeSSS, 0);
        Save().AddTranscendenceDice(1'000);
        DialogManager::Instance()
            ->GetDialog<DialogTranscendence>(DialogType::DialogTranscendence)
            ->SetEquipmentItem(piece);
        Open(DialogType::DialogTranscendence);
    };
    auto openSmithy = [] {
        constexpr int allBonuses = 1'000;
        for (int series : {1, 2, 3}) {
            auto piece = std::make_shared<EquipmentItem>(series, GradeSSS, 0);
            piece->level = allBonuses;
            Save().GetEquipmentInventory().Add(piece);
        }
        Save().SetCurrency(CurrencyType::EQUIPMENT_STONE, 1'000'000);
        Open(DialogType::DialogTranscendenceSmithy);
    };
    auto rush = [] {
        Save().SetStage(1'000);
        Save().SetStage(100);
        Save().GetGamePlayData().returningCount = 1;
        Save().GetPlayerData().rushCnt = 10;
        ORVGame::Instance()->EnterStage(eStageType::Wave, ORVGame::Entry::Forced);
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
        ORVGame::Instance()->Rush();
    };
    const Key keys[] = {
        {"_roll", openDice, [] { return 1'000 - Save().GetCurrency(CurrencyType::TRANSCENDENCE_DICE); }},
        {"cBtnUnlock", openSmithy, [] { return FindAll("arrSmithyStat/_released").size(); }},
        {"_goBtn", rush, [] { return uint64_t(10 - ORVGame::Instance()->CurrentRush().ChargesLeft()); }},
    };

    StartWithoutMonsters();
    for (const Key& key : keys) {
        SCOPED_TRACE(key.path);
        DialogManager::Instance()->CloseAll();
        key.show();
        ASSERT_TRUE(PlayUntil([&] { return IsShown(key.path); }));
        PlayFor(.5);
        Vec2 place = PlaceOf(key.path);
        uint64_t before = key.spent(), price = 0;
        for (auto [held, lifted] : {std::pair(.02, .1), {.02, .17}, {.3, .1}}) {
            Hold(key.path, held);
            if (!price) price = key.spent() - before;
            PlayFor(lifted);
            ClickAt(place);
            EXPECT_EQ(key.spent(), before += price);
            PlayFor(.25 - lifted);
        }
        Hold(key.path, .1);
        PlayFor(.22);
        ClickAt(place);
        EXPECT_EQ(key.spent(), before + 2 * price) << "three clicks a second are meant";
    }
}

TEST_F(PressingOn, DrawsAgainAsSoonAsTheKeyIsBack) {
    StartWithoutMonsters();
    Save().Option().shopOpened = true;
    Vec2 more = DrawUntilGemsAreShort();
    Save().SetCurrency(CurrencyType::GEM, 10'000);
    for (uint64_t left : {8'800, 7'600}) {
        ClickAt(more);
        EXPECT_EQ(Gems(), left);
        ASSERT_TRUE(PlayUntil([] { return IsShown(largestDraw); }));
    }
    for (const Node* key : FindAll("DialogReward/currencyButtons"))
        EXPECT_FALSE(AreaOnScreen(*key).Meets(AreaOnScreen(Find("CloseButton")))) << "he may be leaving the shop";
}
}
}
