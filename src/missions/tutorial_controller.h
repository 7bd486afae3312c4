// The tutorial: the opening story, the first fight, and the dialogues that explain each thing when it first comes.
#pragma once
#include <optional>

#include "dialogue_event.h"
#include "equipment/weapon_class.h"

namespace Orvane {

struct EquipmentItem;

// Groups of the dialogue table that rules ask for.
namespace Dialogue {
constexpr int Rebirth = 24, FirstDraw = 26, FirstMate = 28, FirstBoss = 29, PickUps = 52, Clovers = 54, FirstTitle = 55;
}

class TutorialController {
public:
    static void Initialize();  // once the game is set up
    static void StartDialogue(int step);
    static void AddDialogueEvent(DialogueEvent listener);
    static void SetEquipmentTutorial(const EquipmentItem& piece);  // at which the dialogue about merging points

    static void SetLastStep(int step);  // the step that it remembers having played; 0: none
    static int LastStep();
    static bool IsTutorialMode();      // the opening story and the first fight
    static void HideDialogueCanvas();  // while a reward is shown
    static void ShowDialogueCanvas();
    static void HideHandFor(float seconds);                       // while the first mate box counts down
    static std::optional<eWeaponClass> EquipmentTutorialClass();  // while a dialogue points at a piece
    static bool IsDialogueReserved();
    static bool IsHoldingOn();  // it holds its dialogues back, or has one waiting: the back key does nothing
};
}
