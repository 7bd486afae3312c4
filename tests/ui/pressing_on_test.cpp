// Many a player presses twice, or on and on, where he means to press once.
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data.h"
#include "data/save/player_option.h"
#include "growth/screens/dialog_role.h"
#include "shop/product_buy.h"
#include "shop/screens/dialog_shop.h"
#include "support/offered_player.h"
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

    static Vec2 DrawUntilGemsAreShort() {
        Save().SetCurrency(CurrencyType::GEM, 1200 + 1200 + 100);
        Open(DialogType::DialogShop);
        DialogShop::Instance()->SetPage(DialogShop::Page::Draws);
        Utils::ProductBuy("eqDraw3");
        EXPECT_TRUE(PlayUntil([] { return IsShown("DialogReward/currencyButtons[0]"); }));
        PlayFor(1);
        return PlaceOf("DialogReward/currencyButtons[0]");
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
        {"the larger draw, in whose place the smaller comes", DrawUntilGemsAreShort, hasGems(100), [] {}, 3},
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

TEST_F(PressingOn, DrawsAgainAsSoonAsTheKeyIsBack) {
    StartWithoutMonsters();
    Save().Option().shopOpened = true;
    Vec2 more = DrawUntilGemsAreShort();
    Save().SetCurrency(CurrencyType::GEM, 10'000);
    for (uint64_t left : {8'800, 7'600}) {
        ClickAt(more);
        EXPECT_EQ(Gems(), left);
        ASSERT_TRUE(PlayUntil([] { return IsShown("DialogReward/currencyButtons[0]"); }));
    }
}
}
}
