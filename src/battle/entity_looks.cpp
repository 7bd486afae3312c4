// How a unit is seen: its animations and what their moments set off, its colours, its facing, and what it says.
#include "core/texts.h"
#include "dialog_box.h"
#include "entity.h"
#include "fight.h"
#include "orv_pool.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
const std::string ShoutLook = "Shout";
}

// --- Animations

void Entity::SetAnimation(eState state, AnimationOptions options) {
    using enum eState;
    if (!_skeleton || (animationLock && state != Death)) return;

    // The flight of a rebirth holds until somebody writes _state.
    if (state != Return_Loop && (_state == Return || _state == Return_Loop)) return;
    if (state == Return || state == Return_Loop) {
        EndSpeeches();  // a bubble would hang below him for the whole flight
        _skeleton->speed = 1;
        return Play(state, options.loop);
    }

    // A stunned unit keeps reeling, and only remembers what it was asked to do.
    bool dies = state == Death || state == Death2;
    if (!dies && Has(eCCType::Stun)) {
        if (state != Stun) _state = state;
        if (_skeleton->Playing() != NameOf(Stun)) _skeleton->Play(NameOf(Stun));
        return;
    }

    if (state == Death && _state == Death) return;
    if (IsDeath() && !dies) return;
    _skeleton->speed = options.timeScale;
    if (state != _state || options.force) Play(state, options.loop);
}

void Entity::Play(eState state, bool loop) {
    _state = state;
    _skeleton->Play(NameOf(state), loop);
}

void Entity::SkeletonAddEvent() {
    if (!_skeleton) return;

    Hear(_skeleton->onEvent, [this](std::string_view event) {
        if (event == "Attack_Hit") Attack();
    });
    Hear(_skeleton->onEnd, [this](std::string_view animation) { EndAnimation(animation); });
}

void Entity::EndAnimation(std::string_view animation) {
    if (animation == "Attack") {
        SetAnimation(eState::Idle);
    } else if (animation == "Spell_1_Success" || animation == "Spell_3") {
        animationLock = false;
        SetAnimation(eState::Idle);
    } else if (animation == "Spell_1_Fail") {
        bool wasLocked = std::exchange(animationLock, false);
        SetAnimation(eState::Stun);
        animationLock = wasLocked;
    } else if (animation == "Death" && IsEnemy()) {
        ORVPool::PushToPool(GetNode());
    } else if (animation == "Death") {
        if (auto fight = Fight::Instance()) fight->OnEventHeroFallen.Raise();
    }
}

// --- Colours

void Entity::SetSkeletonColor(Color color) {
    if (_skeleton) _skeleton->color = color;
}

void Entity::BeHitEffect() {
    if (!_skeleton || _flash.IsRunning()) return;

    // A hero in a crowd flashes without a pause, and must still be seen.
    float strength = IsHero() ? .25f : .45f;
    auto fade = [this, strength](float to) {
        return Animate(1.f, to, .2f, [this, strength](float white) { _skeleton->fill = {1, 1, 1, white * strength}; });
    };
    _flash = Sequence().Append(fade(.7f)).Append(fade(0)).Of(*this);
}

void Entity::SkeletonFadeOut(float duration) {
    _fadeOut.Kill();
    _fadeOut = Sequence()
                   .Append(Animate(1.f, 0.f, duration, [this](float alpha) { SetSkeletonColor({1, 1, 1, alpha}); }))
                   .InsertCall(duration * .4f,
                               [this] {
                                   _goShadow->SetActive(false);
                                   _hpBar->GetNode().SetActive(false);
                               })
                   .Of(*this);
}

// --- Facing and order

void Entity::SetDirection(int direction) {
    if (_skeleton && !updateDirectionLock) _skeleton->mirrored = direction < 1;
}

int Entity::GetDirection() const { return _skeleton && _skeleton->mirrored ? -1 : 1; }

void Entity::UpdateTargetLook(Vec2 position) { SetDirection(position.x < GetPosition().x ? -1 : 1); }

