#include "ui_element_tutorial.h"

#include "cards/screens/freak_card_summon_ui.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "engine/ui/canvas.h"
#include "engine/ui/motions.h"
#include "engine/ui/user_interface.h"
#include "missions/tutorial_controller.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/navigation.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
COMPONENT(UIElementTutorial)

namespace {
constexpr std::string_view DimKey = "dim";
constexpr float DimAlpha = .6f, DimSeconds = .5f;
constexpr float CurtainSeconds = 1.8f, FadeSeconds = 2;
constexpr float LongestOutOfReach = 2, AutoSkipSeconds = 5;
constexpr int FramesALetter = 2;

bool IsEntityEnemy(const std::string& talker) { return talker.starts_with("boss"); }

bool SpeaksFromTheRight(const std::string& talker) {
    return IsEntityEnemy(talker) || talker == "master" || talker.starts_with("elemental");
}

bool IsCardPackOpening() { return FreakCardSummonUI::Instance() && FreakCardSummonUI::Instance()->IsAnimating(); }

// Darkens its image by and by, each time that it is shown.
class TutorialBlockerFade : public Component {
    void OnEnabled() override {
        constexpr float alpha = .35f, delay = 1.5f, seconds = .5f;
        Image& blocker = *Find<Image>();
        blocker.color = blocker.color.WithAlpha(0);
        _fade.Kill();
        _fade = FadeTo(blocker, alpha, seconds).Delay(delay).Real();
    }

    Tween _fade;
    FIELDS()
};

TRAIT(TutorialBlockerFade)
}

void UIElementTutorial::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    sfxText.emplace(SoundPlayer::Get());
    Hear(Touches::Get().onPress, [this](Vec2, Node*, bool isMeant) { OnPress(isMeant); });
    Hear(Touches::Get().onClick, [this](const Node& key) {
        if (current && key.IsIn(current->GetNode())) life.Start([this] { return FollowClick(); });
    });
    Hear(UserInterface::Get().keyboard.onPress, [this](Key key) {
        if (key == Key::Space || key == Key::Enter) OnTap();
    });
}

// --- A dialogue

Routine UIElementTutorial::ShowDialogue(std::vector<DialogueSpecData> lines, std::function<void(int)> onLine) {
    bool goesOnByItself = std::ranges::any_of(lines, IsEntityEnemy, &DialogueSpecData::talker);
    bool pauses = !TutorialController::IsTutorialMode();

    GameController::Instance()->ClearInput();
    if (pauses) _pause = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    _pauseShade->SetActive(pauses);
    dialogueRect->SetActive(false);
    activeOnDialogue->SetActive(true);
    _talksSince = GameClock::Get().RealNow();
    Touches::Get().Startle(*activeOnDialogue);
    _awaitsPlayer = pauses && !goesOnByItself;
    _isIgnored = false;

    for (int index = 0; const DialogueSpecData& line : lines) {
        if (!line.curtain)
            HideCurtainWithoutTween();
        else if (ShowCurtain())
            co_await RealSeconds(CurtainSeconds);

        _focusKey = line.focus_element_id;
        _lineY = line.pos_y;
        touchLock = mousedown = next = _isPressed = false;
        Dim(_focusKey == DimKey);
        onLine(index++);
        ShowTalker(line);
        co_await ShowText(line.content_key.empty() ? "" : ToLocalizedString(line.content_key));

        // A hand on the HUD closes all dialogs, also the reward that is shown in place of the talk.
        co_await Until([this] { return IsShown() || IsPlayerGone(); });
        if ((_isIgnored = !IsShown())) co_return;
        // Only now: the line before may have opened the dialog in which it lies.
        ImageTutorial* target = TutorialController::Instance()->FindTarget(_focusKey);
        if (target && !IsInviting(target->Key())) target = nullptr;
        touchLock = target && target->awaitsPress;
        if (target) SetHoleImage(target);
        co_await AwaitAnswer(goesOnByItself);
        if (_isIgnored) co_return;
        SetHoleImage(nullptr);

        activeOnDialogue->SetActive(!DialogManager::IsOpened(DialogType::DialogRebirthTutorial));
        if (IsTalking()) continue;
        co_await Until([] {
            return !DialogManager::IsOpened(DialogType::DialogRebirthTutorial) || SafeModeController::IsPlayerAway();
        });
        activeOnDialogue->SetActive(true);
    }
}

