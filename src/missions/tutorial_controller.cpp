// The steps: their queue, their gates, and what each does beside its lines.
#include "tutorial_controller.h"

#include <sstream>

#include "analytics/thinking_analytice_custom.h"
#include "battle/orv_entity.h"
#include "battle/technique.h"
#include "cards/screens/dialog_freak_card.h"
#include "core/event_manager.h"
#include "data/save/local_save.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/stores/data_folder.h"
#include "equipment/auto_equip.h"
#include "equipment/merging.h"
#include "equipment/screens/dialog_detail_equipment.h"
#include "field/follower_controller.h"
#include "growth/elite_system.h"
#include "growth/screens/elite_settings.h"
#include "image_tutorial.h"
#include "inbox/post_handler.h"
#include "screens/image_story.h"
#include "screens/ui_element_tutorial.h"
#include "screens/ui_mission.h"
#include "shop/screens/dialog_shop.h"
#include "stage/dungeon_wave.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/button_tabs_left_side.h"
#include "trigger.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/navigator.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
COMPONENT(TutorialController)

namespace {
using enum TATutorialType;

constexpr std::pair<int, TATutorialType> milestones[] = {
    {Dialogue::Exercise, tutorial_skill},         {Dialogue::Farewell, tutorial_task_open},
    {Dialogue::Merge, tutorial_weapon_upgrade},   {Dialogue::Training, tutorial_blessing_attack},
    {Dialogue::Mastery, tutorial_talent},         {Dialogue::FirstBow, tutorial_weapon2},
    {Dialogue::FirstBow, tutorial_weapon_switch}, {Dialogue::Rebirth, tutorial_return},
    {Dialogue::Relics, tutorial_relic_fragment},  {Dialogue::Relics, tutorial_relic_get},
    {Dialogue::FirstDraw, tutorial_store},        {Dialogue::FirstDraw, tutorial_draw},
    {Dialogue::FirstDraw, tutorial_auto_wear},    {Dialogue::Costumes, tutorial_clothes_buy},
    {Dialogue::FirstMate, tutorial_pet},          {Dialogue::FirstMate, tutorial_pet_wear},
    {Dialogue::FirstKing, tutorial_elit_monster}};

// Said after defeats, for who follows only the guide. Each leads by the hand until something is spent or put on.
constexpr int reminders[] = {Dialogue::PointsToSpend, Dialogue::MorePoints, Dialogue::DrawToPay,   Dialogue::MoreDraws,
                             Dialogue::GearToWear,    Dialogue::MoreGear,   Dialogue::GoldToTrain, Dialogue::MoreGold};

bool IsReminder(int step) { return std::ranges::count(reminders, step) != 0; }

bool FollowsReward(int step) { return step == Dialogue::Merge || step == Dialogue::FirstBow; }

// It explains what has just happened, and there is but a second for it between two bosses.
bool IsOfTheMoment(int step) { return step == Dialogue::Leap || step == Dialogue::SeventhCrown; }

// It is about a key that stays where it is, and comes when there has been no other for a while.
bool CanWait(int step) {
    constexpr int lessons[] = {Dialogue::DailyGift,       Dialogue::Map,     Dialogue::Dungeons,
                               Dialogue::SeasonPass,      Dialogue::Rebirth, Dialogue::Costumes,
                               Dialogue::EquipmentStones, Dialogue::Clovers, Dialogue::Rush};
    return std::ranges::count(lessons, step) != 0;
}

// One that has not begun lets a hastier one pass.
int Haste(int step) {
    if (IsOfTheMoment(step)) return 4;
    if (FollowsReward(step)) return 3;
    if (step == Dialogue::Defeat) return 2;
    return CanWait(step) ? 0 : 1;
}

// Those of the opening begin anew with it, and these two until their draw is paid and its bow is worn.
bool OutlivesStart(int step) {
    return step > Dialogue::Farewell && step != Dialogue::FirstDraw && step != Dialogue::FirstBow;
}

// The king who says it when he is first met; empty: none.
std::string KingWhoSays(int step) {
    for (const TriggerSpecData& row : SpecDataController::Instance()->GetTriggerSpecDatas())
        if (row.condition == "first_encounter_boss" && row.action_param_1 == std::to_string(step))
            return row.condition_param_1;
    return "";
}

// It is about a fight, and a later one asks for it.
bool IsAboutFight(int step) {
    constexpr int others[] = {Dialogue::Defeat, Dialogue::FirstBoss, Dialogue::PickUps, Dialogue::Leap};
    return std::ranges::count(others, step) || !KingWhoSays(step).empty();
}

bool IsSeen(int step) { return PlayerDataController::Instance()->CheckDialogueHistory(step); }

std::shared_ptr<EquipmentItem> FirstBowInBag() {
    for (const auto& piece : PlayerDataController::Instance()->GetEquipmentInventory().itemList)
        if (piece->weaponClass == eWeaponClass::Bow) return piece;
    return nullptr;
}

// Of those to merge, the one that is worn: others can be merged into it, but it into none.
std::shared_ptr<EquipmentItem> PieceToRaise(const EquipmentItem& like) {
    std::shared_ptr<EquipmentItem> found;
    for (const auto& piece : PlayerDataController::Instance()->GetEquipmentInventory().itemList) {
        bool isOne = piece->grade == like.grade && Merging::AreOfAKind(*piece, like);
        if (isOne && (!found || piece->Equipped)) found = piece;
    }
    return found;
}

bool AreEnoughToMerge(const EquipmentItem& like) {
    auto piece = PieceToRaise(like);
    return piece && !Merging::FindBlocker(*piece) &&
           std::ssize(Merging::Candidates(piece)) >= Merging::NeededCount(*piece);
}

void PointAtPiecesToMerge() {
    const auto& pieces = PlayerDataController::Instance()->GetEquipmentInventory().itemList;
    auto found = std::ranges::find_if(pieces, [](const auto& piece) { return AreEnoughToMerge(*piece); });
    if (found != pieces.end()) Trigger::PointAtPiecesToMerge(**found);
}

bool CanPayDraw() {
    auto player = PlayerDataController::Instance();
    const ShopSpecData& fivePieces = *SpecDataController::Instance()->GetShoptSpecData("eqDraw2");
    return player->Option().shopOpened && player->CurrencyIsEnough(CurrencyType::GEM, uint64_t(fivePieces.price_value));
}

bool DrawsUnasked() {
    constexpr int pieces = 100;
    auto player = PlayerDataController::Instance();
    return player->GetEquipmentMilage() >= pieces || player->GetGamePlayData().equipmentMileageRewardedCount > 0;
}

bool CanTrainForLong() {
    constexpr uint64_t levels = 20;
    auto player = PlayerDataController::Instance();
    uint64_t price = player->GetReinforceDataSet().attack_damage.GetLevelUpCost(CurrencyType::GOLD);
    return player->Option().reinforceOpened && player->CurrencyIsEnough(CurrencyType::GOLD, levels * price);
}

bool IsFirstMateWaiting() {
    return std::ranges::any_of(PlayerDataController::Instance()->GetAllMateBoxes(), [](const auto& box) {
        return box->id == MateBoxItem::TutorialId && box->State() == CountDownState::WAIT;
    });
}

// The table asks at the first defeats alone, when there may be no reason for one, or no room.
void RemindAgain(int defeats) {
    if (!IsSeen(Dialogue::Defeat)) TutorialController::StartDialogue(Dialogue::Defeat);

    constexpr int defeatsBetween = 5;
    if (defeats % defeatsBetween != 0) return;
    for (int step : reminders)
        if (!IsSeen(step)) TutorialController::StartDialogue(step);
}

// At each change of the boxes, as he may have to wait for a free place.
void TellOfFirstMate() {
    if (IsFirstMateWaiting() && !IsSeen(Dialogue::FirstMate)) TutorialController::StartDialogue(Dialogue::FirstMate);
}

bool PassesGate(int step) {
    constexpr int swordSkillForCostumes = 5;
    constexpr uint64_t lastStageWithReminders = 300;
    auto player = PlayerDataController::Instance();
    if (IsReminder(step) && player->GetBestStage() > lastStageWithReminders) return false;

    bool isOnAWave = !ORVGame::Instance()->_isCoroutine && ORVGame::StageType() == eStageType::Wave;
    switch (step) {
        case Dialogue::FirstDraw:
            return !IsSeen(step);
        case Dialogue::Costumes:
            return player->GetWeaponProficiency(eWeaponClass::Greatsword)->level >= swordSkillForCostumes;
        case Dialogue::PointsToSpend:
        case Dialogue::MorePoints:
            return EliteSystem::FreePoints() > 0;
        case Dialogue::DrawToPay:
        case Dialogue::MoreDraws:
            return CanPayDraw() && !DrawsUnasked();
        case Dialogue::GearToWear:
        case Dialogue::MoreGear:
            return AutoEqCheck();
        case Dialogue::FirstBow:
            return TutorialController::HasBowToPutOn();
        case Dialogue::Merge:
            return TutorialController::HasPiecesToMerge();
        case Dialogue::GoldToTrain:
        case Dialogue::MoreGold:
            return CanTrainForLong();
        case Dialogue::FirstMate:
            return IsFirstMateWaiting() && player->GetAvailablePurificationSlotIndex() > 0;
        case Dialogue::Mail:
            return PostHandler::HasMail();
        case Dialogue::Defeat:  // who sleeps through it or has made up for it is told at the next one
            if (TutorialController::HasMadeUpForDefeat() || ORVGame::StageType() != eStageType::Wave) return false;
            [[fallthrough]];
        case Dialogue::FirstBoss:
            return !SafeModeController::IsPlayerAway();
        case Dialogue::PickUps:
            return !Technique::OnField().empty();
        case Dialogue::SleepOnIt:
            return player->GetReturningCount() == 0;
        case Dialogue::AutoBattle:
            return isOnAWave && !GameController::Instance()->_auto;
        case Dialogue::Swap:
            return isOnAWave && player->GetEquipmentInventory().HasTwoWeapons();
        case Dialogue::Dungeons:
        case Dialogue::SeasonPass:
            return isOnAWave;
        default:
            return true;
    }
}

std::vector<DialogueSpecData> LinesOf(int step) {
    std::vector<DialogueSpecData> lines;
    for (const DialogueSpecData& line : SpecDataController::Instance()->GetDialogueSpecDatas())
        if (line.group == step) lines.push_back(line);
    return lines;
}

// What is said in a fight closes all dialogs before, also those to which a lesson has just led.
bool IsMomentToTalk() {
    auto wave = DungeonWave::Instance();
    return GameUIController::IsScreenFree() && !(wave && wave->IsTalkComing());
}

// He is pressing something, is to see his new level first, or watches a boss fight and fall. While one is only coming
// he listens: his hero may leap from boss to boss, or lose to one after the other.
bool IsPlayerHeld() {
    auto wave = DungeonWave::Instance();
    bool isBossThere = wave && (wave->IsBossFighting() || (wave->isBoss && !ORVGame::IsPlaying()));
    return isBossThere || !Touches::Get().Places().empty() || ORVGame::IsLevelUpDue();
}

// Or he may be about to press something, or has just had another lesson.
bool IsPlayerTaken(int step) {
    float breath = CanWait(step) ? 45 : 10;
    return IsPlayerHeld() || DialogManager::IsPlayerBusy() || UIElementTutorial::BattleSeconds() < breath;
}

// Whoever only watches the opening is led through it too.
bool IsPlayerReady(int step) {
    if (step <= Dialogue::Farewell) return true;
    if (SafeModeController::IsPlayerAway()) return false;
    return FollowsReward(step) || !(IsOfTheMoment(step) ? IsPlayerHeld() : IsPlayerTaken(step));
}

void ShowOwnCards() {
    auto* cards = DialogManager::Instance()->GetDialog<DialogFreakCard>(DialogType::DialogMonsterCard);
    if (cards->IsOpened()) cards->SetPage(DialogFreakCard::InventoryPage);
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
}

void TutorialController::Initialize() {
    TutorialController& tutorial = *Instance();
    tutorial.levelBgFade = Prefabs::Get().Make<Sprite>("TutorialShade", &ORVGame::Instance()->_mainCamera->GetNode());
    tutorial.HearDiscoveries();
    tutorial._defeats =
        OrvaneGameEventManager::Instance()->RegisterEventHandler(TriggerEvent::DungeonFail, [&](int defeats) {
            tutorial._hasMadeUpForDefeat = false;
            RemindAgain(defeats);
        });
    std::istringstream stored(FileStore().GetText(LocalSave::dialoguesToCome));
    tutorial._cutOff.emplace(std::istream_iterator<int>(stored), std::istream_iterator<int>());

    auto player = PlayerDataController::Instance();
    tutorial.Hear(player->GetMateDataSet().OnUpdateMateBox, TellOfFirstMate);
    if (!player->GetGamePlayData().tutorialFinished) {
        tutorial.StartStorySequence();
        return tutorial.OnStoryEnd();
    }

    ORVGame::Instance()->OnGameInitialized();
    tutorial.life.Start([&] { return tutorial.CatchUp(); });
}

// As if it had never been asked for.
void TutorialController::Forget(int step) {
    auto player = PlayerDataController::Instance();
    player->RemoveDialogueHistory(step);
    std::erase(player->GetGamePlayData().encounterHistory, KingWhoSays(step));
}

// The game was closed before a dialogue was over, before the draw, before its bow was put on, or before the first mate
// was let out.
Routine TutorialController::CatchUp() {
    RememberPending();
    co_await Until(ORVGame::IsPlaying);
    std::vector<int> cutOff = std::exchange(*_cutOff, {});
    std::erase_if(cutOff, [pending = Pending()](int step) { return std::ranges::count(pending, step) != 0; });
    for (int step : cutOff) Forget(step);

    if (IsFirstDrawOwed())
        StartDialogue(Dialogue::FirstDraw);
    else if (HasBowToPutOn() && !IsSeen(Dialogue::FirstBow) && !IsHoldingOn())
        StartDialogue(Dialogue::FirstBow);
    else
        TellOfFirstMate();
    for (int step : cutOff) {
        if (step == Dialogue::Merge) PointAtPiecesToMerge();
        if (!IsAboutFight(step)) Reserve({.step = step});
    }
}

bool TutorialController::IsFirstDrawOwed() {
    return Instance() && PlayerDataController::Instance()->Option().shopOpened && !IsSeen(Dialogue::FirstDraw);
}

bool TutorialController::HasMadeUpForDefeat() { return Instance()->_hasMadeUpForDefeat; }

bool TutorialController::HasBowToPutOn() {
    auto player = PlayerDataController::Instance();
    return player->Weapon1() && player->Weapon1()->weaponClass != eWeaponClass::Bow && !player->Weapon2() &&
           FirstBowInBag();
}

bool TutorialController::HasPiecesToMerge() {
    const auto& like = Instance()->_pieceToMerge;
    return like && AreEnoughToMerge(*like);
}

// --- The queue

void TutorialController::StartDialogue(int step) {
    bool followsReward = FollowsReward(step);
    if (Reserve({.step = step, .isReady = !followsReward}) && followsReward)
        Instance()->life.Start([step] { return Instance()->AwaitReward(step); });
}

bool TutorialController::Reserve(Request request) {
    auto tutorial = Instance();
    if (!tutorial) {
        PlayerDataController::Instance()->AddDialogueHistory(request.step);  // so that what waits for it opens
        return false;
    }
    if (tutorial->IsReserved(request.step)) return false;
    if (!request.isOfFight && !tutorial->HasRoomFor(request.step)) return false;

    auto& queue = tutorial->dialogueReserved;
    bool overtakes = request.isOfFight || !request.isReady || IsOfTheMoment(request.step);
    queue.insert(overtakes ? std::ranges::find_if_not(queue, &Request::isOfFight) : queue.end(), request);
    tutorial->ExecuteDialogue();
    return true;
}

// Of a night of defeats one reminder is left, and one that has a reason. Later defeats ask again.
bool TutorialController::HasRoomFor(int step) const {
    std::vector<int> pending = Pending();
    if (IsReminder(step)) return PassesGate(step) && std::ranges::none_of(pending, IsReminder);
    if (step == Dialogue::Defeat && !PassesGate(step)) return false;
    return !std::ranges::count(pending, step);
}

// The one that runs and those that wait.
std::vector<int> TutorialController::Pending() const {
    std::vector<int> steps;
    if (!canStartDialogue) steps.push_back(lastStep);
    for (const Request& request : dialogueReserved) steps.push_back(request.step);
    return steps;
}

// Some are asked for while the game starts, before it has read what the last run has left.
void TutorialController::RememberPending() const {
    if (!_cutOff || !PlayerDataController::Instance()->MayWrite()) return;

    std::string stored;
    for (const std::vector<int>& steps : {*_cutOff, Pending()})
        for (int step : steps)
            if (OutlivesStart(step)) stored += fmt::format("{} ", step);
    FileStore().SetText(LocalSave::dialoguesToCome, stored);
}

void TutorialController::SetReady(int step) {
    auto request = std::ranges::find(dialogueReserved, step, &Request::step);
    if (request != dialogueReserved.end()) request->isReady = true;
    ExecuteDialogue();
}

Routine TutorialController::AwaitReward(int step) {
    co_await NextFrame{};  // a reward is paid before it is shown
    co_await Until([=, this] {
        if (!IsReserved(step)) return true;
        return canStartDialogue && dialogueReserved.front().step == step &&
               !DialogManager::IsOpened(DialogType::DialogReward);
    });
    if (!IsReserved(step)) co_return;  // the player has been quicker

    DialogManager::Instance()->CloseAll();
    SetReady(step);
}

void TutorialController::ExecuteDialogue() {
    while (canStartDialogue && !dialogueReserved.empty() && dialogueReserved.front().isReady) {
        auto [step, isReady, isOfFight] = dialogueReserved.front();
        dialogueReserved.pop_front();
        if (!PassesGate(step)) continue;
        if (LinesOf(step).empty()) {
            LogError("Dialogue {} has no lines", step);
            TellListeners(step, DialogueEvent::AfterLastLine);
            continue;
        }

        GameUIController::ShowAll();
        canStartDialogue = false;
        lastStep = step;
        _isOfFight = isOfFight;
        // The one is seen once its draw is paid, the other at its end.
        if (step != Dialogue::FirstDraw && step != Dialogue::FirstBow)
            PlayerDataController::Instance()->AddDialogueHistory(step);
        _step = life.Start([=, this] { return RunStep(step); });
    }
    RememberPending();
}

// What is said in a fight or is hastier comes before a lesson that has not begun.
bool TutorialController::MustWait() const {
    if (_isOfFight) return false;
    auto isHastier = [this](const Request& request) { return Haste(request.step) > Haste(lastStep); };
    return IsFightTalkDue() || std::ranges::any_of(dialogueReserved, isHastier);
}

Routine TutorialController::RunStep(int step) {
    co_await NextFrame{};  // what has asked for it may be about to open a dialog
    // All stand still until a king has spoken.
    if (ORVEntity::LockEntities() && !GameUIController::IsSafeMode()) ClearScreen();
    auto isMissed = [=] { return step == Dialogue::Defeat && !PassesGate(step); };
    auto isTime = [=, this] { return IsMomentToTalk() && (_isOfFight || IsPlayerReady(step)); };
    co_await Until([=, this] { return MustWait() || isMissed() || isTime(); });
    if (step == Dialogue::FirstDraw && IsSeen(step)) {  // the player has been quicker
        OnEndDialogue(step);
        co_return;
    }
    bool isPutOff = MustWait();
    if (!isPutOff && PassesGate(step)) {  // still
        LogInfo("Dialogue {} begins", step);
        Navigator::Instance()->StopNavigate();
        bool isOver = true;
        try {
            co_await tutorialUIElement->ShowDialogue(LinesOf(step), [=, this](int line) { OnLine(step, line); });
            isOver = !tutorialUIElement->WasIgnored();
        } catch (const std::exception&) {
            ReportFailure(std::current_exception(), "a dialogue");
        }
        if (isOver) {
            OnEndDialogue(step);
            co_return;
        }
        EndStep();
        if (_isOfFight) OnLine(step, DialogueEvent::AfterLastLine);  // the field is as before, and the next boss asks
        isPutOff = !_isOfFight;
    }

    PlayerDataController::Instance()->RemoveDialogueHistory(step);
    if (isPutOff) dialogueReserved.push_back({.step = step});
    canStartDialogue = true;
    ExecuteDialogue();
}

void TutorialController::OnEndDialogue(int step) {
    EndStep();
    TellEnd(step);
    canStartDialogue = true;
    ExecuteDialogue();
}

void TutorialController::TellEnd(int step) {
    OrvaneGameEventManager::SendEvent(TriggerEvent::DialogueEnd, step);
    OnLine(step, DialogueEvent::AfterLastLine);

    if (step == Dialogue::Farewell)
        PlayerDataController::Instance()->GetPlayerData().MapStartTime = GameClock::Get().Date();
    for (auto [reported, milestone] : milestones)
        if (step == reported) ThinkingAnalyticeCustom::Tutorial_Complete_Trigger(milestone);
}

void TutorialController::EndStep() {
    tutorialUIElement->OnEndDialogue();
    equipmentTutorialClass.reset();
}

void TutorialController::CloseFocus() {
    if (canStartDialogue) return;
    _step->Stop();
    OnEndDialogue(lastStep);
}

// --- What steps do beside their lines

void TutorialController::TellListeners(int step, int line) {
    for (const DialogueEvent& listener : std::vector(reservedDialougeEvent))
        if (listener.stepIndex == step) listener.onDialogueEvent(line);
}

void TutorialController::OnLine(int step, int line) {
    constexpr int lineOfPieceToMerge = 2, lineOfBow = 3, lineOfFirstCard = 2, lineOfDraw = 1, lineOfPoint = 2;
    constexpr Color shade = Color::Hex(0x000000, .25f);
    constexpr Sorting aboveUnits{0, 9999};

    TellListeners(step, line);
    if (step <= Dialogue::Farewell) return OnOpeningLine(step, line);

    bool isFirst = line == 0, isOver = line == DialogueEvent::AfterLastLine;
    switch (step) {
        case Dialogue::MissionCard:
            if (isFirst) GameUIController::GetUIMission()->Unfold();
            [[fallthrough]];
        case Dialogue::AutoBattle:
        case Dialogue::DailyGift:
            if (isFirst) tutorialUIElement->touchLock = true;
            break;
        case Dialogue::Merge:
            if (auto piece = line == lineOfPieceToMerge && _pieceToMerge ? PieceToRaise(*_pieceToMerge) : nullptr)
                PointAtPiece("eq_detail_slot_grade_up", piece);
            break;
        case Dialogue::FirstBow:
            if (line == lineOfBow && FirstBowInBag()) PointAtPiece("eq_detail_slot_2", FirstBowInBag());
            if (isOver) PlayerDataController::Instance()->AddDialogueHistory(step);
            break;
        case Dialogue::Swap:
            if (isFirst) GameController::Instance()->_swapCoolTime = 0;
            break;
        case Dialogue::Mail:
            if (isFirst) ButtonTabsLeftSide::Instance()->Hide();
            break;
        case Dialogue::SleepOnIt:
        case Dialogue::Rebirth:
            if (isFirst) GameController::Instance()->buttonRebirthRoot->SetActive(true);
            break;
        case Dialogue::FirstBoss:
            if (isOver) TeachPickUps();
            break;
        case Dialogue::PickUps:
            levelBgFade->GetNode().sorting = aboveUnits;
            levelBgFade->color = shade;
            levelBgFade->GetNode().SetActive(!isOver);
            if (isFirst) ShowPickUp();
            if (isOver) FollowerController::Instance()->forceCorrectMode = false;
            break;
        case Dialogue::Cards:
            if (line == lineOfFirstCard) ShowOwnCards();
            break;
        case Dialogue::PointsToSpend:
        case Dialogue::MorePoints:
            if (line == lineOfPoint) ShowPointToSpend();
            break;
        case Dialogue::DrawToPay:
        case Dialogue::MoreDraws:
            if (line == lineOfDraw) ShowDraws();
            break;
        case Dialogue::Clovers:
            if (isFirst) GameController::Instance()->isCloverFree = true;
            break;
    }
}

void TutorialController::PointAtPiece(std::string key, std::shared_ptr<EquipmentItem> like) {
    int hand = PlayerDataController::Instance()->GetEquipmentInventory().HandFor(like->weaponClass);
    if (!DialogManager::IsOpened(DialogType::DialogDetailEquipment)) return;

    auto* dialog = DialogManager::Instance()->GetDialog<DialogDetailEquipment>(DialogType::DialogDetailEquipment);
    EquipmentDetailView& view = dialog->Detail();
    equipmentTutorialClass = like->weaponClass;
    view.SetPage(EquipmentDetailView::PageOf(like->equipType, hand));
    if (auto* slot = view.GetEquipmentSlotComponent(like->id, like->grade))
        ImageTutorial::Attach(*slot, std::move(key));
}

// --- Targets

void TutorialController::Register(ImageTutorial& target) {
    std::erase_if(_targets, [](const auto& known) { return !known; });
    if (!std::ranges::count(_targets, &target, &Ref<ImageTutorial>::Get)) _targets.emplace_back(target);
}

ImageTutorial* TutorialController::FindTarget(std::string_view key) const {
    ImageTutorial* first = nullptr;
    for (const auto& target : _targets) {
        if (key.empty() || !target || target->tutorialEventKey != key) continue;
        if (target->IsActive()) return target.Get();
        if (!first) first = target.Get();
    }
    return first;
}

void TutorialController::SetEquipmentTutorial(const EquipmentItem& piece) {
    if (Instance()) Instance()->_pieceToMerge = std::make_shared<EquipmentItem>(piece.id, piece.grade, /*star=*/0);
}

std::optional<eWeaponClass> TutorialController::EquipmentTutorialClass() {
    return Instance() ? Instance()->equipmentTutorialClass : std::nullopt;
}

// --- For the rest of the game

void TutorialController::AddDialogueEvent(DialogueEvent listener) {
    if (Instance()) Instance()->reservedDialougeEvent.push_back(std::move(listener));
}

void TutorialController::NextPage() {
    if (Instance()) Instance()->tutorialUIElement->NextPage();
}

bool TutorialController::IsHoldingOn() {
    auto tutorial = Instance();
    return tutorial && (!tutorial->canStartDialogue || !tutorial->dialogueReserved.empty());
}

// What lies over a lesson, or keeps it waiting, may be closed.
bool TutorialController::HoldsKeys() {
    if (!IsHoldingOn()) return false;

    const UIElementTutorial& talk = *Instance()->tutorialUIElement;
    if (talk.IsTalking()) return talk.IsShown();

    int next = Instance()->canStartDialogue ? Instance()->dialogueReserved.front().step : Instance()->lastStep;
    return GameUIController::IsScreenFree() && (IsFightTalkDue() || !IsPlayerTaken(next));
}

Color TutorialController::Shade() {
    const Sprite* shade = Instance() ? Instance()->levelBgFade.Get() : nullptr;
    if (!shade || !shade->IsActive()) return White;
    return Lerp(White, shade->color.WithAlpha(1), shade->color.a);
}

int TutorialController::LastStep() { return Instance() ? Instance()->lastStep : 0; }

void TutorialController::HideHandFor(float seconds) {
    if (Instance()) Instance()->tutorialUIElement->HideHandFor(seconds);
}

void TutorialController::HideDialogueCanvas() {
    if (Instance()) Instance()->tutorialUIElement->SetShown(false);
}

void TutorialController::ShowDialogueCanvas() {
    using enum DialogType;
    bool isStillCovered = DialogManager::IsOpened(DialogReward) || DialogManager::IsOpened(DialogOfflineProgress);
    if (Instance() && !isStillCovered) Instance()->tutorialUIElement->SetShown(true);
}
}
