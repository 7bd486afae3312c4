/*
 * Moves the fan of card backs on the summon page. ShowPack sets the backs and deals them out; Open
 * gathers, shakes and bursts them, then deals again after OpenSeconds. Both keep their sequence in
 * _moving and stop the previous one first, so that two never pull at the same cards. OnFrame turns
 * the rays and sways the whole fan independently of these.
 */
#include "summon_animator.h"

#include <cmath>

#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(SummonAnimator)

namespace {
constexpr float FanStep = 84, FanDroop = 11, FanDegrees = 13;  // from one card to the next
constexpr float DealSeconds = .35f;

constexpr float GatherSeconds = .3f, TrembleSeconds = .85f, BurstSeconds = .3f;
constexpr float Swollen = 1.3f, TrembleWay = 9, TremblesASecond = 26;
constexpr float BurstStep = 210, BurstHeight = 150, BurstDegrees = 70;
}

// Distance from the middle of the fan: five cards give -2 to 2, four give -1.5 to 1.5.
float SummonAnimator::SideOf(size_t card) const { return float(card) - float(_cards.size() - 1) / 2; }

void SummonAnimator::ShowPack(int packId) {
    for (auto& card : _cards) card->SetPicture("cards/back-" + std::to_string(packId));
    Deal();
}

void SummonAnimator::Deal() {
    if (_moving.IsRunning()) _moving.Kill();
    // An opening leaves the fan swollen and the cards shrunk to 0, so scale, shift and places are
    // reset before dealing.
    _fan->SetScale(1);
    _fan->Shift({});

    Sequence deal;
    for (size_t i = 0; i < _cards.size(); ++i) {
        Node& card = _cards[i]->GetNode();
        float side = SideOf(i);
        card.SetPosition({});
        card.SetRotation(0);
        card.SetScale(1);
        // The droop grows with the square of the distance: at side -2 the card goes to (-168, -44)
        // and turns by 26 degrees.
        deal.Insert(0, MoveTo(card, {side * FanStep, -side * side * FanDroop}, DealSeconds).Ease(Ease::OutBack));
        deal.Insert(0, RotateTo(card, -side * FanDegrees, DealSeconds).Ease(Ease::OutBack));
    }
    _moving = deal.Real().Of(*this);
}

void SummonAnimator::Open(int packId) {
    // Effects add up with the pack id: pack 1 plays entries 0 and 1, as far as the list goes.
    for (int i = 0; i < std::ssize(fxSummons) && i <= packId; ++i) fxSummons[i]->Play();
    if (_moving.IsRunning()) _moving.Kill();

    // The burst starts at .3 + .85 = 1.15 seconds, when the trembling ends, and is over at 1.45.
    constexpr float burst = GatherSeconds + TrembleSeconds;
    Sequence open;
    open.Insert(GatherSeconds, ScaleTo(*_fan, Swollen, TrembleSeconds).Ease(Ease::InQuad));
    open.Insert(GatherSeconds, Shake(*_fan, TrembleWay, TrembleSeconds, TremblesASecond, /*fadesOut=*/false));

    for (size_t i = 0; i < _cards.size(); ++i) {
        Node& card = _cards[i]->GetNode();
        float side = SideOf(i);
        open.Insert(0, MoveTo(card, {}, GatherSeconds).Ease(Ease::InBack));
        open.Insert(0, RotateTo(card, side, GatherSeconds).Ease(Ease::InBack));
        open.Insert(burst, MoveTo(card, {side * BurstStep, BurstHeight}, BurstSeconds).Ease(Ease::OutCirc));
        open.Insert(burst, RotateTo(card, -side * BurstDegrees, BurstSeconds));
        open.Insert(burst, ScaleTo(card, 0, BurstSeconds).Ease(Ease::InQuad));
    }
    _moving = open.Real().Of(*this);

    After(OpenSeconds, [this] { Deal(); }).Real().Of(*this);
}

void SummonAnimator::OnFrame() {
    constexpr double rayDegreesASecond = 8, fullTurn = 360, swayDegrees = 2, swayPace = 1.6;
    double now = GameClock::Get().RealNow();
    // One turn takes 360 / 8 = 45 seconds. The remainder is taken in double, so a long running
    // time loses no precision in the float.
    _rays->SetRotation(float(std::fmod(now * rayDegreesASecond, fullTurn)));
    // Written each frame, so the sequences above change only the fan's scale and offset and rotate
    // the cards themselves.
    _fan->SetRotation(float(std::sin(now * swayPace) * swayDegrees));
}
}
