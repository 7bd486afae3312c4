// The tutorial: the dialogues that explain each thing when it first comes (tutorial_controller.cpp), what is said in a
// fight (tutorial_controller_fights.cpp), and the opening with its first fight (tutorial_controller_opening.cpp).
//
// A step is a group of the dialogue table, and what sets it apart is its row (tutorial_steps.h). Steps wait in one
// queue and run one after the other on the overlay, UIElementTutorial. Each leaves the queue at its end, from which on
// it counts as heard, or when it is not due. The next start goes on with those that are left, but for what belongs to a
// fight. Whoever asks for one looks into the save's history first, but for reminders, which come again. What the rest
// of the game calls also answers where there is no tutorial.
#pragma once
#include <deque>
#include <optional>

#include "core/mono_singleton.h"
#include "core/weapon_class.h"
#include "dialogue_event.h"
#include "engine/scene/prefab.h"
#include "engine/time/tween.h"

namespace Orvane {

inline namespace Engine {
class Image;
class Sprite;
class Text;
}
class Entity;
class EntityNPC;
class ImageStory;
class ImageTutorial;
class Technique;
class TutorialLevelSetView;
class UIElementTutorial;

class TutorialController : public MonoSingleton<TutorialController> {
public:
    static void Initialize();  // once the game is set up: the opening, or straight into the game

    // Steps
    static void StartDialogue(int step);
    static void RemindAgain(int defeats);  // after each defeat
    static void StartInFight(int step);  // once its boss has landed, before all others, and in this fight or not at all
    static void ClearScreen();           // for what is said in a fight
    static void OnFightOver();
    static void TeachPickUps();    // once they lie there; until then the hero waits
    void ShowPickUp();             // the nearest one
    void LeavePickUp();            // he fetches it
    static Vec2 WayToPickUp();     // from the hero to the one that is spoken of, until he has it, or zero
    static bool IsFightTalkDue();  // one of these runs or waits
    static void AddDialogueEvent(DialogueEvent listener);
    static void NextPage();
    static bool IsHoldingOn();         // one runs or waits
    static bool HoldsKeys();           // the back key and the rush do nothing now
    static Color Shade();              // that lies over the field now; white: none
    static int LastStep();             // the one that was started last; 0: none
    static void HideDialogueCanvas();  // while a reward is shown
    static void ShowDialogueCanvas();
    static void HideHandFor(float seconds);  // while the first mate box counts down
    void CloseFocus();                       // ends the step that runs
    bool TrainsByHimself() const;            // the player, so that he needs no word about his gold

    // What they point at
    void Register(ImageTutorial& target);
    ImageTutorial* FindTarget(std::string_view key) const;        // the first that is switched on, else the first
    static std::optional<eWeaponClass> EquipmentTutorialClass();  // while a dialogue points at a piece
    std::optional<eWeaponClass> equipmentTutorialClass;

    // The opening
    static bool IsTutorialMode();
    bool MaySkip() const { return buttonSkipFirstTutorial->IsActive(); }
    bool AwaitsAbility() const { return _awaitsAbility; }  // the monsters stand ready for the dash
    void OnSkipFirstTutorial();
    void OnTutorialEnd();
    void HideCanvas();  // the HUD
    void ShowCanvas();
    void ShowCurtain();
    void FadeIn();  // to black
    void FadeOut();

    static constexpr Vec2 HerosMark{10, 2};    // where he stands in the opening
    static constexpr float DashDegrees = -10;  // from there through the monsters
    bool skipFirstTutorial = false;

private:
    struct Request {
        int step;
        bool isReady = true;  // false: something has to be seen first, such as a reward
        bool isOfFight = false;
    };

    static constexpr float Breath = 10;  // seconds of battle before a lesson

    static void Reserve(Request request);
    void Enqueue(Request request);
    void PutInOrder();
    void Drop(int step);
    void KeepForNextStart() const;
    void SetReady(int step);
    void OnFrame() override;  // begins the next one when it is time
    bool IsTime() const;
    Routine RunStep(int step);
    void OnClick(const Node& key);
    void TellListeners(int step, int line);
    void OnLine(int step, int line);
    void OnEndDialogue(int step);
    void TellEnd(int step);
    void EndStep();
    Routine AwaitPickUps();

    void StartStorySequence();
    void OnStoryEnd();
    Routine PlayIntro();
    void OnOpeningLine(int step, int line);
    Routine AfterOpeningStep(int step);
    void SpawnNpc();
    void HideNpc();
    Routine StartAbilityUseTutorial();
    Routine Startle(Lease<Entity> monster);
    Routine AskForAbility();
    void ShowAbilityButtonAlone();
    void OnTutorialEntityEnemyDead();
    Routine Celebrate();
    void PanTo(float x, float seconds);

    std::deque<Request> dialogueReserved;  // also the one that runs
    bool _isListRead = false;              // of the steps that the last start has left
    bool canStartDialogue = true;
    bool _isInvited = false;  // the last press was meant, and for a key that could do something
    float _watched = 0;       // seconds of battle, with no talk and no window since
    double _quietUntil = 0;   // with reminders that come again
    double _trainsUntil = 0;
    int lastStep = 0;
    Started _step;
    bool _isOfFight = false;   // the step that runs
    Tween _patience;           // of a fight with what is to be said in it
    Lease<Technique> _pickUp;  // of which Niko speaks
    std::vector<DialogueEvent> reservedDialougeEvent;
    std::vector<Ref<ImageTutorial>> _targets;

    bool isTutorialMode = false, _awaitsAbility = false;
    Started _scene;  // what happens between two steps of the opening
    Tween _pan, _blinking;
    Ref<TutorialLevelSetView> _tutorialLevelSet;
    Lease<EntityNPC> npc;
    int tempEntityEnemyDeadCount = 0;
    Subscription _deaths;
    std::vector<std::pair<Ref<Node>, Vec2>> hideOnTutorial;  // with their scales
    Ref<Sprite> levelBgFade;                                 // darkens the field

    Ref<UIElementTutorial> tutorialUIElement;
    Ref<ImageStory> storyImage;
    Ref<Node> introBlocker, buttonSkipFirstTutorial;
    Ref<Text> introText;
    FIELDS(tutorialUIElement, storyImage, introBlocker, buttonSkipFirstTutorial, introText)
};
}
