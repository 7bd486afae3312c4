#include "tutorial_steps.h"

#include "analytics/thinking_analytice_custom.h"
#include "battle/technique.h"
#include "cards/screens/dialog_freak_card.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/growth_costs.h"
#include "data/save/growth/reinforce_data_set.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/player.h"
#include "data/save/player_data.h"
#include "data/save/player_option.h"
#include "data/tables/spec_data_controller.h"
#include "dialogue_event.h"
#include "dungeons/dungeon_entry.h"
#include "equipment/auto_equip.h"
#include "equipment/merging.h"
#include "equipment/screens/dialog_detail_equipment.h"
#include "growth/elite_system.h"
#include "growth/screens/dialog_role.h"
#include "growth/screens/elite_settings.h"
#include "image_tutorial.h"
#include "inbox/post_handler.h"
#include "mission_system.h"
#include "rewards/gifts.h"
#include "screens/ui_element_tutorial.h"
#include "screens/ui_mission.h"
#include "shop/equipment_draws.h"
#include "shop/screens/dialog_shop.h"
#include "stage/game_controller.h"
#include "stage/rebirth_rules.h"
#include "stage/screens/button_tabs_left_side.h"
#include "stage/screens/hud_keys.h"
#include "tutorial_controller.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
namespace {
using enum TATutorialType;

bool HasLevel(std::string_view option) { return Player().GetLevel() >= SpecDataController::GetOptionValue(option); }

void ShowRebirthKey() { HudKeys::Instance()->buttonRebirthRoot->SetActive(true); }

// Until its first line is written out, a tap does nothing.
void HoldTaps() { UIElementTutorial::Instance()->touchLock = true; }

void ShowMission() {
    GameUIController::GetUIMission()->Unfold();
    HoldTaps();
}

// --- Gear

std::shared_ptr<EquipmentItem> FirstBowInBag() {
    for (const auto& piece : Player().GetEquipmentInventory().itemList)
        if (piece->weaponClass == eWeaponClass::Bow) return piece;
    return nullptr;
}

// Rather one that is worn: others can be merged into it, but it into none.
std::shared_ptr<EquipmentItem> PieceToRaise() {
    std::shared_ptr<EquipmentItem> found;
    for (const auto& piece : Player().GetEquipmentInventory().itemList) {
        bool canRise = piece->IsGradeUp() && !Merging::FindBlocker(*piece) &&
                       std::ssize(Merging::Candidates(piece)) >= Merging::NeededCount(*piece);
        if (canRise && (!found || piece->Equipped)) found = piece;
    }
    return found;
}

bool HasRaisedGear() {
    return std::ranges::any_of(Player().GetEquipmentInventory().itemList,
                               [](const auto& piece) { return piece->level > 1; });
}

void PointAtPiece(std::string key, const std::shared_ptr<EquipmentItem>& like) {
    if (!like || !DialogManager::IsOpened(DialogType::DialogDetailEquipment)) return;

    auto* dialog = DialogManager::Instance()->GetDialog<DialogDetailEquipment>(DialogType::DialogDetailEquipment);
    EquipmentDetailView& view = dialog->Detail();
    int hand = Player().GetEquipmentInventory().HandFor(like->weaponClass);
    TutorialController::Instance()->equipmentTutorialClass = like->weaponClass;
    view.SetPage(EquipmentDetailView::PageOf(like->equipType, hand));
    if (auto* slot = view.GetEquipmentSlotComponent(like->id, like->grade))
        ImageTutorial::Attach(*slot, std::move(key));
}

void PointAtSlotToRaise() {
    auto piece = PieceToRaise();
    if (!piece) return;

    auto* role = DialogManager::Instance()->GetDialog<DialogRole>(DialogType::DialogRole);
    ImageTutorial::Attach(*role->Slots().at(size_t(piece->equipType) - 1), "eq_slot_grade_up");
}

// --- Reminders: whoever has come far needs none

bool HasComeFar() {
    constexpr uint64_t lastStageWithReminders = 1000;
    return Player().GetBestStage() > lastStageWithReminders;
}

bool HasIdlePoints() { return !HasComeFar() && EliteSystem::FreePoints() > 0; }

bool HasIdleGear() { return !HasComeFar() && AutoEqCheck(); }

bool DrawsUnasked() {
    constexpr int pieces = 100;
    return Player().GetEquipmentMilage() >= pieces || Player().GetGamePlayData().equipmentMileageRewardedCount > 0;
}

bool HasIdleGems() {
    const ShopSpecData& fivePieces = *SpecDataController::Instance()->GetShoptSpecData("eqDraw2");
    return !HasComeFar() && Player().Option().shopOpened &&
           Player().CurrencyIsEnough(CurrencyType::GEM, uint64_t(fivePieces.price_value)) && !DrawsUnasked();
}

// As after a rebirth and a long time away.
bool CanDoubleTraining() {
    const ReinforceData& attack = Player().GetReinforceDataSet().attack_damage;
    uint64_t levels = attack.Value(), price = Utils::GetNeedUpgradeGold(attack.obscuredLevel + levels / 2);
    return Player().CurrencyIsEnough(CurrencyType::GOLD, levels * price);
}

bool CanTrain(uint64_t levels) {
    uint64_t price = Player().GetReinforceDataSet().attack_damage.GetLevelUpCost(CurrencyType::GOLD);
    return Player().Option().reinforceOpened && Player().CurrencyIsEnough(CurrencyType::GOLD, levels * price);
}

bool HasIdleGold() {
    constexpr uint64_t levels = 20;
    if (TutorialController::Instance()->TrainsByHimself() || (HasComeFar() && !CanDoubleTraining())) return false;

    return CanTrain(levels);
}

// He hears of it once: of the gold that he could spend, or else of his missions.
bool WondersAtDefeat() {
    return Player().GetStage() < Player().GetNowBestStage() && !Player().CheckDialogueHistory(Dialogue::Defeat) &&
           !Player().CheckDialogueHistory(Dialogue::DefeatWithGold);
}

// The mastery page opens with its first node, which may be full.
void ShowPointToSpend() {
    auto* role = DialogManager::Instance()->GetDialog(DialogType::DialogRole);
    if (role->IsOpened()) role->GetNode().FindBelow<EliteSettings>()->ShowWhatCanRise();
}

// The shop opens on the page that was seen last.
void ShowDraws() {
    if (DialogManager::IsOpened(DialogType::DialogShop)) DialogShop::Instance()->SetFocus();
}

// --- All else

// It begins dear, and is cheap beside attack from the second day on.
bool IsAbilityDamageCheap() {
    constexpr uint64_t timesCheaper = 10;
    const ReinforceDataSet& training = Player().GetReinforceDataSet();
    uint64_t price = timesCheaper * training.ability_damage.GetLevelUpCost(CurrencyType::GOLD);
    return price <= training.attack_damage.GetLevelUpCost(CurrencyType::GOLD) &&
           Player().CurrencyIsEnough(CurrencyType::GOLD, price);
}

bool HasSkillForCostumes() {
    constexpr int swordSkill = 5;
    return Player().GetWeaponProficiency(eWeaponClass::Greatsword)->level >= swordSkill;
}

bool IsFirstMateWaiting() {
    return std::ranges::any_of(Player().GetAllMateBoxes(), [](const auto& box) {
        return box->id == MateBoxItem::TutorialId && box->State() == CountDownState::WAIT;
    });
}

void ShowOwnCards() {
    auto* cards = DialogManager::Instance()->GetDialog<DialogFreakCard>(DialogType::DialogMonsterCard);
    if (cards->IsOpened()) cards->SetPage(DialogFreakCard::InventoryPage);
}

bool HasRaisedClovers() {
    return std::ranges::any_of(Player().GetPlayerData().clover.cloverLevelList, [](int level) { return level > 1; });
}

const TutorialStep steps[] = {
    {.number = Dialogue::Exercise, .milestones = {tutorial_skill}},
    {.number = Dialogue::Farewell, .milestones = {tutorial_task_open}},
    {.number = Dialogue::MissionCard, .atLine = {{0, ShowMission}}},
    {.number = Dialogue::AutoBattle,
     .isTrue = [] { return !GameController::Instance()->_auto && HasLevel("AUTO_ABILITY_UNLOCK_LEVEL"); },
     .atLine = {{0, HoldTaps}}},
    {.number = Dialogue::DailyGift, .isTrue = Gifts::AreLeft, .atLine = {{0, HoldTaps}}},
    {.number = Dialogue::Defeat,
     .kind = TutorialStep::News,
     .isTrue = [] { return WondersAtDefeat() && !MissionSystem::IsChainOver(); },
     .atLine = {{0, ShowMission}}},
    {.number = Dialogue::DefeatWithGold,
     .kind = TutorialStep::News,
     .isTrue = [] { return WondersAtDefeat() && CanTrain(/*levels=*/3); }},
    {.number = Dialogue::Merge,
     .kind = TutorialStep::AfterReward,
     .isOwed = true,
     .isTrue = [] { return PieceToRaise() != nullptr; },
     .atLine = {{0, PointAtSlotToRaise}, {2, [] { PointAtPiece("eq_detail_slot_grade_up", PieceToRaise()); }}},
     .milestones = {tutorial_weapon_upgrade}},
    {.number = Dialogue::Swap,
     .isTrue = [] { return Player().GetEquipmentInventory().HasTwoWeapons(); },
     .atLine = {{0, [] { GameController::Instance()->_swapCoolTime = 0; }}}},
    {.number = Dialogue::Dungeons, .isTrue = [] { return HasLevel("GOLD_DUNGEON_UNLOCK_LEVEL"); }},
    {.number = Dialogue::Training, .milestones = {tutorial_blessing_attack}},
    {.number = Dialogue::Mastery, .milestones = {tutorial_talent}},
    {.number = Dialogue::FirstBow,
     .kind = TutorialStep::AfterReward,
     .heard = TutorialStep::AtEnd,
     .isOwed = true,
     .isDone = [] { return !HasBowToPutOn(); },
     .atLine = {{3, [] { PointAtPiece("eq_detail_slot_2", FirstBowInBag()); }}},
     .milestones = {tutorial_weapon2, tutorial_weapon_switch}},
    {.number = Dialogue::Rebirth,
     .isTrue = [] { return !Utils::IsFarEnoughForRebirth(); },  // it tells him to come so far
     .atLine = {{0, ShowRebirthKey}},
     .milestones = {tutorial_return}},
    {.number = Dialogue::Relics, .milestones = {tutorial_relic_fragment, tutorial_relic_get}},
    {.number = Dialogue::FirstDraw,
     .heard = TutorialStep::AtDeed,
     .isOwed = true,
     .isDone = [] { return !Utils::IsFirstDrawDue(); },
     .milestones = {tutorial_store, tutorial_draw, tutorial_auto_wear}},
    {.number = Dialogue::Costumes, .isTrue = HasSkillForCostumes, .milestones = {tutorial_clothes_buy}},
    {.number = Dialogue::FirstMate,
     .heard = TutorialStep::AtEnd,
     .isOwed = true,
     .comesWith = []() -> Event<>& { return Player().GetMateDataSet().OnUpdateMateBox; },  // a place may be free now
     .isTrue = [] { return Player().GetAvailablePurificationSlotIndex() > 0; },
     .isDone = [] { return !IsFirstMateWaiting(); },
     .milestones = {tutorial_pet, tutorial_pet_wear}},
    {.number = Dialogue::FirstBoss,
     .isTrue = [] { return !SafeModeController::IsPlayerAway(); },
     .atLine = {{DialogueEvent::AfterLastLine, TutorialController::TeachPickUps}}},
    {.number = Dialogue::FirstKing, .milestones = {tutorial_elit_monster}},
    {.number = Dialogue::EquipmentStones, .isTrue = [] { return !HasRaisedGear(); }},
    {.number = Dialogue::PickUps,
     .isTrue = [] { return !Technique::OnField().empty(); },
     .atLine = {{0, [] { TutorialController::Instance()->ShowPickUp(); }},
                {DialogueEvent::AfterLastLine, [] { TutorialController::Instance()->LeavePickUp(); }}}},
    {.number = Dialogue::Cards,
     .isDone = [] { return Player().GetGamePlayData().accumulativeUsedCardPoint1 > 0; },
     .atLine = {{2, ShowOwnCards}}},
    {.number = Dialogue::Clovers,
     .isTrue = [] { return !HasRaisedClovers(); },
     .gift = [] { HudKeys::Instance()->isCloverFree = true; }},
    {.number = Dialogue::Mail,
     .isTrue = PostHandler::HasMail,
     .atLine = {{0, [] { ButtonTabsLeftSide::Instance()->Hide(); }}}},
    {.number = Dialogue::SleepOnIt,
     .kind = TutorialStep::News,
     .isTrue = [] { return Player().GetReturningCount() == 0; },
     .atLine = {{0, ShowRebirthKey}}},
    {.number = Dialogue::Leap, .kind = TutorialStep::News},
    {.number = Dialogue::SeventhCrown, .kind = TutorialStep::News},
    {.number = Dialogue::AbilityDamage, .isTrue = IsAbilityDamageCheap},
    // Only while he has not been there yet
    {.number = Dialogue::EquipmentDungeon,
     .isTrue = [] { return DungeonEntry::Token(SideDungeon::Equipment).IsFull(); }},
    {.number = Dialogue::GemDungeon, .isTrue = [] { return DungeonEntry::Token(SideDungeon::Jewel).IsFull(); }},
    {.number = Dialogue::PaidBow, .isTrue = AutoEqCheck},

    // Each reminder in two wordings; RemindersInTurn says which come again
    {.number = Dialogue::PointsToSpend,
     .kind = TutorialStep::Reminder,
     .isTrue = HasIdlePoints,
     .atLine = {{2, ShowPointToSpend}}},
    {.number = Dialogue::MorePoints,
     .kind = TutorialStep::Reminder,
     .isTrue = HasIdlePoints,
     .atLine = {{2, ShowPointToSpend}}},
    {.number = Dialogue::DrawToPay, .kind = TutorialStep::Reminder, .isTrue = HasIdleGems, .atLine = {{1, ShowDraws}}},
    {.number = Dialogue::MoreDraws, .kind = TutorialStep::Reminder, .isTrue = HasIdleGems, .atLine = {{1, ShowDraws}}},
    {.number = Dialogue::GearToWear, .kind = TutorialStep::Reminder, .isTrue = HasIdleGear},
    {.number = Dialogue::MoreGear, .kind = TutorialStep::Reminder, .isTrue = HasIdleGear},
    {.number = Dialogue::GoldToTrain, .kind = TutorialStep::Reminder, .isTrue = HasIdleGold},
    {.number = Dialogue::MoreGold, .kind = TutorialStep::Reminder, .isTrue = HasIdleGold},
};
}

std::span<const TutorialStep> TutorialStep::All() { return steps; }

const TutorialStep& TutorialStep::Of(int number) {
    static const TutorialStep thatOnlyTalks;
    const TutorialStep* found = std::ranges::find(steps, number, &TutorialStep::number);
    return found == std::end(steps) ? thatOnlyTalks : *found;
}

bool HasBowToPutOn() {
    return Player().Weapon1() && Player().Weapon1()->weaponClass != eWeaponClass::Bow && !Player().Weapon2() &&
           FirstBowInBag();
}
}
