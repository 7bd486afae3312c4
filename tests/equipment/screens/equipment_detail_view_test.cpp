#include "equipment/screens/equipment_detail_view.h"
#include "data/save/equipment/preset.h"

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_option.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/dialogues.h"
#include "engine/ui/canvas.h"
#include "equipment/auto_equip.h"
#include "equipment/screens/view_equipment.h"
#include "missions/screens/ui_element_tutorial.h"
#include "stats/role_stat_system.h"
#include "support/dressing_room.h"
#include "support/pupil.h"
#include "ui/dialog_model.h"

namespace Orvane {
namespace {
class EquipmentDetail : public DressingRoom {
protected:
    enum Slot { WeaponSlot, HelmetSlot };

    static void OpenSlot(Slot slot) {
        Open(DialogType::DialogRole);
        PlayFor(.5);
        Tap(fmt::format("DialogRole/equipmentSlots[{}]", int(slot)));
    }

    static EquipmentDetailView& Detail() { return Find<EquipmentDetailView>("_detail"); }

    static void Pick(const Piece& piece) {
        Click(Detail().equipmentInventoryModel->Reveal(piece)->GetNode());
        PlayFor(.1);
    }
};

TEST_F(EquipmentDetail, ListsTheBestFirstComparesAndPutsOn) {
    Piece twin = Own(Helmet, B), worn = Own(Helmet, B), levelled = Own(Helmet, B, 3), best = Own(Helmet, S);
    Wear(worn);
    OpenSlot(HelmetSlot);
    EXPECT_EQ(Detail().equipmentInventoryModel->items, (std::vector{best, levelled, worn, twin}));

    Pick(best);
    int64_t gain = best->equipmentStat.hp - worn->equipmentStat.hp, before = HeroStat().hp;
    EXPECT_EQ(TextAt("roleUIStatSet/hp/differeceValue"),
              fmt::format("<color=#FFE346>(+{})</color>", Utils::GetThousandCommaText(gain)));

    Tap("equipButton");
    ClickAt(AreaOnScreen(Find("equipButton")).Centre());  // the second half of a double click
    PlayFor(1);
    EXPECT_TRUE(Save().IsEquippedItemInCurrentSlot(best->uid));
    EXPECT_EQ(HeroStat().hp, before + gain);
    EXPECT_FALSE(IsShown("roleUIStatSet/hp/differeceValue"));

    Tap("equipButton");
    EXPECT_EQ(Save().Helmet(), nullptr);
}

TEST_F(EquipmentDetail, WhatIsNewKeepsItsDotThroughAStartUntilThePlayerHasSeenIt) {
    auto startAgain = [this] {
        Save().AppendSave();
        PlayFor(1);
        StartWithoutMonsters();
    };
    auto isLit = [](std::string_view path) { return MainController::Instance()->GetNotification(path)->Value(); };
    Save().Option().shopOpened = true;
    Save().GetShopProduct().ResetPackTime();
    Piece helmet = Own(Helmet, B), ring = Own(Ring, B);
    OpenSlot(HelmetSlot);
    Pick(helmet);

    startAgain();
    EXPECT_TRUE(isLit(ring->RedDotPath()) && isLit("shop/timepack1"));
    EXPECT_FALSE(isLit(helmet->RedDotPath())) << "he has looked at it";

    AutoEquip();
    Open(DialogType::DialogShop);
    EXPECT_TRUE(isLit("shop/timepack1")) << "it leads him to the packs";
    startAgain();
    EXPECT_FALSE(isLit("role/equipment") || isLit("shop/timepack1"));

    Save().GetShopProduct().ResetPackTime();
    Open(DialogType::DialogShop);
    Press(Key::Escape);
    EXPECT_FALSE(isLit("shop/timepack1"));
    Save().GetShopProduct().ResetPackTime();
    startAgain();
    EXPECT_TRUE(isLit("shop/timepack1"));
}

TEST_F(EquipmentDetail, PromisesWhatTheWholeOutfitThenGives) {
    auto shown = [] {
        std::string values;
        for (Node* value : FindAll("roleUIStatSet/statValue")) values += value->Find<Text>()->Shown() + " ";
        return values;
    };
    for (Series series : {Sword, Armour, Boots, Necklace, Ring}) Wear(Own(series, SS));
    Piece top = Own(Helmet, SS), plain = Own(Helmet, S);
    OpenSlot(HelmetSlot);

    for (const Piece& piece : {top, plain}) {  // the first completes a set, the second breaks it
        Pick(piece);
        std::string promised = shown();
        Tap("equipButton");
        EXPECT_EQ(shown(), promised);
    }
}

TEST_F(EquipmentDetail, PutsOnWhatIsPickedQuicklyAfterAnother) {
    Piece first = Own(Helmet, S), second = Own(Helmet, B);
    OpenSlot(HelmetSlot);
    Pick(first);
    Tap("equipButton");
    Pick(second);
    Tap("equipButton");
    EXPECT_EQ(Save().Helmet(), second);
}

TEST_F(EquipmentDetail, KeepsOneWeaponOnAndTwoOfAClassApart) {
    Piece first = Save().Weapon1(), spare = Own(GoldenSword, C), helmet = Own(Helmet, C);
    Wear(helmet);
    OpenSlot(WeaponSlot);
    Tap("equipButton");
    EXPECT_EQ(Toast(), ToLocalizedString("local_130"));

    Tap("_detail/_next");
    EXPECT_EQ(Detail().SelectedItem, nullptr);
    Pick(spare);
    Tap("equipButton");
    EXPECT_EQ(Toast(), ToLocalizedString("local_163"));
    EXPECT_EQ(Save().Weapon1(), first);
    EXPECT_EQ(Save().Weapon2(), nullptr);

    Tap("_detail/_next");
    EXPECT_EQ(TextAt("DialogDetailEquipment/_title"), "Helmet");
    EXPECT_EQ(Detail().SelectedItem, helmet);
}

TEST_F(EquipmentDetail, OffersMergingUpToSSSButNoSecondOneOfASeries) {
    Piece piece = Own(Helmet, SS);
    OpenSlot(HelmetSlot);
    Pick(piece);
    Tap("gradeupButton");
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogEquipmentGradeUp));
    Press(Key::Escape);

