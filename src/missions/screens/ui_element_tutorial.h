// The tutorial's overlay: plays the lines of a dialogue with their talker, lights the element that is to be pressed
// and points at it, and has the curtains and the fade. Outside the opening the battle stands still while it talks.
//
// A first tap completes a line and a second ends it. A line with a target ends only when that is pressed, or has been
// out of reach for two seconds. One whose target would refuse the press, or undo something, is told without it.
// Outside the opening it ends when nobody is there to answer.
#pragma once
#include "core/mono_singleton.h"
#include "data/tables/stage_rows.h"
#include "engine/scene/prefab.h"
#include "engine/sound/sound_player.h"
#include "engine/time/time_scale.h"
#include "engine/time/tween.h"
#include "engine/ui/group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "missions/image_tutorial.h"

namespace Orvane {

class UIElementTutorial : public MonoSingleton<UIElementTutorial> {
public:
    static bool IsTalking() { return Instance() && Instance()->activeOnDialogue->IsActive(); }

    // `onLine` hears the index of each line before it is typed. Whoever awaits it, or cuts it off, ends it.
    Routine ShowDialogue(std::vector<DialogueSpecData> lines, std::function<void(int)> onLine);
    void OnEndDialogue();
    bool WasIgnored() const { return _isIgnored; }  // it has ended because nobody was there
    void NextPage() { next = true; }
    void SetShown(bool isShown);
    bool IsShown() const;
    void HideHandFor(float seconds);

    bool ShowCurtain();  // false: they were there already
    void HideCurtain();
    void FadeIn();  // to black
    void FadeOut();

    // A hand that pulls the button to the right and a little down, again and again.
    void ShowDragGuide(const Node& button, const std::string& textKey);
    void HideDragGuide();

    Ref<ImageTutorial> current;     // the target that is lit
    bool touchLock = false;         // a tap does nothing
    bool imageChangeLock = false;   // the hand stays until the next target is lit
    Ref<Node> handFollowTransform;  // the hand points there instead of at the target

protected:
    void OnCreated() override;
    void OnDestroyed() override { sfxText.reset(); }

private:
    void OnLateFrame() override;
    void OnPress(bool isMeant);
    void OnTap();
    Routine FollowClick();
    void WatchTarget();
    void PlaceHand();
    float PlaceOfBox() const;
    void PlaceBox();

    void ShowTalker(const DialogueSpecData& line);
    Routine ShowText(std::string text);
    Routine AwaitAnswer(bool goesOnByItself);
    bool IsPlayerGone() const;
    void SetHoleImage(ImageTutorial* target);
    void Dim(bool isDimmed);
    void HideCurtainWithoutTween();
    void SetCurtainsUp(bool areUp);
    void MoveCurtains(float from, float to);

    bool mousedown = false;      // a tap has come, and nothing has used it yet
    bool next = false;           // the line is over
    bool _isPressed = false;     // what the line points at
    bool _awaitsPlayer = false;  // it neither goes on by itself nor belongs to the opening
    bool _isIgnored = false;
    float delayed = 0;                         // seconds for which the target has been out of reach
    std::string _focusKey;                     // of the line
    float _lineY = 0;                          // by which the line wants its box moved
    double _talksSince = 0, _handReturns = 0;  // on the player's clock
    bool _hasCurtains = false;
    TimeScale::Hold _pause;
    std::optional<SoundSource> sfxText;
    Tween _dimming, _curtains, _fade, _drag;

    float boxLowY = 0, boxHighY = 0;  // the box goes up when it would lie on the target
    float curtainWay = 0;
    Ref<Node> activeOnDialogue, _pauseShade, dialogueRect, _goOn, handOnFocus, iconHand, guideTextRect;
    Ref<Node> left, right, curtainLeft, curtainRight;
    std::vector<Ref<Node>> _namePlates;
    Ref<Group> _curtainGroup;
    Ref<Image> blockerImage, dialogueBox, fadeImage;
    Ref<Text> dialogueMain, guideText;
    std::vector<Ref<Text>> talker;  // left, right
    std::vector<Ref<Image>> talkerPortrait, talkerBackground;
    FIELDS(boxLowY, boxHighY, curtainWay, activeOnDialogue, _pauseShade, dialogueRect, _goOn, handOnFocus, iconHand,
           guideTextRect, left, right, _namePlates, curtainLeft, curtainRight, _curtainGroup, blockerImage, dialogueBox,
           fadeImage, dialogueMain, guideText, talker, talkerPortrait, talkerBackground)
};
}
