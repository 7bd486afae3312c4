// The monkey: presses, drags, types and jumps in time at random. It likes keys that it has seldom pressed, and so finds
// new screens by itself. Now and then the patient player takes over: he leads it to a dialog or gets the game a bit
// further, and it is an error if he cannot get back to the battle first.
#pragma once
#include "engine/base/random.h"
#include "player.h"

namespace Orvane {

class Monkey : public GameDriver {
public:
    Monkey(uint64_t seed, const Chronicle& chronicle);

    void TakeTurn();
    void InterruptThePlayer();  // in the middle of a habit
    int KeysFound() const { return int(_presses.size()); }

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
    void BeLedToDialog();
    void WatchThePlayer();

    bool GetOut();  // false: the game is ending
    Vec2 AnyPlace();
    Vec2 AnyKey();  // the middle of something that takes a press now
    void Stroke(std::vector<Vec2> fingers);
    template <class List> auto OneOf(const List& list) { return list[_chance.Range(0, int(std::size(list)))]; }

    Random _chance;
    Player _keeper;
    std::map<std::string, int> _presses;  // by the path of the key; the cells of a list share theirs
};
}