    Piece top = Own(Helmet, SSS);
    PlayFor(.1);
    Tap("gradeupButton");
    EXPECT_TRUE(IsShown("goSSSCautionDialog"));
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogEquipmentGradeUp));

    Pick(top);
    EXPECT_FALSE(IsShown("gradeupButton"));
    EXPECT_TRUE(IsShown("transcendenceButton") && IsShown("transcendenceStatButton"));
}

TEST_F(EquipmentDetail, TheLessonOnMergingLeadsToTheWornPieceWhichAloneCanRise) {
    constexpr auto crown = Series(14), hood = Series(15);
    Piece worn = Own(Helmet, B);
    Wear(worn);
    for (Series other : {crown, hood}) Own(other, B);
    Save().RemoveDialogueHistory(Dialogue::Merge);
    OrvaneGameEventManager::SendEvent(TriggerEvent::GatherSameGradeEquipment, Own(crown, B));

    ASSERT_TRUE(PlayUntil(UIElementTutorial::IsTalking, 5));
    FollowDialogue();
    ASSERT_TRUE(DialogManager::IsOpened(DialogType::DialogEquipmentGradeUp));
    EXPECT_EQ(Detail().SelectedItem, worn);
    EXPECT_EQ(int(Merging::Candidates(worn).size()), Merging::NeededCount(*worn));
}

