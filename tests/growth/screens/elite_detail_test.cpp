#include "growth/screens/elite_detail.h"
#include "data/save/growth/elite_data_set.h"
#include "data/save/growth/mastery_node.h"
#include "data/tables/spec_data_controller.h"

#include "support/running_game.h"

namespace Orvane {
namespace {
using MasteryDetail = RunningGame;

TEST_F(MasteryDetail, ShowsTheLevelsAndWhatKeepsANodeFromRising) {
    Play();
    auto& detail = *MakeOnCanvas("EliteDetail").Find<EliteDetail>();
    auto& cell = *Prefabs::Get().Make("PartElite", &loop.Root()).Find<PartElite>();
    auto& before = *Prefabs::Get().Make("PartElite", &loop.Root()).Find<PartElite>();
    before.RefreshData(static_cast<int>(MasteryNode::AttackPer));
    cell.RefreshData(static_cast<int>(MasteryNode::AbilityDrainPer));
    cell._needCell = {&before};
    tables->SetLanguageData({{.key = "elite_desc_204", .en = "{0}"}});
    tables->BuildIndexes();

    auto shownOn = [&](const char* label) { return IsShown(label) ? TextAt(label) : ""; };

    struct Case {
        int level, levelBefore, points;
        std::string state, now, next;
    };

    for (auto& [level, levelBefore, points, state, now, next] : {Case{0, 4, 1, "_goNeedLevel", "", "0.1"},
                                                                 {0, 4, 0, "_goNo", "", "0.1"},
                                                                 {2, 5, 1, "_goLevelUpBtn", "0.2", "0.3"},
                                                                 {5, 5, 0, "_goMaxLv", "0.5", ""}}) {
        cell._data->lv = level;
        before._data->lv = levelBefore;
        detail.Init(cell, points);
        for (auto* name : {"_goNeedLevel", "_goNo", "_goLevelUpBtn", "_goMaxLv"})
            EXPECT_EQ(IsShown(name), name == state) << state;
        EXPECT_EQ(shownOn("_txtDesc"), now.empty() ? "" : "<color=#292727>" + now + "</color>");
        EXPECT_EQ(shownOn("_txtNextDesc"), next.empty() ? "" : "<color=#056c0c>" + next + "</color>");
    }
}
}
}