void UIElementTutorial::OnEndDialogue() {
    // A king's last word goes by itself, and the tap that was to send it away comes too late.
    if (!mousedown && !next) Touches::Get().Startle(GameController::Instance()->GetNode());
    imageChangeLock = false;
    SetHoleImage(nullptr);
    Dim(false);
    sfxText->Stop();
    activeOnDialogue->SetActive(false);
    _pause.LetGo();
    if (!TutorialController::IsTutorialMode()) HideCurtain();
}

void UIElementTutorial::ShowTalker(const DialogueSpecData& line) {
    constexpr Color ink = Color::Hex(0x7A4A34);
    constexpr float smallest = .85f, popSeconds = .25f;

    bool isEnemy = IsEntityEnemy(line.talker), isRight = SpeaksFromTheRight(line.talker);
    bool isNobody = line.talker.empty() || line.talker == "sfx";
    left->SetActive(!isNobody && !isRight);
    right->SetActive(isRight);
    _namePlates[0]->SetActive(left->IsSwitchedOn());
    _namePlates[1]->SetActive(isRight);
    dialogueBox->SetPicture(isEnemy ? "button-plum" : "button-cream");
    dialogueMain->SetColor(isEnemy ? White : ink);
    dialogueMain->SetItalic(isNobody);

    sfxText->SetClip(isRight ? "yinxiao_dazi_you" : "yinxiao_dazi_zuo");
    sfxText->SetVolume(PlayerDataController::Instance()->Option().sfx);
    if (isNobody) return;

    Image& portrait = *talkerPortrait[isRight];
    talker[isRight]->SetKey(line.talker);
    talkerBackground[isRight]->SetPicture(isEnemy ? "button-red" : isRight ? "button-blue" : "button-orange");
    portrait.SetPicture("talkers/" + line.talker);
    if (isRight) portrait.GetNode().SetPosition(line.RightImagePos());
    SpringFrom(portrait.GetNode(), smallest, popSeconds);
}

Routine UIElementTutorial::ShowText(std::string text) {
    if (!dialogueRect->IsSwitchedOn()) dialogueRect->SetPosition({0, PlaceOfBox()});
    dialogueRect->SetActive(!text.empty());
    _goOn->SetActive(false);
    dialogueMain->Set(text);
    dialogueMain->shownLetters = 0;

    sfxText->Loop();
    int frames = dialogueMain->CountLetters() * FramesALetter;
    int frame = 0;
    do {
        dialogueMain->shownLetters = frame / FramesALetter + 1;
        co_await NextFrame{};
    } while (++frame < frames && !mousedown && !next);

    sfxText->Stop();
    dialogueMain->shownLetters = TextLayout::All;
    // The second half of a double click would send the line away unread.
    if (mousedown) Touches::Get().Startle(*activeOnDialogue);
    mousedown = false;
}

Routine UIElementTutorial::AwaitAnswer(bool goesOnByItself) {
    _goOn->SetActive(!touchLock);
    for (float read = 0; !next && !mousedown;) {
        if (goesOnByItself && !touchLock && read >= AutoSkipSeconds) break;
        if ((_isIgnored = IsPlayerGone())) co_return;

        co_await NextFrame{};
        if (IsShown()) read += GameClock::Get().RealDelta();  // not while a reward stands in its place
    }
}

// Who has only watched until it began gets the time for it too.
bool UIElementTutorial::IsPlayerGone() const {
    constexpr double readingSeconds = 30;
    bool isRead = GameClock::Get().RealNow() >= _talksSince + readingSeconds;
    return _awaitsPlayer && !_isPressed && isRead && SafeModeController::IsPlayerAway();
}

// --- Input

