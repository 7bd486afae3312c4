// Dialogues at the right moment: what is said in a fight is said then or not at all, and what the player has found by
// himself is not explained to him.
#include "battle/orv_entity.h"
#include "battle/technique.h"
#include "core/event_manager.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data_controller.h"
#include "field/follower_controller.h"
#include "rewards/screens/dialog_reward.h"
#include "screens/ui_element_tutorial.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/rebirth_rules.h"
#include "tutorial_controller.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {

// --- Fights

void TutorialController::StartInFight(int step) {
    constexpr float untilBossHasLanded = 1, longestWait = 60;
    if (!Reserve({.step = step, .isReady = false, .isOfFight = true})) return;

    auto tutorial = Instance();
    After(untilBossHasLanded, [step] { Instance()->SetReady(step); }).Of(*tutorial);
    tutorial->_patience.Kill();
    tutorial->_patience = After(longestWait, OnFightOver).Of(*tutorial);
}

// What the player has just been given, he sees after the fight.
void TutorialController::ClearScreen() {
    if (DialogManager::IsOpened(DialogType::DialogReward)) DialogReward::Get().ShowAgainLater();
    DialogManager::Instance()->CloseAll();
}

// What has not begun by now would be said over the next land's card. Whoever waits for its end is let go.
void TutorialController::OnFightOver() {
    auto tutorial = Instance();
    if (!tutorial) return;

    tutorial->_patience.Kill();
    std::vector<int> dropped;
    std::erase_if(tutorial->dialogueReserved, [&](const Request& request) {
        if (request.isOfFight) dropped.push_back(request.step);
        return request.isOfFight;
    });

    bool isCutOff = UIElementTutorial::IsTalking() && tutorial->_isOfFight;
    if (!isCutOff && tutorial->IsFightTalkDue()) {
        tutorial->_step->Stop();
        tutorial->canStartDialogue = true;
        dropped.push_back(tutorial->lastStep);
    }
    for (int step : dropped) {
        Forget(step);
        tutorial->TellListeners(step, DialogueEvent::AfterLastLine);
    }
    isCutOff ? tutorial->CloseFocus() : tutorial->ExecuteDialogue();
}

bool TutorialController::IsFightTalkDue() {
    auto tutorial = Instance();
    return tutorial && ((!tutorial->canStartDialogue && tutorial->_isOfFight) ||
                        std::ranges::any_of(tutorial->dialogueReserved, &Request::isOfFight));
}

void TutorialController::TeachPickUps() {
    bool isWatched = ORVGame::IsPlaying() && GameUIController::IsScreenFree() && !SafeModeController::IsPlayerAway();
    if (!isWatched || PlayerDataController::Instance()->CheckDialogueHistory(Dialogue::PickUps)) return;
    if (Reserve({.step = Dialogue::PickUps, .isReady = false, .isOfFight = true}))
        Instance()->life.Start([] { return Instance()->AwaitPickUps(); });
}

Routine TutorialController::AwaitPickUps() {
    ORVEntity::HoldStill(*ORVGame::Hero());
    co_await Until([] { return std::ranges::all_of(Technique::OnField(), &Technique::HasLanded); });
    if (ORVGame::IsPlaying()) ORVGame::Hero()->LetGo();
    SetReady(Dialogue::PickUps);
}

// The camera stays between the hero and the nearest one, which is in the picture, until the talk about it is over. Then
// he fetches it: while he fought, the king could fall before a beginner has found out how to steer.
void TutorialController::ShowPickUp() {
    constexpr float panSeconds = .6f, reach = 4;
    constexpr Vec2 belowTheBox{0, 2.8f};
    std::vector<Technique*> pickUps = Technique::OnField();
    if (pickUps.empty()) return;

    Vec2 hero = ORVGame::Hero()->GetPosition();
    auto place = [](const Technique* pickUp) { return pickUp->GetNode().Position(); };
    _pickUp = *std::ranges::min(pickUps, {}, [&](auto* pickUp) { return Distance(hero, place(pickUp)); });
    Vec2 nearest = place(_pickUp.Get());

    Vec2 towardsHero = ((hero - nearest) / 2).AtMost(reach);

    auto follower = FollowerController::Instance();
    follower->forceCorrectMode = true;
    follower->forceCorrectOffSet = follower->GetCamera().position;
    _pan = Animate(follower->forceCorrectOffSet, nearest + towardsHero + belowTheBox, panSeconds,
                   [follower](Vec2 now) { follower->forceCorrectOffSet = now; })
               .Ease(Ease::InOutSine)
               .Real()
               .Of(*follower);
}