void Entity::UpdateTargetLook() {
    if (_target) UpdateTargetLook(_target->GetPosition());
}

// By its feet, like the trees that it walks between.
Sorting SortingAt(Vec2 feet) { return {.order = -ToWhole<int>(feet.y * 1000)}; }

// As a boss or a master's likeness. Its bulk must not hide whoever fights it.
static bool IsTall(const Entity& unit) {
    constexpr float barHeight = 2.7f;
    return !unit.IsHero() && unit._hpBar->GetNode().Position().y > barHeight;
}

// Who is tall counts as standing further back, and the hero further in front than those who press upon him.
static Sorting SortingOf(const Entity& unit) {
    constexpr Vec2 tallStepsBack{0, 1.8f}, heroStepsForward{0, -1.4f};
    return SortingAt(unit.GetPosition() + (IsTall(unit) ? tallStepsBack : unit.IsHero() ? heroStepsForward : Vec2{}));
}

// Effects and numbers are drawn behind the hero, and behind all who stand before him. No tall one ever does.
void Entity::RefreshOrder() {
    constexpr int beforeEffects = 2;
    Sorting sorting = SortingOf(*this);
    const Entity* hero = Fight::Hero();
    if (hero && !IsTall(*this) && sorting.order >= SortingOf(*hero).order) sorting.layer = beforeEffects;
    GetNode().sorting = sorting;
}

void Entity::RefreshHealthPointBar() {
    _hpBar->RefreshHealthPointBar();
    if (auto fight = Fight::Instance(); fight && IsBoss()) fight->OnEventBossHealth.Raise(*this);
}

// --- Speech

static bool AreWordsCovered() { return Fight::Instance() && Fight::Instance()->AreWordsCovered(); }

void Entity::Speech(std::string key, float duration, float scale, bool overwrite) {
    if (overwrite) EndSpeeches();
    Say({std::move(key), duration, scale, "DialogBox"});
}

// Whoever could not see it would read it when the blow that it names has long fallen.
void Entity::Shout(std::string key, float duration) {
    if (AreWordsCovered()) return;
    EndSpeeches();
    Say({std::move(key), duration, /*scale=*/1.3f, ShoutLook});
}

void Entity::Say(Line line) {
    speeches.push_back(std::move(line));
    if (!_speaking || _speaking->IsOver()) _speaking = enabled.Start([this] { return ShowSpeech(); });
}

bool Entity::IsSpeeching() const { return bool(lastSpeech); }

const DialogBox* Entity::Words() const {
    return lastSpeech && lastSpeech->name != ShoutLook ? lastSpeech->Find<DialogBox>() : nullptr;
}

Routine Entity::ShowSpeech() {
    constexpr Vec2 AboveBar{0, 1};  // any higher, and the mission card covers it
    int land = LandOfTheMoment();
    while (!speeches.empty()) {
        co_await Until([=] { return !AreWordsCovered() || LandOfTheMoment() != land; });
        if (LandOfTheMoment() != land) speeches.clear();
        if (speeches.empty()) break;
        Line line = std::move(speeches.front());
        speeches.pop_front();

        auto* bubble = ORVObjectPool::Instance()->PopComponentFromPool<DialogBox>(line.look);
        if (!bubble) continue;
        lastSpeech = bubble->GetNode();
        bubble->follower = GetNode();
        bubble->transformModifier = _hpBar->GetNode().Position() + AboveBar;
        bubble->GetNode().SetActive(true);
        bubble->Show([key = line.key] { return ToLocalizedString(key); }, line.seconds, line.scale);
        co_await Until([this] { return !lastSpeech; });
    }
}

void Entity::EndShout() {
    std::erase_if(speeches, [](const Line& line) { return line.look == ShoutLook; });
    if (lastSpeech && lastSpeech->name == ShoutLook) ORVPool::PushToPool(lastSpeech);
}

void Entity::EndSpeeches() {
    if (_speaking) _speaking->Stop();
    speeches.clear();
    ORVPool::PushToPool(lastSpeech);
}
}
