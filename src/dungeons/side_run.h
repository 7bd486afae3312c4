// The base of the run controllers of the gold, equipment, gem and relic dungeon, which cost an entry: rings that
// announce an enemy, and calls that never outlive the run.
#pragma once
#include "battle/stage_type.h"
#include "dungeon.h"
#include "engine/time/tween.h"

namespace Orvane {

class SideRun : public Dungeon {
public:
    void Stop() override;

protected:
    enum class Rank { Monster, Boss };
    struct Strength {
        int64_t hp, attack;
    };

    static Strength StrengthOf(eStageType stageType, Rank rank);  // at the level that is played
    static Vec2 NearPlace();                                      // up to five whole units from the middle

    void Announce(Vec2 place, Rank rank, std::function<void()> rise);  // a ring now, `rise` a second later
    void Later(float seconds, std::function<void()> call);

private:
    std::vector<Tween> _pending;
};
}