TEST_F(EquipmentDetail, LevelsForStonesAndTakesThemBackOnce) {
    using enum CurrencyType;
    Piece sword = Save().Weapon1();
    Save().SetCurrency(EQUIPMENT_STONE, 15);
    int64_t attack = HeroStat().attack_damage;
    OpenSlot(WeaponSlot);
    Tap("levelupButton");
    PlayFor(.5);

    Rect key = AreaOnScreen(Find("buttonLevelUp"));
    Vec2 leftEnd{key.x + 40, key.Centre().y};
    for (int press = 0; press < 4; ++press) {
        ClickAt(leftEnd);
        PlayFor(.3);
    }
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogAsk)) << "the key to start over has slid under the finger";
    PlayFor(1);
    EXPECT_EQ(Toast(), ToLocalizedString("local_134"));
    EXPECT_EQ(sword->level, 3);
    EXPECT_EQ(Save().GetCurrency(EQUIPMENT_STONE), 0u);
    EXPECT_GT(HeroStat().attack_damage, attack);

    Save().SetCurrency(GEM, 99);
    Tap("buttonResetLevel");
    Tap("buttonPositive");
    EXPECT_EQ(sword->level, 3);

    Save().SetCurrency(GEM, 250);
    Tap("buttonResetLevel");
    auto& yes = Find<Button>("buttonPositive");
    yes.Click();
    yes.Click();
    PlayFor(1.5);
    EXPECT_EQ(Save().GetCurrency(GEM), 150u);
    EXPECT_EQ(Save().GetCurrency(EQUIPMENT_STONE), 15u);
    EXPECT_EQ(HeroStat().attack_damage, attack);

    sword->SetLevel(sword->MaxLevel());
    Save().SetCurrency(EQUIPMENT_STONE, 1'000);
    Tap("buttonLevelUp");
    EXPECT_EQ(Toast(), ToLocalizedString("local_133"));
    EXPECT_EQ(Save().GetCurrency(EQUIPMENT_STONE), 1'000u);

    Press(Key::Escape);
    PlayFor(.1);
    EXPECT_EQ(TextAt("selectedItemPreviewSlot/itemLevelText"), "10");
}

TEST_F(EquipmentDetail, SellsWhatWasPickedThoughNewPiecesComeBetween) {
    Piece ofPreset = Own(Helmet, C), top = Own(Helmet, SSS), fine = Own(Helmet, SS), kept = Own(Helmet, B);
    Piece plain = Own(Helmet, C);
    Own(Helmet, C);
    Save().TryEquipItemToPreset(*ofPreset, /*slot=*/2, /*presetId=*/2);
    Save().SetGold(0);
    OpenSlot(HelmetSlot);
    Pick(plain);

    Tap("_detail/_sell");
    for (const char* slot : {"DialogSellEquipments/piece[0]", "gradeSelectSlots[0]"}) {
        Tap(slot);
        ClickAt(AreaOnScreen(Find(slot)).Centre());  // the second half of a double click
    }
    Tap("gradeSelectSlots[1]");
    Tap("gradeSelectSlots[1]");
    EXPECT_EQ(TextAt("selectedCountText"), "Picked: 3 of 4");

    Piece dropped = Own(Helmet, SS, 2), droppedToo = Own(Helmet, C);
    PlayFor(.1);
    Tap("DialogSellEquipments/_sell");
    Tap("DialogSellEquipments/_sell");
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GOLD), 1'020'000u);
    EXPECT_EQ(Bag().itemList, (std::vector{Save().Weapon1(), ofPreset, top, kept, dropped, droppedToo}));

    Press(Key::Escape);
    EXPECT_EQ(Detail().SelectedItem, nullptr);  // or it could still be put on
}

TEST_F(EquipmentDetail, ForAPresetItChangesThatAndNotWhatIsWorn) {
    constexpr int bowPreset = 5;
    Piece bow = Own(Bow, B);
    auto* canvas = CanvasOf(Open(DialogType::DialogExit).GetNode());
    Prefabs::Get().Make<ViewEquipment>("ViewEquipment", &canvas->GetNode()).UpdateView(bowPreset);
    EXPECT_EQ(Detail().equipmentInventoryModel->items, std::vector{bow});

    Pick(bow);
    Tap("equipButton");
    EXPECT_EQ(Save().GetPreset(bowPreset)->equippedItemUIDs[0], bow->uid);
    EXPECT_FALSE(bow->Equipped);
    EXPECT_TRUE(IsShown("scrollRect/equippedIcon"));

    Find<ViewEquipment>("ViewEquipment").UpdateView(bowPreset);
    EXPECT_EQ(Detail().SelectedItem, nullptr);  // he wears no bow
    EXPECT_EQ(TextAt("_nothingSelected"), bow->Name() + " is ready.");

    Pick(bow);
    PlayFor(.5);
    Tap("equipButton");
    EXPECT_EQ(Save().GetPreset(bowPreset)->equippedItemUIDs[0], 0);
}
}
}
