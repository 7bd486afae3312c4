// The opening: words in the dark, Niko's fall, the dash through six monsters, and the way into the first stage.
//
//   intro (6 s) → the hero walks in → steps 1 to 3 → the monsters come → step 4 → the dash → step 5 → ExitTutorial
#include "analytics/thinking_analytice_custom.h"
#include "battle/dialog_box.h"
#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/dialogues.h"
#include "effects/camera_shake.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "enemies/entity_npc.h"
#include "engine/game_loop.h"
#include "engine/ui/motions.h"
#include "field/follower_controller.h"
#include "image_tutorial.h"
#include "screens/image_story.h"
#include "screens/ui_element_tutorial.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/stage_music.h"
#include "tutorial_controller.h"
#include "tutorial_level_set_view.h"

namespace Orvane {
namespace {
constexpr const char* TutorialLevelSetKey = "TutorialLevelSet";
constexpr const char* AbilityButtonKey = "btn_ability_1";
constexpr int MonstersToBeat = 6;
constexpr int Left = -1, Right = 1;

// Where the camera looks
constexpr float AtBoth = 8.5f, AtMonsters = 14.7f, AtDash = 12.5f, AtVictory = 16;

float MusicVolume() { return PlayerDataController::Instance()->Option().bgm; }

void SetVolume(int track, float volume) {
    if (ORVSound::ins) ORVSound::ins->bgmList.at(size_t(track)).SetVolume(volume);
}

void FadeMusic(int track, float from, float to, float seconds) {
    Animate(from, to, seconds, [track](float volume) { SetVolume(track, volume); }).Ease(Ease::Linear);
}

void Say(Entity& speaker, std::function<std::string()> words) {
    constexpr Vec2 overHead{0, 2.5f};
    auto* bubble = ORVObjectPool::Instance()->PopComponentFromPool<DialogBox>("DialogBox");
    bubble->follower = speaker.GetNode();
    bubble->transformModifier = overHead;
    bubble->GetNode().SetActive(true);
    bubble->Show(std::move(words), GameLoop::Get().random.Range(1.f, 2.f), /*scale=*/1);
}
}

bool TutorialController::IsTutorialMode() { return Instance() && Instance()->isTutorialMode; }

// --- The intro

void TutorialController::StartStorySequence() {
    isTutorialMode = true;
    ORVSound::PlayBgm(MusicTrack::Story);
    storyImage->GetNode().SetActive(true);
    Hear(storyImage->OnStoryEnd, [this] { OnStoryEnd(); });
    buttonSkipFirstTutorial->Find<Button>()->OnClick([this] { OnSkipFirstTutorial(); });

    auto follower = FollowerController::Instance();
    follower->forceCorrectMode = true;
    follower->forceCorrectOffSet = {HerosMark.x, 0};
    ORVGame::Hero()->_updateLock = true;
}

void TutorialController::OnStoryEnd() {
    storyImage->GetNode().SetActive(false);
    ThinkingAnalyticeCustom::Tutorial_Complete_Trigger(TATutorialType::tutorial_story);
    life.Start([this] { return PlayIntro(); });
}

Routine TutorialController::PlayIntro() {
    constexpr float fadeSeconds = 2, holdSeconds = 1, revealSeconds = 3;

    introBlocker->SetActive(true);
    introText->SetColor(White.WithAlpha(0));
    co_await FadeTo(*introText, 1, fadeSeconds).Ease(Ease::Linear);
    co_await Seconds(holdSeconds);
    co_await FadeTo(*introText, 0, fadeSeconds).Ease(Ease::Linear);

    auto game = ORVGame::Instance();
    _tutorialLevelSet = Prefabs::Get().Make<TutorialLevelSetView>(TutorialLevelSetKey, &game->_mainCamera->GetNode());
    co_await game->StartTutorialLevel();

    FadeMusic(MusicTrack::Story, MusicVolume(), 0, holdSeconds);
    co_await Seconds(holdSeconds);

    game->InGameFade(ORVGame::Transparent, revealSeconds);
    ORVSound::StopBgm();
    ORVSound::PlayBgm(MusicTrack::Land, /*forceVolume=*/true);
    FadeMusic(MusicTrack::Land, 0, MusicVolume(), fadeSeconds);
    co_await FadeTo(*introBlocker->Find<Image>(), 0, holdSeconds / 2);
    introBlocker->SetActive(false);
}

// --- Steps 1 to 5

void TutorialController::OnOpeningLine(int step, int line) {
    constexpr int lineOfVanishing = 3;
    if (!isTutorialMode) return;

    if (line == 0) buttonSkipFirstTutorial->SetActive(step < Dialogue::Introduction);
    if (step == Dialogue::Farewell && line == lineOfVanishing) HideNpc();
    if (line == DialogueEvent::AfterLastLine) _scene = life.Start([=, this] { return AfterOpeningStep(step); });
}

Routine TutorialController::AfterOpeningStep(int step) {
    constexpr float pause = 1, shakeSeconds = .15f, shake = .3f, fright = .7f;

    if (step == Dialogue::Greeting) {
        co_await Seconds(pause);
        StartDialogue(Dialogue::Fall);
    } else if (step == Dialogue::Fall) {
        Utils::StartNewEarthQuake(shakeSeconds, /*delay=*/0, shake);
        SpawnNpc();
        co_await Seconds(fright);
        PanTo(AtBoth, pause);
        ORVGame::Hero()->SetDirection(Left);
        co_await Seconds(pause);
        StartDialogue(Dialogue::Introduction);
    } else if (step == Dialogue::Introduction) {
        co_await StartAbilityUseTutorial();
    } else if (step == Dialogue::Exercise) {
        co_await AskForAbility();
    } else {
        PlayerDataController::Instance()->GetPlayerData().MapStartTime = GameClock::Get().Date();
        co_await Seconds(pause);
        ORVGame::Instance()->ExitTutorial();
    }
}

void TutorialController::OnSkipFirstTutorial() {
    if (std::exchange(skipFirstTutorial, true)) return;

    buttonSkipFirstTutorial->SetActive(false);
    for (const Started& running : {_step, _scene})
        if (running) running->Stop();
    dialogueReserved.clear();
    EndStep();

    if (!npc) SpawnNpc();
    _scene = life.Start([this] { return StartAbilityUseTutorial(); });
}

void TutorialController::SpawnNpc() {
    constexpr Vec2 behindHero{-3, 0};
    npc = ORVObjectPool::Instance()->PopComponentFromPool<EntityNPC>("NPC");
    npc->GetNode().SetPosition(ORVGame::Hero()->GetPosition() + behindHero);
    npc->GetNode().SetActive(true);
}

void TutorialController::HideNpc() {
    if (!npc) return;

    EffectController::CreateFx("FXLanding").SetWorldPosition(npc->GetPosition());
    ORVEntity::Instance()->PopEntity(*npc);
    ORVPool::PushToPool(npc->GetNode());
}

void TutorialController::PanTo(float x, float seconds) {
    auto follower = FollowerController::Instance();
    _pan.Kill();
    _pan = Animate(follower->forceCorrectOffSet.x, x, seconds,
                   [follower](float now) { follower->forceCorrectOffSet.x = now; })
               .Ease(Ease::OutSine)
               .Of(*follower);
}

// --- The exercise

Routine TutorialController::StartAbilityUseTutorial() {
    constexpr float shade = .5f, shadeSeconds = 2, panSeconds = .5f, untilNikoHides = 1, untilStep = 4;

    levelBgFade->GetNode().SetActive(true);
    FadeTo(*levelBgFade, shade, shadeSeconds).Ease(Ease::Linear);
    _deaths = ORVGame::Instance()->OnEventKill.Subscribe(
        [this](const EntityEnemy&, eStageType) { OnTutorialEntityEnemyDead(); });
    PanTo(AtMonsters, panSeconds);
    ORVGame::Hero()->SetDirection(Right);
    for (Entity* monster : _tutorialLevelSet->SummonMonsters()) life.Start([=, this] { return Startle(monster); });

    co_await Seconds(untilNikoHides);
    npc->deadFlag = true;  // nobody goes for him
    co_await Seconds(untilStep);
    StartDialogue(Dialogue::Exercise);
}

// It lands, notices the hero, comes for him, and stops short in the line of his dash.
Routine TutorialController::Startle(Lease<Entity> monster) {
    constexpr float setsOff = 3, walks = 2;
    float lands = GameLoop::Get().random.Range(.15f, .4f), notices = GameLoop::Get().random.Range(.5f, 1.25f);

    co_await Seconds(lands);
    ORVEntity::HoldStill(*monster);
    co_await Seconds(notices - lands);
    monster->SetDirection(Left);
    Say(*monster, [] { return "!"; });
    co_await Seconds(setsOff - notices);
    monster->LetGo();
    co_await Seconds(walks);
    ORVEntity::HoldStill(*monster);
}

Routine TutorialController::AskForAbility() {
    constexpr float panSeconds = 1, blinkSeconds = 1, dashSeconds = 1, walkSeconds = 1;

    ShowAbilityButtonAlone();
    PanTo(AtDash, panSeconds);
    tutorialUIElement->ShowDragGuide(FindTarget(AbilityButtonKey)->GetNode(), "tutorial_txt_1");
    _blinking = Animate(0.f, 1.f, blinkSeconds,
                        [level = _tutorialLevelSet](float alpha) {
                            level->Arrow1->color = level->Arrow2->color = White.WithAlpha(alpha);
                        })
                    .Ease(Ease::Linear)
                    .Loops(-1, /*thereAndBack=*/true)
                    .Real()
                    .Of(*_tutorialLevelSet);

    // A dash that has left some standing is tried again from the mark: the exercise takes no aim backwards.
    for (Ref<RoleEntity> hero = ORVGame::Hero();;) {
        _awaitsAbility = true;
        co_await Until([hero] { return hero->GetPosition() != HerosMark; });
        _awaitsAbility = false;
        co_await Seconds(dashSeconds);

        hero->_updateLock = true;
        hero->SetDirection(Left);
        hero->SetAnimation(eState::Move, {.force = true});
        co_await MoveTo(hero->GetNode(), HerosMark, walkSeconds).Ease(Ease::Linear);
        hero->GetNode().SetPosition(HerosMark);
        hero->SetDirection(Right);
        ORVEntity::HoldStill(*hero);
        GameController::Instance()->ResetCoolTimes();
    }
}

void TutorialController::ShowAbilityButtonAlone() {
    Node& button = FindTarget(AbilityButtonKey)->GetNode();
    CanvasOf(button)->isDrawn = true;
    for (Node* other : button.Parent()->Children()) {
        if (other == &button) continue;
        hideOnTutorial.emplace_back(other, other->Scale());
        other->SetScale(0);
    }
}

void TutorialController::OnTutorialEntityEnemyDead() {
    _blinking.Kill();
    for (const auto& arrow : {_tutorialLevelSet->Arrow1, _tutorialLevelSet->Arrow2}) arrow->GetNode().SetActive(false);
    if (++tempEntityEnemyDeadCount != MonstersToBeat) return;

    _deaths = {};
    _awaitsAbility = false;
    _scene->Stop();
    _scene = life.Start([this] { return Celebrate(); });
}

// The dash has carried the hero to the edge of the picture, so Niko and the camera come after him.
Routine TutorialController::Celebrate() {
    constexpr Vec2 nikosPlace{14, 2};
    constexpr float seconds = 1.5f, hopSeconds = 1, hopHeight = .8f;
    constexpr int hops = 3;

    tutorialUIElement->HideDragGuide();
    CanvasOf(FindTarget(AbilityButtonKey)->GetNode())->isDrawn = false;
    levelBgFade->GetNode().SetActive(false);
    Say(*npc, [] { return ToLocalizedString("master_speech_1"); });
    JumpTo(npc->GetNode(), nikosPlace, hopHeight, hopSeconds, hops).Ease(Ease::Linear);
    PanTo(AtVictory, hopSeconds);

    co_await Seconds(seconds);
    ORVEntity::HoldStill(*ORVGame::Hero());
    ORVGame::Hero()->SetDirection(Left);
    StartDialogue(Dialogue::Farewell);
}

// --- For the stage controller

void TutorialController::HideCanvas() { ORVGame::Instance()->SetActiveUiCanvas(false); }

void TutorialController::ShowCanvas() {
    ORVGame::Instance()->SetActiveUiCanvas(true);
    for (auto& [part, scale] : std::exchange(hideOnTutorial, {}))
        if (part) part->SetScale(scale);
}

void TutorialController::ShowCurtain() {
    ORVGame::Instance()->RefreshBgm(eStageType::Tutorial);
    tutorialUIElement->ShowCurtain();
}

void TutorialController::FadeIn() { tutorialUIElement->FadeIn(); }

void TutorialController::FadeOut() { tutorialUIElement->FadeOut(); }

void TutorialController::OnTutorialEnd() {
    ORVGame::Instance()->RefreshBgm(eStageType::Wave);
    tutorialUIElement->HideCurtain();
    HideNpc();
    _tutorialLevelSet->GetNode().Destroy();
    isTutorialMode = false;
}
}
