#include "growth/screens/dialog_role.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/growth/relics_data_set.h"
#include "stats/role_stat_system.h"
#include "support/dressing_room.h"

namespace Orvane {
namespace {
using HeroDialog = DressingRoom;

TEST_F(HeroDialog, LockedTabsSayWhenTheyOpenAndEveryOpeningShowsTheEquipment) {
    Save().SetReinforceStone(1'000);
    Open(DialogType::DialogRole);
    EXPECT_FALSE(IsShown("selectGroup/notiImage"));  // no dot leads to the relics before they open
    const std::pair<int, const char*> locks[] = {{1, "Opens at stage 10."},
                                                 {3, "Relics wait for you after your first rebirth."},
                                                 {4, "Opens at hero level 12."}};
    for (auto [tab, toast] : locks) {
        Tap(fmt::format("DialogRole/selectGroup/_tabs[{}]", tab));
        EXPECT_EQ(Toast(), toast);
        EXPECT_TRUE(IsShown("roleStatus"));
    }

    Tap("DialogRole/selectGroup/_tabs[2]");
    EXPECT_FALSE(IsShown("roleStatus") || IsShown("roleModel"));

    Press(Key::Escape);
    Open(DialogType::DialogRole);
    EXPECT_TRUE(IsShown("roleStatus") && IsShown("roleModel"));
}

TEST_F(HeroDialog, OnePressDressesHimAndEachPresetKeepsItsOutfit) {
    Piece helmet = Own(Helmet, A);
    for (Series series : {Sword, Armour, Boots, Necklace, Ring}) Own(series, B);
    PlayFor(2);
    Open(DialogType::DialogRole);
    PlayFor(.5);
    EXPECT_TRUE(IsShown("equipmentSlots[1]/notiImage"));

    Tap("_autoEquip");
    PlayFor(1);
    int64_t power = MainController::Instance()->GetRoleStatSystem().GetRoleForce();
    EXPECT_EQ(TextAt("DialogRole/roleForce"), Utils::GetThousandCommaText(power));
    EXPECT_FALSE(IsShown("equipmentSlots[1]/notiImage"));
    EXPECT_EQ(FindAll("gradeIcons").size(), 2u);

    Tap("buttonGradeBuffDetail");
    EXPECT_EQ(TextAt("_buffRows[0]/_value"), "+20%");
    Tap("buttonGradeBuffDetail");

    Tap("_presets/_tabs[1]");
    EXPECT_EQ(Save().Helmet(), nullptr);
    EXPECT_NE(Save().Weapon1(), nullptr);
    Tap("_presets/_tabs[0]");
    EXPECT_EQ(Save().Helmet(), helmet);

    EXPECT_TRUE(Save().IsFirstEquip(Helmet));
    Press(Key::Escape);
    EXPECT_FALSE(Save().IsFirstEquip(Helmet));
}

TEST_F(HeroDialog, ItsPowerAndTheBarsGoByTheWeaponThatIsShown) {
    constexpr int strongerWithGradeA = 32;
    Save().GetRelicsDataSet().relicDatas = {std::make_shared<RelicData>(strongerWithGradeA, /*level=*/1)};
    Save().GetRelicsDataSet().RefreshStatData();
    Wear(Own(Bow, A), EquipmentInventory::SecondHand);
    Open(DialogType::DialogRole);

    std::set<std::string> powers;
    for (int tab : {0, 1}) {
        Tap(fmt::format("_weapons/_tabs[{}]", tab));
        PlayFor(1);
        EXPECT_EQ(TextAt("BarTop/_txtRoleForce"), TextAt("DialogRole/roleForce")) << tab;
        powers.insert(TextAt("DialogRole/roleForce"));
    }
    EXPECT_EQ(powers.size(), 2u);
}

TEST_F(HeroDialog, ALookAtTheOtherWeaponChangesHisPowerOnlyWhileItLasts) {
    constexpr int strongerWithGradeA = 32;
    Save().GetRelicsDataSet().relicDatas = {std::make_shared<RelicData>(strongerWithGradeA, /*level=*/1)};
    Save().GetRelicsDataSet().RefreshStatData();
    Wear(Own(Bow, A), EquipmentInventory::SecondHand);
    Open(DialogType::DialogRole);
    std::string power = TextAt("BarTop/_txtRoleForce");

    for (const char* wayOut : {"DialogRole/selectGroup/_tabs[2]", "BarBottom/CloseButton"}) {
        Tap("DialogRole/selectGroup/_tabs[0]");
        Tap("_weapons/_tabs[1]");
        PlayFor(1);
        EXPECT_NE(TextAt("BarTop/_txtRoleForce"), power);
        Tap("equipmentSlots[0]");
        Press(Key::Escape);
        PlayFor(1);
        EXPECT_NE(TextAt("BarTop/_txtRoleForce"), power) << "the page is still open";

        Tap(wayOut);
        PlayFor(1);
        EXPECT_EQ(TextAt("BarTop/_txtRoleForce"), power) << wayOut;
    }
}
}
}
