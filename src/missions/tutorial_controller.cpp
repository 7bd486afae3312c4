// The queue of the steps, how each runs, and what it points at.
#include "tutorial_controller.h"

#include "analytics/thinking_analytice_custom.h"
#include "battle/orv_entity.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/title_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "image_tutorial.h"
#include "screens/image_story.h"
#include "screens/ui_element_tutorial.h"
#include "stage/dungeon_wave.h"
#include "stage/orv_game.h"
#include "task_system.h"
#include "tutorial_steps.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/navigator.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
COMPONENT(TutorialController)

namespace {
constexpr double QuietSeconds = 300;  // after a reminder; about gold also after a training

TutorialStep::Kind KindOf(int step) { return TutorialStep::Of(step).kind; }

bool IsSeen(int step) { return PlayerDataController::Instance()->CheckDialogueHistory(step); }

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
}

void TutorialController::Initialize() {
    TutorialController& tutorial = *Instance();
    tutorial.levelBgFade = Prefabs::Get().Make<Sprite>("TutorialShade", &ORVGame::Instance()->_mainCamera->GetNode());
    tutorial.Hear(Touches::Get().onPress, [&](Vec2, const Node* hit, bool isMeant) {
        tutorial._isInvited = isMeant && hit && IsInviting(*hit);
    });
    tutorial.Hear(Touches::Get().onClick, [&](const Node& key) { tutorial.OnClick(key); });
    auto player = PlayerDataController::Instance();
    for (const TutorialStep& one : TutorialStep::All()) {
        if (!one.comesWith) continue;
        tutorial.Hear(one.comesWith(), [step = one.number] {
            if (!IsSeen(step)) StartDialogue(step);
        });
    }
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
    for (const TutorialStep& one : TutorialStep::All())
        if (one.isOwed && !IsSeen(one.number)) Reserve({.step = one.number});
    // The game may have been closed between a deed and the end of its reward, after which these are told.
    OrvaneGameEventManager::SendEvent(TriggerEvent::ReturningCount, player->GetReturningCount());
    if (player->GetGamePlayData().scrollDungeonClearCount > 0)
        OrvaneGameEventManager::SendEvent(TriggerEvent::FirstCurrencyAcquisition, "scroll");
    if (!player->GetTitleDataSet()._titleDatas.empty()) OrvaneGameEventManager::SendEvent(TriggerEvent::FirstGetTitle);
    ORVGame::Instance()->OnGameInitialized();
}

// --- The queue

void TutorialController::StartDialogue(int step) {
    Reserve({.step = step, .isReady = KindOf(step) != TutorialStep::AfterReward});
}

// The trigger table comes first, and brings each of them once. From here they come again in turn, while they are true.
void TutorialController::RemindAgain(int defeats) {
    constexpr int firstDefeat = 9, every = 3;
    std::array inTurn = RemindersInTurn;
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

    const TutorialStep& step = TutorialStep::Of(request.step);
    if (!step.IsDue()) return;
    if (step.kind == TutorialStep::Reminder && IsHoldingOn()) return;  // of a night of defeats one is left

    tutorial->Enqueue(request);
    tutorial->KeepForNextStart();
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
        if (!one.isReady) return 1;
        return KindOf(one.step) == TutorialStep::News ? 2 : KindOf(one.step) == TutorialStep::AfterReward ? 3 : 4;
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
    bool followsReward = KindOf(next.step) == TutorialStep::AfterReward;
    if (!next.isReady && followsReward && !DialogManager::IsOpened(DialogType::DialogReward)) {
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
    if (const TutorialStep& step = TutorialStep::Of(lastStep); !step.IsDue())
        return step.isDone() ? TellEnd(lastStep) : Drop(lastStep);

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
    if (KindOf(next.step) == TutorialStep::News)
        return _watched > 0 && ORVGame::IsPlaying() && !DungeonWave::Instance()->IsTalkComing();
    return _watched >= Breath && !IsBossThere() && !ORVGame::IsLevelUpDue();
}

Routine TutorialController::RunStep(int step) {
    LogInfo("Dialogue {} begins", step);
    if (KindOf(step) == TutorialStep::Reminder) _quietUntil = GameClock::Get().RealNow() + QuietSeconds;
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
    const TutorialStep& told = TutorialStep::Of(step);
    Drop(step);
    if (told.heard != TutorialStep::AtDeed) PlayerDataController::Instance()->AddDialogueHistory(step);
    OrvaneGameEventManager::SendEvent(TriggerEvent::DialogueEnd, step);
    OnLine(step, DialogueEvent::AfterLastLine);
    for (TATutorialType milestone : told.milestones) ThinkingAnalyticeCustom::Tutorial_Complete_Trigger(milestone);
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
        const TutorialStep& lesson = TutorialStep::Of(step);
        if (!step || lesson.heard != TutorialStep::AtClick || IsSeen(step) || !lesson.IsDue()) continue;

        if (!canStartDialogue && step == lastStep) {
            PlayerDataController::Instance()->AddDialogueHistory(step);
            continue;
        }
        lesson.gift();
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
    TellListeners(step, line);
    if (step <= Dialogue::Farewell) return OnOpeningLine(step, line);

    const TutorialStep& told = TutorialStep::Of(step);
    if (line == 0) told.gift();
    if (auto deed = told.atLine.find(line); deed != told.atLine.end()) deed->second();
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

bool TutorialController::TrainsByHimself() const { return GameClock::Get().RealNow() < _trainsUntil; }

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