void UIElementTutorial::OnPress(bool isMeant) {
    constexpr double longestSurprise = 1.5;
    if (isMeant) return OnTap();

    // Who taps on at what the talk has covered sees it late.
    bool hasJustBegun = IsTalking() && GameClock::Get().RealNow() < _talksSince + longestSurprise;
    if (hasJustBegun) Touches::Get().Startle(*activeOnDialogue);
}

void UIElementTutorial::OnTap() {
    if (IsTalking() && !Touches::Get().IsUnseen(*activeOnDialogue) && !touchLock && IsShown()) mousedown = true;
}

// What the click brings is looked at first, unless nobody is there to do so.
Routine UIElementTutorial::FollowClick() {
    constexpr auto isLookedAt = [] {
        return !IsCardPackOpening() && !DialogManager::IsOpened(DialogType::DialogReward);
    };
    Ref<ImageTutorial> clicked = current;
    _isPressed = true;
    co_await NextFrame{};  // by then the key has heard it, too
    if (IsCardPackOpening()) SetShown(false);
    co_await Until([=] { return isLookedAt() || SafeModeController::IsPlayerAway(); });
    if (clicked) clicked->OnClickNext();
    co_await Until(isLookedAt);
    SetShown(true);
}

// --- The focus

void UIElementTutorial::SetHoleImage(ImageTutorial* target) {
    if (auto before = std::exchange(current, nullptr)) before->onLoseFocused.Raise();
    Touches::Get().focus = nullptr;
    delayed = 0;
    if (!target) return;

    if (target->dialogDependency.empty()) DialogManager::Instance()->CloseAll();
    imageChangeLock = false;
    current = target;
    SetShown(IsShown());
    Dim(true);
    target->onGetFocused.Raise();
}

bool UIElementTutorial::IsShown() const { return CanvasOf(GetNode())->isDrawn; }

// What is shown in its place has to take touches.
void UIElementTutorial::SetShown(bool isShown) {
    CanvasOf(GetNode())->isDrawn = isShown;
    Touches::Get().focus = isShown && current ? &current->GetNode() : nullptr;
}

void UIElementTutorial::Dim(bool isDimmed) {
    _dimming.Kill();
    _dimming = FadeTo(*blockerImage, isDimmed ? DimAlpha : 0, DimSeconds).Ease(Ease::Linear).Real();
}

void UIElementTutorial::OnLateFrame() {
    if (!current && !imageChangeLock) handOnFocus->SetActive(false);
    if (!IsTalking() || !IsShown()) return;

    PlaceBox();
    WatchTarget();
}

void UIElementTutorial::WatchTarget() {
    bool pointsAtSomething = touchLock && dialogueMain->shownLetters == TextLayout::All;
    if (!pointsAtSomething) return;

    const Node* hit = current ? Touches::Get().Hit(AreaOnScreen(current->Key()).Centre()) : nullptr;
    bool isInReach = hit && hit->IsIn(current->GetNode());
    handOnFocus->SetActive(isInReach && IsInviting(current->Key()) && GameClock::Get().RealNow() >= _handReturns);
    if (isInReach) PlaceHand();

    delayed = isInReach ? 0 : delayed + GameClock::Get().RealDelta();
    if (delayed > LongestOutOfReach) NextPage();
}

void UIElementTutorial::HideHandFor(float seconds) { _handReturns = GameClock::Get().RealNow() + seconds; }

// It comes from above, for a key has its name below, and stays at the edge: what is written there can be read.
void UIElementTutorial::PlaceHand() {
    constexpr float lastFromTheRight = 380, inside = 20, mostAside = 80;
    Rect target = AreaOnScreen(handFollowTransform ? *handFollowTransform : current->Key());
    Vec2 place = target.Centre() + current->handPositionModifier;
    float aside = std::clamp(target.h / 2 - inside, 0.f, mostAside);
    PutAt(*handOnFocus, place + Vec2{0, aside});
    handOnFocus->SetScale({place.x > lastFromTheRight ? -1.f : 1.f, -1});
}