Vec2 TutorialController::WayToPickUp() {
    const Technique* pickUp = Instance() ? Instance()->_pickUp.Get() : nullptr;
    return pickUp ? pickUp->GetNode().Position() - ORVGame::Hero()->GetPosition() : Vec2{};
}

// --- What the player finds by himself

void TutorialController::HearDiscoveries() {
    static constexpr std::pair<DialogType, int> opened[] = {
        {DialogType::DialogDailyReward, Dialogue::DailyGift}, {DialogType::DialogInbox, Dialogue::Mail},
        {DialogType::DialogWorldMap, Dialogue::Map},          {DialogType::DialogDungeon, Dialogue::Dungeons},
        {DialogType::DialogReinforce, Dialogue::Training},    {DialogType::DialogSeasonPass, Dialogue::SeasonPass},
        {DialogType::DialogCloverBuff, Dialogue::Clovers},    {DialogType::DialogRebirth, Dialogue::Rebirth}};
    static constexpr std::pair<StuffType, int> spent[] = {{StuffType::AbilityPoint, Dialogue::AbilityStones},
                                                          {StuffType::RelicStone, Dialogue::Relics},
                                                          {StuffType::EqScroll, Dialogue::EquipmentStones},
                                                          {StuffType::CardPoint1, Dialogue::Cards}};

    Hear(DialogManager::Instance()->onOpened, [](const DialogModel& dialog) {
        for (auto [type, step] : opened)
            if (dialog.DialogKey() == NameOf(type)) CountAsHeard(step);
    });
    Hear(PlayerDataController::Instance()->OnItemChange, [](const ItemChange& change) {
        for (auto [stuff, step] : spent)
            if (change.item == stuff && !change.isGain) CountAsHeard(step);
    });
    Hear(PlayerDataController::Instance()->GetEquipmentInventory().OnUpdateEquipInfo, []() -> Task<> {
        if (PlayerDataController::Instance()->GetEquipmentInventory().HasTwoWeapons()) CountAsHeard(Dialogue::FirstBow);
        co_return;
    });
    Hear(PlayerDataController::Instance()->OnEquipmentStrengthened, [](const EquipmentItem*, EqChangeType change) {
        if (change == EqChangeType::Grade) CountAsHeard(Dialogue::Merge);
    });
    Hear(PlayerDataController::Instance()->OnUpdateNowBest, [this](uint64_t, uint64_t) { _hasMadeUpForDefeat = true; });
    Hear(ORVGame::Instance()->OnEventRebirth, [this] { _hasMadeUpForDefeat = true; });
    Hear(PlayerDataController::Instance()->OnEventAddStage, [] {
        if (Utils::IsFarEnoughForRebirth()) CountAsHeard(Dialogue::Rebirth);  // which tells him to come so far
    });
    Hear(PlayerDataController::Instance()->OnMissionRewarded, [] { CountAsHeard(Dialogue::MissionCard); });
    Hear(GameUIController::Instance()->OnAutoButtonClicked, [] { CountAsHeard(Dialogue::AutoBattle); });
    Hear(GameUIController::Instance()->OnRushButtonClicked, [] { CountAsHeard(Dialogue::Rush); });
}

void TutorialController::CountAsHeard(int step) {
    auto tutorial = Instance();
    if (!tutorial) return PlayerDataController::Instance()->AddDialogueHistory(step);

    bool isUnderWay = !tutorial->canStartDialogue && tutorial->lastStep == step;
    if (isUnderWay ? UIElementTutorial::IsTalking() : PlayerDataController::Instance()->CheckDialogueHistory(step))
        return;

    if (step == Dialogue::Clovers) GameController::Instance()->isCloverFree = true;  // its gift
    if (isUnderWay) return tutorial->CloseFocus();

    std::erase_if(tutorial->dialogueReserved, [step](const Request& request) { return request.step == step; });
    PlayerDataController::Instance()->AddDialogueHistory(step);
    tutorial->TellEnd(step);
    tutorial->ExecuteDialogue();  // one behind it may have waited for its reward
}
}
