// The monkey: presses, drags, types and jumps in time at random. It needs no lessons, and finds new screens by itself.
#pragma once
#include "engine/base/random.h"
#include "support/game_driver.h"

namespace Orvane {

class Monkey : public GameDriver {
public:
    explicit Monkey(uint64_t seed) : _chance(~seed) {}  // not the game's own numbers

    void TakeTurn();

private:
    void TapKey();
    void HammerKey();
    void TapTwoKeys();
    void DragKey();
    void TapAnywhere();
    void DragAnywhere();
    void Pinch();
    void Scroll();
    void PressKey();
    void GoBack();
    void Type();
    void JumpInTime();
    void Rest();

    Vec2 AnyPlace();
    Vec2 AnyKey();  // the middle of something that takes a press now
    void Stroke(std::vector<Vec2> fingers);
    template <class List> auto OneOf(const List& list) { return list[_chance.Range(0, int(std::size(list)))]; }

    Random _chance;
};
}