// It hides nothing that the line speaks of.
float UIElementTutorial::PlaceOfBox() const {
    constexpr float reachBelow = 190, reachAbove = 480;
    constexpr float clearance = 140, highest = 560;  // from its middle to a tall target; with the talker on top of it

    float wanted = boxLowY + _lineY;
    if (auto* target = TutorialController::Instance()->FindTarget(_focusKey); target && target->IsActive()) {
        Rect lit = AreaOnScreen(target->GetNode());
        float above = lit.Centre().y - wanted;
        if (above > -reachBelow && above < reachAbove) wanted = std::clamp(lit.Top() + clearance, boxHighY, highest);
    }
    return wanted;
}

void UIElementTutorial::PlaceBox() {
    constexpr float sharePerSecond = 12;
    float share = std::min(1.f, sharePerSecond * GameClock::Get().RealDelta());
    dialogueRect->SetPosition({0, std::lerp(dialogueRect->Position().y, PlaceOfBox(), share)});
}

// --- Curtains and fade, on the player's clock: the battle's stands still during a dialogue

bool UIElementTutorial::ShowCurtain() {
    if (std::exchange(_hasCurtains, true)) return false;

    SetCurtainsUp(true);
    MoveCurtains(0, 1);
    return true;
}

void UIElementTutorial::HideCurtain() {
    if (!std::exchange(_hasCurtains, false)) return;

    MoveCurtains(1, 0);
    _curtains.OnComplete([this] { SetCurtainsUp(false); });
}

void UIElementTutorial::HideCurtainWithoutTween() {
    _hasCurtains = false;
    _curtains.Kill();
    SetCurtainsUp(false);
}

// They would cut through the HUD. The opening has none.
void UIElementTutorial::SetCurtainsUp(bool areUp) {
    Node& curtains = _curtainGroup->GetNode();
    if (curtains.IsSwitchedOn() == areUp) return;

    curtains.SetActive(areUp);
    if (!TutorialController::IsTutorialMode()) ORVGame::Instance()->SetActiveUiCanvas(!areUp);
}

// They fade as they go, for a wide window has no edge behind which they could.
void UIElementTutorial::MoveCurtains(float from, float to) {
    constexpr float fadeHaste = 3;
    auto show = [this](float drawn) {
        curtainLeft->Shift({-curtainWay * (1 - drawn), 0});
        curtainRight->Shift({curtainWay * (1 - drawn), 0});
        _curtainGroup->alpha = std::min(1.f, drawn * fadeHaste);
    };

    show(from);
    _curtains.Kill();
    _curtains = Animate(from, to, CurtainSeconds, show).Ease(Ease::Linear).Real().Of(*this);
}

void UIElementTutorial::FadeIn() {
    fadeImage->GetNode().SetActive(true);
    _fade.Kill();
    _fade = FadeTo(*fadeImage, 1, FadeSeconds).Ease(Ease::Linear);
}

void UIElementTutorial::FadeOut() {
    _fade.Kill();
    _fade = FadeTo(*fadeImage, 0, FadeSeconds).Ease(Ease::Linear).Real().OnComplete([this] {
        fadeImage->GetNode().SetActive(false);
    });
}

// --- The exercise

void UIElementTutorial::ShowDragGuide(const Node& button, const std::string& textKey) {
    constexpr Vec2 pull{135, -20};
    constexpr float pullSeconds = 1, restSeconds = .5f;

    guideText->SetKey(textKey);
    guideTextRect->SetActive(true);
    iconHand->SetActive(true);
    PutAt(*iconHand, AreaOnScreen(button).Centre());

    Vec2 start = iconHand->Position();
    Tween pulling = Animate(start, start + pull, pullSeconds, [this](Vec2 place) { iconHand->SetPosition(place); });
    _drag = Sequence().Append(pulling.Ease(Ease::InSine)).AppendInterval(restSeconds).Loops(-1).Real().Of(*this);
}

void UIElementTutorial::HideDragGuide() {
    _drag.Kill();
    iconHand->SetActive(false);
    guideTextRect->SetActive(false);
}
}
