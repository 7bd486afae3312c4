// What is said in a fight is said then or not at all: a king before he fights, and Niko about bosses and pick-ups.
#include "battle/orv_entity.h"
#include "battle/technique.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "field/follower_controller.h"
#include "rewards/screens/dialog_reward.h"
#include "stage/orv_game.h"
#include "tutorial_controller.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {

void TutorialController::StartInFight(int step) {
    constexpr float untilBossHasLanded = 1, longestWait = 60;
    auto tutorial = Instance();
    Reserve({.step = step, .isReady = false, .isOfFight = true});
    if (!tutorial) return;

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
    if (tutorial->_isOfFight) tutorial->CloseFocus();
    auto& queue = tutorial->dialogueReserved;
    auto rest = std::ranges::find_if_not(queue, &Request::isOfFight);
    std::vector<Request> dropped(queue.begin(), rest);
    queue.erase(queue.begin(), rest);
    for (const Request& request : dropped) tutorial->TellListeners(request.step, DialogueEvent::AfterLastLine);
}

bool TutorialController::IsFightTalkDue() {
    auto tutorial = Instance();
    return tutorial && std::ranges::any_of(tutorial->dialogueReserved, &Request::isOfFight);
}

void TutorialController::TeachPickUps() {
    bool isWatched = ORVGame::IsPlaying() && GameUIController::IsScreenFree() && !SafeModeController::IsPlayerAway();
    if (!isWatched || PlayerDataController::Instance()->CheckDialogueHistory(Dialogue::PickUps)) return;
    Reserve({.step = Dialogue::PickUps, .isReady = false, .isOfFight = true});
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
    constexpr Color shade = Color::Hex(0x000000, .25f);
    constexpr Sorting aboveUnits{0, 9999};
    levelBgFade->GetNode().sorting = aboveUnits;
    levelBgFade->color = shade;
    levelBgFade->GetNode().SetActive(true);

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

void TutorialController::LeavePickUp() {
    levelBgFade->GetNode().SetActive(false);
    FollowerController::Instance()->forceCorrectMode = false;
}

Vec2 TutorialController::WayToPickUp() {
    const Technique* pickUp = Instance() ? Instance()->_pickUp.Get() : nullptr;
    return pickUp ? pickUp->GetNode().Position() - ORVGame::Hero()->GetPosition() : Vec2{};
}
}
