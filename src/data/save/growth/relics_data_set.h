// The relics that the player has found, one grade after the other.
#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/base/fields.h"
#include "engine/time/event.h"
#include "relic_effect.h"

namespace Orvane {

struct RelicData {
    int id = 0;
    int level = 0;
    int usedStone = 0;  // what its levels have cost: given back when they are taken off

    FIELDS(id, level, usedStone)
};

struct RelicsDataSet {
    // The next of the grade that is being collected: one after the other in grade 1, then by chance. None when the
    // grade is complete.
    std::shared_ptr<RelicData> CreateRandomRelic();
    bool IsMaxRelicGrade() const;  // complete
    Event<> OnUpdateRelics;        // before one is drawn
    std::shared_ptr<RelicData> GetRelicData(int id) const;
    void RefreshStatData();                            // after every change of a relic
    float GetRelicStatData(RelicEffect effect) const;  // of all relics together; 0 without one

    std::vector<std::shared_ptr<RelicData>> relicDatas;  // in the order in which they were found
    int relicGrade = 1;                                  // that is being collected

private:
    std::vector<int> MissingInGrade() const;
    std::map<int, float> _stats;

    FIELDS(relicDatas, relicGrade)
};
}
