// The mate dialog and those that it leads to, and the same view in the dungeon preset dialog.
#include "mates/collection/screens/dialog_mate.h"
#include "data/save/player_option.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/screens/dialog_dungeon_preset.h"
#include "mates/collection/screens/mate_slot.h"
#include "mates/ghost_entity.h"
#include "rewards/reward_payments.h"
#include "stage/orv_game.h"
#include "support/played_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr int Twang = 1, Bumper = 2;

enum Grade { C = 1, B, A, S, SS, SSS };

class MateScreens : public PlayedGame {
protected:
    using Mates = std::vector<std::shared_ptr<Mate>>;

    void SetUp() override {
        StartFight();
        Save().Option().mateOpened = true;
    }

    static std::shared_ptr<Mate> Give(int id, int grade) {
        auto mate = Mate::Create(id, grade);
        Save().AddMate(mate);
        return mate;
    }

    static void OpenMates() {
        Open(DialogType::DialogMate);
        Tap("DialogMate/selectGroup/_tabs[1]");
    }

    static void Select(const std::shared_ptr<Mate>& mate) {
        for (Node* cell : FindAll("slotRoot/slot"))
            if (cell->Find<MateSlot>()->BindedMate == mate) Click(*cell);
        PlayFor(.3);
    }

    static void Choose(const std::shared_ptr<Mate>& mate, std::string_view key) {
        Select(mate);
        Tap(key);
    }

    static int GhostsInBattle() {
        std::vector<GhostEntity*> ghosts;
        GameLoop::Get().Root().CollectBelow(ghosts);
        return int(std::ranges::count_if(ghosts, &GhostEntity::IsActive));
    }
};

TEST_F(MateScreens, WhoIsTakenAlongFightsAndEachPresetKeepsItsOwn) {
    auto weak = Give(Twang, C), strong = Give(Twang, A);
    OpenMates();

    Choose(weak, "buttonEquip");
    Select(strong);
    EXPECT_EQ(TextAt("buttonEquip/_label"), "Swap twins");
    Tap("buttonEquip");  // nobody is asked
    EXPECT_EQ(Save().GetEquippedMateDatas(1), Mates{strong});
    EXPECT_EQ(GhostsInBattle(), 1);

    Tap("presetButtons/_tabs[1]");
    EXPECT_EQ(GhostsInBattle(), 0);
    Tap("presetButtons/_tabs[0]");
    EXPECT_EQ(GhostsInBattle(), 1);

    Tap("DialogMate/mateSlots[0]");
    Tap("buttonEquipped");
    EXPECT_EQ(GhostsInBattle(), 0);
}

TEST_F(MateScreens, TheMateThatOpensAPlaceTellsOfIt) {
    auto pay = [] {
        RewardData mate{.itemType = eItemType::Mate, .itemIdx = Twang, .grade = C};
        Utils::RewardPayments(mate, "", "");
        PlayFor(.3);
        return Toast();
    };
    for (int more = SpecDataController::GetOptionValue("PET_EQ_SLOT_UNLOCK_CONDITION_2"); more > 1; --more)
        Give(Bumper, C);
    EXPECT_EQ(pay(), ToLocalizedString("mates_place_opened"));
    GameUIController::HideAlert();
    EXPECT_EQ(pay(), "");
}

TEST_F(MateScreens, AFullPresetAsksForAPlaceAndACancelledChoiceIsForgotten) {
    auto first = Give(Twang, C), second = Give(Bumper, C);
    Save().TryEquipMate(*first, 1, 1);
    OpenMates();

    Choose(second, "buttonEquip");
    EXPECT_EQ(FindAll("mateChangeArrow").size(), 1);
    Tap("DialogMate/mateSlots[2]");  // locked
    Tap("buttonCancelSelect");
    Tap("DialogMate/mateSlots[0]");
    EXPECT_EQ(Save().GetEquippedMateDatas(1), Mates{first});
    EXPECT_TRUE(IsShown("buttonEquipped"));

    Choose(second, "buttonEquip");
    Vec2 place = AreaOnScreen(Find("DialogMate/mateSlots[0]")).Centre();
    for (int click = 0; click < 2; ++click) {  // many a player presses twice
        ClickAt(place);
        PlayFor(.2);
    }
    EXPECT_EQ(Save().GetEquippedMateDatas(1), Mates{second});
    EXPECT_FALSE(IsShown("buttonEquipped"));
    EXPECT_FALSE(IsShown("mateChangeRoot"));
}

