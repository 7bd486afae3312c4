/*
 * Plays the game at random, turn by turn: TakeTurn draws a trick by weight, lets it send touches,
 * keys, text or a leap in time, and then runs the game for a moment. Tricks aimed at a key get
 * their place from AnyKey, which searches the node tree afresh and keeps count of its choices by
 * path in _presses. Three tricks hand over to _keeper, a Player, and call GetOut first, so that he
 * does not start from a screen he cannot leave. His failures on the way are merely logged, but
 * finding no way out is an error and quits the game.
 */
#include "monkey.h"

#include "core/main_controller.h"
#include "engine/application.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "engine/ui/canvas.h"
#include "engine/ui/group.h"
#include "support/way_out.h"

namespace Orvane {
namespace {
constexpr float LongestPause = .6f, LongestStroke = 1.5f, LongestRest = 12;  // seconds
constexpr float LongestWay = 900;                                            // of a finger
constexpr int MostBlows = 8, MostTurnsOfThePlayer = 16, MostTapsOfThePlayer = 6;

// Lives no longer than one search, since the node is a bare pointer into the tree. What outlasts
// it is the path, as the key of _presses.
struct Candidate {
    Node* node;
    std::string path;
    int presses = 0;
};

// Goes down depth first with one shared path, which is back to its old value when the call
// returns.
void CollectKeys(const Node& above, std::string& path, std::vector<Candidate>& keys) {
    for (Node* node : above.Children()) {
        // Skips the node with all that is below it, as does the next line for an active group that
        // is not touchable.
        if (!node->IsActive() || node->Find<World>()) continue;
        if (auto* group = node->Find<Group>(); group && group->IsActive() && !group->touchable) continue;

        bool takesPresses = std::ranges::any_of(node->Components(), [](Component* one) {
            auto* touchable = dynamic_cast<Touchable*>(one);
            return touchable && (touchable->Clicks() || touchable->Drags());
        });
        size_t length = path.size();
        path.append("/").append(node->name);
        // A key does not end the descent: its children are still searched and may be keys
        // themselves.
        if (takesPresses && CanvasOf(*node)) keys.push_back({node, path});

        CollectKeys(*node, path, keys);
        // Cuts the name off again: after the child "b" of "/a", the path goes from "/a/b" back to
        // "/a" for the next sibling.
        path.resize(length);
    }
}
}

// Its numbers are not the game's own.
Monkey::Monkey(uint64_t seed, const Chronicle& chronicle) : _chance(~seed), _keeper(chronicle) {
    _keeper.isExcused = true;
}

void Monkey::TakeTurn() {
    struct Trick {
        void (Monkey::*play)();
        int weight;
    };

    static constexpr Trick tricks[] = {
        {&Monkey::TapKey, 80},        {&Monkey::HammerKey, 12},
        {&Monkey::TapTwoKeys, 10},    {&Monkey::DragKey, 14},
        {&Monkey::TapAnywhere, 16},   {&Monkey::DragAnywhere, 14},
        {&Monkey::Pinch, 4},          {&Monkey::Scroll, 6},
        {&Monkey::PressKey, 20},      {&Monkey::GoBack, 12},
        {&Monkey::Type, 6},           {&Monkey::JumpInTime, 2},
        {&Monkey::Rest, 4},           {&Monkey::BeLedToDialog, 4},
        {&Monkey::WatchThePlayer, 2}, {&Monkey::InterruptThePlayer, 3},
    };

    // The weights add up to 209, so TapKey comes 80 times in 209. A draw of 85 is not below 80,
    // becomes 5, and falls to HammerKey with its 12. The draw must stay below the sum, or the walk
    // would leave the table.
    int all = 0;
    for (const Trick& trick : tricks) all += trick.weight;
    const Trick* trick = tricks;
    for (int draw = _chance.Range(0, all); draw >= trick->weight; ++trick) draw -= trick->weight;

    (this->*trick->play)();
    // At least one frame runs after a trick, so the game can answer it before the next.
    PlayFor(GameLoop::FrameLength + _chance.Range(0.f, LongestPause));
}

Vec2 Monkey::AnyPlace() {
    const Rect& all = Screen::Canvas;
    return {_chance.Range(all.x, all.Right()), _chance.Range(all.y, all.Top())};
}

Vec2 Monkey::AnyKey() {
    std::string path;
    std::vector<Candidate> keys;
    CollectKeys(GameLoop::Get().Root(), path, keys);

    // A game that is quit every few seconds gets nowhere. A stray tap still finds that key.
    std::erase_if(keys, [](const Candidate& key) { return key.node->name == "buttonExitGame"; });

    // Shuffles by swapping the last open place with a random one up to it. The sort below is
    // stable, so keys with equal counts stay in this random order.
    for (int left = int(keys.size()); left > 1; --left) std::swap(keys[left - 1], keys[_chance.Range(0, left)]);
    // Half the time the counts are ignored, so well-known keys keep getting their share. Otherwise
    // paths not yet in _presses stay at 0 and come first.
    if (_chance.Coin()) {
        for (Candidate& key : keys)
            if (auto known = _presses.find(key.path); known != _presses.end()) key.presses = known->second;
        std::ranges::stable_sort(keys, {}, &Candidate::presses);
    }

    // An empty reason means that the key can be reached. The first such key in the order wins; if
    // there is none, any place will do and nothing is counted.
    auto key = std::ranges::find_if(keys, [](const Candidate& one) { return WhyUnreachable(*one.node).empty(); });
    if (key == keys.end()) return AnyPlace();

    if (++_presses[key->path] == 1) LogInfo("The monkey finds {}", key->path);
    return AreaOnScreen(*key->node).Centre();
}

// All go down in one frame, each goes a way of its own, and all let go together.
void Monkey::Stroke(std::vector<Vec2> fingers) {
    Touches& touches = Touches::Get();
    int count = int(fingers.size());
    // The 1 makes sure of a frame even for a pause of zero. With frames of 1/60 second, a stroke
    // of .51 seconds takes 31.
    int frames = 1 + int(_chance.Range(0.f, LongestStroke) / GameLoop::FrameLength);

    std::vector<Vec2> steps;
    for (int finger = 0; finger < count; ++finger) {
        touches.Press(finger, fingers[finger]);
        // The longest way is shared out among the frames: with 30 of them a step is at most 30
        // long, and the whole stroke at most 900.
        steps.push_back(_chance.InCircle(LongestWay / float(frames)));
    }
    for (int frame = 0; frame < frames; ++frame) {
        // Moves the stored place along as well, so the release below happens where the finger last
        // was.
        for (int finger = 0; finger < count; ++finger) touches.Move(finger, fingers[finger] += steps[finger]);
        PlayFor(GameLoop::FrameLength);
    }
    for (int finger = 0; finger < count; ++finger) touches.Release(finger, fingers[finger]);
}

void Monkey::TapKey() { ClickAt(AnyKey()); }

void Monkey::HammerKey() {
    // Chosen once: later blows hit the same spot, even if the first has opened something over it.
    Vec2 key = AnyKey();
    for (int blows = _chance.Range(2, MostBlows); blows > 0; --blows) ClickAt(key);
}

// Held together, so the second fires on whatever the first has done.
void Monkey::TapTwoKeys() {
    Touches& touches = Touches::Get();
    // Both are chosen before either finger goes down, and they may be the same key.
    Vec2 keys[] = {AnyKey(), AnyKey()};

    for (int finger : {0, 1}) touches.Press(finger, keys[finger]);
    PlayFor(_chance.Range(0.f, LongestStroke));
    for (int finger : {0, 1}) touches.Release(finger, keys[finger]);
}

void Monkey::DragKey() { Stroke({AnyKey()}); }

void Monkey::TapAnywhere() { ClickAt(AnyPlace()); }

void Monkey::DragAnywhere() { Stroke({AnyPlace()}); }

void Monkey::Pinch() { Stroke({AnyPlace(), AnyPlace()}); }

void Monkey::Scroll() {
    constexpr float mostLines = 10;
    Vec2 place = AnyPlace();
    Touches::Get().Scroll(place, _chance.Range(-mostLines, mostLines));
}

// The clipboard is the person's who runs this, and the keys for it stay out.
void Monkey::PressKey() {
    // Relies on the order of the enum: whatever lies from Enter up to Copy can be drawn, so a key
    // added between them joins in.
    auto key = Key(_chance.Range(int(Key::Enter), int(Key::Copy)));
    Press(key, _chance.Coin() ? 0 : _chance.Range(0.f, LongestStroke));
}

void Monkey::GoBack() { Press(Key::Escape); }

void Monkey::Type() {
    // Awkward input on purpose: the twenty nines exceed 64 bits, and others hold format marks, an
    // unclosed tag, quotes, a blank or 300 letters.
    static const std::string texts[] = {"Ada",   "7",       " ",     "-1", "99999999999999999999", "勇者さま", "용사",
                                        "{0}%s", "<color=", "'\"\\", "🙂", std::string(300, 'w')};
    Write(OneOf(texts));
}

// The window is put away, for a moment or for days.
void Monkey::JumpInTime() {
    constexpr double minute = 60, hour = 60 * minute, day = 24 * hour;
    constexpr double spans[] = {5, 2 * minute, 40 * minute, 3 * hour, day, 9 * day};
    // The whole span passes in a single frame, not in many short ones as with PlayFor.
    GameLoop::Get().Frame(OneOf(spans));
}

void Monkey::Rest() { PlayFor(_chance.Range(0.f, LongestRest)); }

void Monkey::BeLedToDialog() {
    const auto& ways = AllLessons().ways;
    DialogType goal = std::next(ways.begin(), _chance.Range(0, int(ways.size())))->first;
    try {
        if (GetOut()) _keeper.GoTo(goal);
    } catch (const std::runtime_error& error) {
        LogInfo("The way to {} is shut: {}", NameOf(goal), error.what());
    }
}

void Monkey::WatchThePlayer() {
    if (!GetOut()) return;

    for (int turns = _chance.Range(1, MostTurnsOfThePlayer); turns > 0 && !Application::Get().IsQuitting(); --turns)
        _keeper.TakeTurn();
}

// So the monkey gets into dungeons, and to the last step of a merge or a purchase.
void Monkey::InterruptThePlayer() {
    if (!GetOut()) return;

    std::vector<const Habit*> due;
    // Urges play no part here: any habit whose test holds now may be drawn.
    for (const Habit& habit : AllLessons().habits)
        if (habit.isDue(_keeper)) due.push_back(&habit);
    if (due.empty()) return;

    const Habit& habit = *OneOf(due);
    // One tap at the least, so the habit gets under way before it is cut short.
    _keeper.tapsLeft = 1 + _chance.Range(0, MostTapsOfThePlayer);
    try {
        habit.follow(_keeper);
    } catch (const std::runtime_error& error) {
        LogInfo("The player {}, but {}", habit.name, error.what());
    }
    // Reached after success and after a caught failure alike. A leftover limit would also bind the
    // keeper in WatchThePlayer.
    _keeper.tapsLeft.reset();
}

bool Monkey::GetOut() {
    // TryToGetOut names what holds him, or returns an empty string when he is out.
    if (std::string trap = TryToGetOut(); !trap.empty()) {
        LogError("No way out of {} in minute {:.1f}", trap, _keeper.chronicle.Seconds() / 60);
        MainController::QuitGame();
    }
    // Also false when the game was already quitting for another reason, so callers must stop on
    // false without taking it for a trap.
    return !Application::Get().IsQuitting();
}
}
