// The steps: their queue, their gates, and what each does beside its lines.
#include "tutorial_controller.h"

#include "analytics/thinking_analytice_custom.h"
#include "battle/orv_entity.h"
#include "battle/technique.h"
#include "cards/screens/dialog_freak_card.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/growth_costs.h"
#include "data/save/growth/reinforce_data_set.h"
#include "data/save/growth/title_data_set.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_entry.h"
#include "equipment/auto_equip.h"
#include "equipment/merging.h"
#include "equipment/screens/dialog_detail_equipment.h"
#include "field/follower_controller.h"
#include "growth/elite_system.h"
#include "growth/screens/dialog_role.h"
#include "growth/screens/elite_settings.h"
#include "image_tutorial.h"
#include "inbox/post_handler.h"
#include "rewards/gifts.h"
#include "screens/image_story.h"
#include "screens/ui_element_tutorial.h"
#include "screens/ui_mission.h"
#include "shop/screens/dialog_shop.h"
#include "stage/dungeon_wave.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/rebirth_rules.h"
#include "stage/screens/button_tabs_left_side.h"
#include "stage/screens/hud_keys.h"
#include "task_system.h"
#include "trigger.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/navigator.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
COMPONENT(TutorialController)

namespace {
using enum TATutorialType;

constexpr double QuietSeconds = 300;  // after a reminder; about gold also after a training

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
bool IsReminder(int step) {
    return step >= Dialogue::PointsToSpend && step <= Dialogue::MoreGold && step != Dialogue::Mail;
}

bool IsAboutGold(int step) { return step == Dialogue::GoldToTrain || step == Dialogue::MoreGold; }

bool FollowsReward(int step) { return step == Dialogue::Merge || step == Dialogue::FirstBow; }

// What has just happened, while he still wonders at it.
bool IsNews(int step) {
    using namespace Dialogue;
    return step == Defeat || step == Leap || step == SeventhCrown || step == SleepOnIt;
}

// These come until the draw is paid, its bow is in the hand, and the first mate is let out.
bool BringsGift(int step) {
    return step == Dialogue::FirstDraw || step == Dialogue::FirstBow || step == Dialogue::FirstMate;
}

bool IsSeen(int step) { return PlayerDataController::Instance()->CheckDialogueHistory(step); }

std::shared_ptr<EquipmentItem> FirstBowInBag() {
    for (const auto& piece : PlayerDataController::Instance()->GetEquipmentInventory().itemList)
        if (piece->weaponClass == eWeaponClass::Bow) return piece;
    return nullptr;
}

// Rather one that is worn: others can be merged into it, but it into none.
std::shared_ptr<EquipmentItem> PieceToRaise() {
    std::shared_ptr<EquipmentItem> found;
    for (const auto& piece : PlayerDataController::Instance()->GetEquipmentInventory().itemList) {
        bool canRise = piece->IsGradeUp() && !Merging::FindBlocker(*piece) &&
                       std::ssize(Merging::Candidates(piece)) >= Merging::NeededCount(*piece);
        if (canRise && (!found || piece->Equipped)) found = piece;
    }
    return found;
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

bool HasDrawnCards() { return PlayerDataController::Instance()->GetGamePlayData().accumulativeUsedCardPoint1 > 0; }

bool HasRaisedClovers() {
    return std::ranges::any_of(PlayerDataController::Instance()->GetPlayerData().clover.cloverLevelList,
                               [](int level) { return level > 1; });
}

bool HasRaisedGear() {
    return std::ranges::any_of(PlayerDataController::Instance()->GetEquipmentInventory().itemList,
                               [](const auto& piece) { return piece->level > 1; });
}

bool CanTrainForLong() {
    constexpr uint64_t levels = 20;
    auto player = PlayerDataController::Instance();
    uint64_t price = player->GetReinforceDataSet().attack_damage.GetLevelUpCost(CurrencyType::GOLD);
    return player->Option().reinforceOpened && player->CurrencyIsEnough(CurrencyType::GOLD, levels * price);
}

// As after a rebirth and a long time away.
bool CanDoubleTraining() {
    auto player = PlayerDataController::Instance();
    const ReinforceData& attack = player->GetReinforceDataSet().attack_damage;
    uint64_t levels = attack.Value(), price = Utils::GetNeedUpgradeGold(attack.obscuredLevel + levels / 2);
    return player->CurrencyIsEnough(CurrencyType::GOLD, levels * price);
}

// It begins dear, and is cheap beside attack from the second day on.
bool IsAbilityDamageCheap() {
    constexpr uint64_t timesCheaper = 10;
    auto player = PlayerDataController::Instance();
    const ReinforceDataSet& training = player->GetReinforceDataSet();
    uint64_t price = timesCheaper * training.ability_damage.GetLevelUpCost(CurrencyType::GOLD);
    return price <= training.attack_damage.GetLevelUpCost(CurrencyType::GOLD) &&
           player->CurrencyIsEnough(CurrencyType::GOLD, price);
}

bool IsFirstMateWaiting() {
    return std::ranges::any_of(PlayerDataController::Instance()->GetAllMateBoxes(), [](const auto& box) {
        return box->id == MateBoxItem::TutorialId && box->State() == CountDownState::WAIT;
    });
}

// At each change of the boxes, as he may have to wait for a free place.
void TellOfFirstMate() {
    if (IsFirstMateWaiting() && !IsSeen(Dialogue::FirstMate)) TutorialController::StartDialogue(Dialogue::FirstMate);
}

bool HasLevel(std::string_view option) {
    return PlayerDataController::Instance()->GetLevel() >= SpecDataController::GetOptionValue(option);
}

// What cannot be done, or has been done by now, is not taught.
bool PassesGate(int step) {
    constexpr int swordSkillForCostumes = 5;
    constexpr uint64_t lastStageWithReminders = 1000;
    auto player = PlayerDataController::Instance();
    bool isNeeded = IsAboutGold(step) && CanDoubleTraining();
    if (IsReminder(step) && !isNeeded && player->GetBestStage() > lastStageWithReminders) return false;

    switch (step) {
        case Dialogue::FirstDraw:
            return TutorialController::IsFirstDrawOwed();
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
        case Dialogue::PaidBow:
            return AutoEqCheck();
        case Dialogue::GoldToTrain:
        case Dialogue::MoreGold:
            return CanTrainForLong();
        case Dialogue::AbilityDamage:
            return IsAbilityDamageCheap();
        case Dialogue::FirstBow:
            return TutorialController::HasBowToPutOn();
        case Dialogue::Merge:
            return PieceToRaise() != nullptr;
        case Dialogue::Cards:
            return !HasDrawnCards();
        case Dialogue::Clovers:
            return !HasRaisedClovers();
        case Dialogue::EquipmentStones:
            return !HasRaisedGear();
        case Dialogue::FirstMate:
            return IsFirstMateWaiting() && player->GetAvailablePurificationSlotIndex() > 0;
        case Dialogue::Mail:
            return PostHandler::HasMail();
        case Dialogue::DailyGift:
            return Gifts::AreLeft();
        case Dialogue::Defeat:
            return player->GetStage() < player->GetNowBestStage();
        case Dialogue::FirstBoss:
            return !SafeModeController::IsPlayerAway();
        case Dialogue::PickUps:
            return !Technique::OnField().empty();
        case Dialogue::Rebirth:  // it tells him to come so far
            return !Utils::IsFarEnoughForRebirth();
        case Dialogue::SleepOnIt:
            return player->GetReturningCount() == 0;
        case Dialogue::AutoBattle:
            return !GameController::Instance()->_auto && HasLevel("AUTO_ABILITY_UNLOCK_LEVEL");
        case Dialogue::Swap:
            return player->GetEquipmentInventory().HasTwoWeapons();
        case Dialogue::Dungeons:
            return HasLevel("GOLD_DUNGEON_UNLOCK_LEVEL");
        case Dialogue::EquipmentDungeon:  // he has not been there yet
            return DungeonEntry::Token(SideDungeon::Equipment).IsFull();
        case Dialogue::GemDungeon:
            return DungeonEntry::Token(SideDungeon::Jewel).IsFull();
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

// The first that ends on it; the later ones remind. 0: none.
int LessonAbout(std::string_view key) {
    std::map<int, std::string_view> lastKeys;
    for (const DialogueSpecData& line : SpecDataController::Instance()->GetDialogueSpecDatas())
        lastKeys[line.group] = line.focus_element_id;
    auto found = std::ranges::find(lastKeys, key, &std::pair<const int, std::string_view>::second);
    return key.empty() || found == lastKeys.end() ? 0 : found->first;
}

// While he is only coming there is room for a lesson: the hero may leap from boss to boss, or lose to one after the
// other. But one who has something to say closes all that a lesson has led to.
bool IsBossThere() {
    auto wave = DungeonWave::Instance();
    return wave && (wave->IsBossFighting() || wave->IsTalkComing() || (wave->isBoss && !ORVGame::IsPlaying()));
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

void PointAtSlot(EquipmentItem::eEquipType type) {
    auto* role = DialogManager::Instance()->GetDialog<DialogRole>(DialogType::DialogRole);
    ImageTutorial::Attach(*role->Slots().at(size_t(type) - 1), "eq_slot_grade_up");
}

// The shop opens on the page that was seen last.
void ShowDraws() {
    if (DialogManager::IsOpened(DialogType::DialogShop)) DialogShop::Instance()->SetFocus();
}
}

void TutorialController::Initialize() {
    TutorialController& tutorial = *Instance();
    tutorial.levelBgFade = Prefabs::Get().Make<Sprite>("TutorialShade", &ORVGame::Instance()->_mainCamera->GetNode());
    tutorial.Hear(Touches::Get().onPress, [&](Vec2, const Node* hit, bool isMeant) {
        tutorial._isInvited = isMeant && hit && IsInviting(*hit);
    });
    tutorial.Hear(Touches::Get().onClick, [&](const Node& key) { tutorial.OnClick(key); });
    auto player = PlayerDataController::Instance();
    tutorial.Hear(player->GetMateDataSet().OnUpdateMateBox, TellOfFirstMate);
    tutorial.Hear(MainController::Instance()->GetTaskSystem().OnReinforceValueAdded,
                  [&](int) { tutorial._trainsUntil = GameClock::Get().RealNow() + QuietSeconds; });
    tutorial._isListRead = true;
    if (!player->GetGamePlayData().tutorialFinished) {
        tutorial.StartStorySequence();
        return tutorial.OnStoryEnd();
    }

    std::istringstream steps(player->stepsToCome);
    for (int step; steps >> step;)
        if (!IsSeen(step)) tutorial.Enqueue({.step = step});
    // What the save itself shows to be owed comes without that list, too.
    for (int step : {Dialogue::Merge, Dialogue::FirstDraw, Dialogue::FirstBow, Dialogue::FirstMate})
        if (!IsSeen(step)) Reserve({.step = step});
    // The game may have been closed between a deed and the end of its reward, after which these are told.
    OrvaneGameEventManager::SendEvent(TriggerEvent::ReturningCount, player->GetReturningCount());
    if (player->GetGamePlayData().scrollDungeonClearCount > 0)
        OrvaneGameEventManager::SendEvent(TriggerEvent::FirstCurrencyAcquisition, "scroll");
    if (!player->GetTitleDataSet()._titleDatas.empty()) OrvaneGameEventManager::SendEvent(TriggerEvent::FirstGetTitle);
    ORVGame::Instance()->OnGameInitialized();
}

bool TutorialController::IsFirstDrawOwed() {
    return Instance() && PlayerDataController::Instance()->Option().shopOpened && !IsSeen(Dialogue::FirstDraw);
}

bool TutorialController::HasBowToPutOn() {
    auto player = PlayerDataController::Instance();
    return player->Weapon1() && player->Weapon1()->weaponClass != eWeaponClass::Bow && !player->Weapon2() &&
           FirstBowInBag();
}

// --- The queue

void TutorialController::StartDialogue(int step) { Reserve({.step = step, .isReady = !FollowsReward(step)}); }

// The trigger table comes first, and brings each of them once. From here they come again in turn, while they are true.
void TutorialController::RemindAgain(int defeats) {
    constexpr int firstDefeat = 9, every = 3;
    std::array inTurn = {Dialogue::GoldToTrain, Dialogue::MoreGear, Dialogue::MoreGold,
                         Dialogue::MorePoints,  Dialogue::MoreGold, Dialogue::MoreDraws};
    auto tutorial = Instance();
    bool isTime = defeats >= firstDefeat && defeats % every == 0;
    if (!tutorial || !isTime || GameClock::Get().RealNow() < tutorial->_quietUntil) return;

    // The first that is true leaves no room for the others, and the words that he has just heard come last.
    std::ranges::rotate(inTurn, inTurn.begin() + defeats / every % inTurn.size());
    std::ranges::stable_partition(inTurn, [tutorial](int step) { return step != tutorial->lastStep; });
    for (int step : inTurn) StartDialogue(step);
}

void TutorialController::Reserve(Request request) {
    auto tutorial = Instance();
    if (!tutorial)  // so that what waits for it opens
        return PlayerDataController::Instance()->AddDialogueHistory(request.step);

    if (!tutorial->IsTrue(request.step)) return;
    if (IsReminder(request.step) && IsHoldingOn()) return;  // of a night of defeats one is left

    tutorial->Enqueue(request);
    tutorial->KeepForNextStart();
}

// Whoever trains by himself needs no word about his gold.
bool TutorialController::IsTrue(int step) const {
    return PassesGate(step) && !(IsAboutGold(step) && GameClock::Get().RealNow() < _trainsUntil);
}

void TutorialController::Enqueue(Request request) {
    if (std::ranges::count(dialogueReserved, request.step, &Request::step)) return;

    dialogueReserved.push_back(request);
    PutInOrder();
}

// A lesson that waits for its reward goes on where that ends. Once this moment is over, news comes first.
void TutorialController::PutInOrder() {
    std::ranges::stable_sort(dialogueReserved, {}, [](const Request& one) {
        if (one.isOfFight) return 0;
        return !one.isReady ? 1 : IsNews(one.step) ? 2 : FollowsReward(one.step) ? 3 : 4;
    });
}

void TutorialController::Drop(int step) {
    std::erase_if(dialogueReserved, [step](const Request& request) { return request.step == step; });
    KeepForNextStart();
}

void TutorialController::KeepForNextStart() const {
    if (!_isListRead) return;  // a screen may ask for a step while the game is still set up

    auto player = PlayerDataController::Instance();
    player->stepsToCome.clear();
    for (const Request& request : dialogueReserved)
        if (!request.isOfFight) player->stepsToCome += fmt::format("{} ", request.step);
}

void TutorialController::SetReady(int step) {
    auto request = std::ranges::find(dialogueReserved, step, &Request::step);
    if (request != dialogueReserved.end()) request->isReady = true;
}

void TutorialController::OnFrame() {
    bool isWatching = canStartDialogue && !DialogManager::IsAnyOpened() && !GameUIController::IsSafeMode() &&
                      !SafeModeController::IsPlayerAway();
    _watched = isWatching ? _watched + GameClock::Get().RealDelta() : 0;
    if (!canStartDialogue || dialogueReserved.empty()) return;

    if (!isWatching) PutInOrder();  // a level-up, say, has come between a lesson and its reward
    Request& next = dialogueReserved.front();
    if (!next.isReady && FollowsReward(next.step) && !DialogManager::IsOpened(DialogType::DialogReward)) {
        next.isReady = true;
        _watched = Breath;
        IsBossThere() ? PutInOrder() : DialogManager::Instance()->CloseAll();
    }
    // All stand still until a king has spoken, but not while a nap keeps him from it.
    if (next.isReady && ORVEntity::LockEntities())
        GameUIController::IsSafeMode() ? OrvaneGameEventManager::SendEvent(WorldEvent::UpdateUnlock) : ClearScreen();
    if (!next.isReady || !IsTime()) return;

    _isOfFight = next.isOfFight;
    lastStep = next.step;
    if (!IsTrue(lastStep)) {
        bool hasBeenQuicker = lastStep == Dialogue::FirstMate ? !IsFirstMateWaiting()
                                                              : BringsGift(lastStep) || lastStep == Dialogue::Cards;
        return hasBeenQuicker ? TellEnd(lastStep) : Drop(lastStep);
    }

    canStartDialogue = false;
    _step = life.Start([this] { return RunStep(lastStep); });
}

// For the next one: whether the player has an eye for it. Whoever only watches the opening is led through it too.
bool TutorialController::IsTime() const {
    if (!GameUIController::IsScreenFree()) return false;
    const Request& next = dialogueReserved.front();
    if (isTutorialMode || next.isOfFight) return true;

    if (DialogManager::IsPlayerPressing()) return false;

    // News may pause a fight, but not what belongs to it.
    if (IsNews(next.step)) return _watched > 0 && ORVGame::IsPlaying() && !DungeonWave::Instance()->IsTalkComing();
    return _watched >= Breath && !IsBossThere() && !ORVGame::IsLevelUpDue();
}

Routine TutorialController::RunStep(int step) {
    LogInfo("Dialogue {} begins", step);
    if (IsReminder(step)) _quietUntil = GameClock::Get().RealNow() + QuietSeconds;
    GameUIController::ShowAll();
    GameUIController::HideAlert();
    Navigator::Instance()->StopNavigate();
    try {
        co_await tutorialUIElement->ShowDialogue(LinesOf(step), [=, this](int line) { OnLine(step, line); });
    } catch (const std::exception&) {
        ReportFailure(std::current_exception(), "a dialogue");
    }
    if (!tutorialUIElement->WasIgnored()) {
        OnEndDialogue(step);
        co_return;
    }

    // The battle goes on. What belongs to it is said at the next boss, all else once somebody is there.
    EndStep();
    if (!_isOfFight) co_return;

    Drop(step);
    OnLine(step, DialogueEvent::AfterLastLine);
}

void TutorialController::OnEndDialogue(int step) {
    EndStep();
    if (_isOfFight) DungeonWave::CountKingAsMet();
    TellEnd(step);
}

void TutorialController::TellEnd(int step) {
    Drop(step);
    auto player = PlayerDataController::Instance();
    if (step != Dialogue::FirstDraw) player->AddDialogueHistory(step);
    OrvaneGameEventManager::SendEvent(TriggerEvent::DialogueEnd, step);
    OnLine(step, DialogueEvent::AfterLastLine);

    if (step == Dialogue::Farewell) player->GetPlayerData().MapStartTime = GameClock::Get().Date();
    for (auto [reported, milestone] : milestones)
        if (step == reported) ThinkingAnalyticeCustom::Tutorial_Complete_Trigger(milestone);
}

void TutorialController::EndStep() {
    tutorialUIElement->OnEndDialogue();
    equipmentTutorialClass.reset();
    canStartDialogue = true;
}

// Whoever has clicked the key at which a lesson ends has heard it. Unless it runs, he gets what it brings at once.
void TutorialController::OnClick(const Node& key) {
    if (isTutorialMode || !_isInvited) return;

    for (const auto& target : std::vector(_targets)) {
        if (!target || !target->IsActive() || !key.IsIn(target->GetNode())) continue;
        int step = LessonAbout(target->tutorialEventKey);
        if (!step || BringsGift(step) || IsSeen(step) || !PassesGate(step)) continue;

        if (!canStartDialogue && step == lastStep) {
            PlayerDataController::Instance()->AddDialogueHistory(step);
            continue;
        }
        if (step == Dialogue::Clovers) HudKeys::Instance()->isCloverFree = true;
        TellEnd(step);
    }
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
            if (auto piece = PieceToRaise(); piece && isFirst)
                PointAtSlot(piece->equipType);
            else if (piece && line == lineOfPieceToMerge)
                PointAtPiece("eq_detail_slot_grade_up", piece);
            break;
        case Dialogue::FirstBow:
            if (line == lineOfBow && FirstBowInBag()) PointAtPiece("eq_detail_slot_2", FirstBowInBag());
            break;
        case Dialogue::Swap:
            if (isFirst) GameController::Instance()->_swapCoolTime = 0;
            break;
        case Dialogue::Mail:
            if (isFirst) ButtonTabsLeftSide::Instance()->Hide();
            break;
        case Dialogue::SleepOnIt:
        case Dialogue::Rebirth:
            if (isFirst) HudKeys::Instance()->buttonRebirthRoot->SetActive(true);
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
            if (isFirst) HudKeys::Instance()->isCloverFree = true;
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
    return tutorial && !tutorial->dialogueReserved.empty();
}

// What lies over a lesson, or keeps it waiting, may be closed.
bool TutorialController::HoldsKeys() {
    if (!IsHoldingOn()) return false;

    const UIElementTutorial& talk = *Instance()->tutorialUIElement;
    if (talk.IsTalking()) return talk.IsShown();

    return GameUIController::IsScreenFree() && IsFightTalkDue();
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