TEST_F(MateScreens, AMergeHappensOnceAndWhoRisesFightsInPlaceOfWhoIsUsedUp) {
    auto worn = Give(Twang, SS), target = Give(Twang, SS);
    for (int spare = 0; spare < 2; ++spare) Give(Twang, SS);
    OpenMates();
    Choose(worn, "buttonEquip");

    Choose(target, "dialogMateDetail/buttonUpgrade");
    Click("DialogMateGradeup/buttonUpgrade");
    Click("DialogMateGradeup/buttonUpgrade");
    Press(Key::Escape);
    PlayFor(1);

    EXPECT_EQ(target->grade, SSS);
    EXPECT_TRUE(IsShown("DialogMateGradeup/_atTopGrade"));
    EXPECT_EQ(FindAll("slotRoot/slot").size(), 1);
    EXPECT_EQ(Save().GetEquippedMateDatas(1), Mates{target});
    EXPECT_EQ(GhostsInBattle(), 1);
}

TEST_F(MateScreens, WhoLeavesTheMergeIsBackAtTheMateThatHeLookedAtUnlessItHasGrown) {
    auto target = Give(Twang, C);
    for (int spare = 0; spare < 3; ++spare) Give(Twang, C);
    OpenMates();
    Select(target);

    const std::function<void()> leaves[] = {[] { Press(Key::Escape); }, [] { Tap("DialogMateGradeup/_close"); }};
    for (const auto& leave : leaves) {
        Tap("dialogMateDetail/buttonUpgrade");
        leave();
        PlayFor(.3);
        EXPECT_FALSE(IsShown("DialogMateGradeup"));
        EXPECT_TRUE(IsShown("dialogMateDetail"));
    }

    Tap("dialogMateDetail/buttonUpgrade");
    Tap("DialogMateGradeup/buttonUpgrade");
    PlayFor(1);
    Press(Key::Escape);
    PlayFor(.3);
    EXPECT_EQ(target->grade, B);
    EXPECT_TRUE(IsShown("DialogMate"));
    EXPECT_FALSE(IsShown("dialogMateDetail"));
}

TEST_F(MateScreens, TheSecondSlotCostsGems) {
    auto& dialog = static_cast<DialogMate&>(Open(DialogType::DialogMate));
    Save().SetCurrency(CurrencyType::GEM, 499);
    dialog.OpenPurificationSlotBuyDialog();
    PlayFor(.3);

    Tap("purchaseSlotButton");
    EXPECT_EQ(Save().GetMatePurificationSlotCapacity(), 1);

    Save().SetCurrency(CurrencyType::GEM, 1200);
    Tap("purchaseSlotButton");
    EXPECT_EQ(Save().GetMatePurificationSlotCapacity(), 2);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM), 700);
    EXPECT_FALSE(IsShown("purchaseSlotButton"));
}

TEST_F(MateScreens, TheCollectionTellsOnlyOfWhatWasMet) {
    constexpr int firstOfTheCanyon = 6;
    Give(firstOfTheCanyon, C);
    Open(DialogType::DialogMateCollections);
    EXPECT_EQ(TextAt("countMateText"), "01/15");
    Tap("tabGroup/_tabs[1]");
    EXPECT_FALSE(IsShown("elemRoot"));

    Tap("mateRoot/CollectedMate[4]");
    EXPECT_EQ(FindAll("lockers").size(), 5);
    Tap("DialogMateCollectionDetail/_next");
    EXPECT_EQ(FindAll("DialogMateCollectionDetail/mateDescs").size(), 5);
    Tap("DialogMateCollectionDetail/_close");
    Tap("DialogMateCollections/_close");

    Save().AddMate(Mate::Create(Twang, SSS, int(eMateElemType::DARKNESS)));
    Open(DialogType::DialogMateCollections);
    Tap("tabGroup/_tabs[1]");
    EXPECT_FALSE(IsShown("elemRoot/PartMateElement[0]/bgLock"));
    EXPECT_TRUE(IsShown("elemRoot/PartMateElement[1]/bgLock"));
}

TEST_F(MateScreens, EachClassHasItsOwnMatesForTheMasters) {
    constexpr int daggerPreset = 6;
    auto mate = Give(Twang, C);
    auto openFor = [](eWeaponClass weaponClass) {
        DialogManager::Instance()->CloseAll();
        DialogManager::Instance()
            ->GetDialog<DialogDungeonPreset>(DialogType::DialogDungeonPreset)
            ->SetWeaponClass(weaponClass);
        Open(DialogType::DialogDungeonPreset);
        EXPECT_FALSE(IsShown("slotRoot"));
        Tap("DialogDungeonPreset/selectGroup/_tabs[1]");
        Tap("DialogDungeonPreset/selectGroup/_tabs[2]");
    };

    openFor(eWeaponClass::Dagger);
    Choose(mate, "buttonEquip");
    EXPECT_EQ(Save().GetEquippedMateDatas(daggerPreset), Mates{mate});
    EXPECT_EQ(GhostsInBattle(), 0);
    EXPECT_TRUE(IsShown("slotRoot/equipTag"));

    openFor(eWeaponClass::Bow);
    EXPECT_FALSE(IsShown("slotRoot/equipTag"));
}
}
}
