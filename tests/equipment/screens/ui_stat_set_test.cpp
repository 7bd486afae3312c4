#include "equipment/screens/ui_stat_set.h"
#include "data/save/equipment/equipment_item.h"

#include "support/dressing_room.h"

namespace Orvane {
namespace {
using StatRows = DressingRoom;

UIStat& RowOf(UIStatSet& rows, const char* key) { return *rows.GetNode().FindChild(key)->Find<UIStat>(); }

TEST_F(StatRows, WriteValuesAndChangesInTheUnitOfTheirRow) {
    auto& rows = Prefabs::Get().Make<UIStatSet>("PieceStats", nullptr);
    rows.BindedData = {.defense = 2'434, .hp = 1'000, .critical_rate = 4, .move_speed = 12.5f, .hp_per = .25f};
    rows.UpdateView();
    EXPECT_EQ(rows.ValidCount(), 5);

    rows.CompareSource = {.defense = -1'200, .critical_rate = .5f, .hp_per = .5f};
    rows.UpdateView();
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"defense", "1,234", "<color=#E65F64>(-1,200)</color>"},
        {"critical_rate", "4.5%", "<color=#FFE346>(+0.5)</color>"},
        {"hp_per", "75", "<color=#FFE346>(+50)</color>"},
        {"hp", "1,750", "<color=#FFE346>(+500)</color>"},
        {"move_speed", "12.50", "0"},
    };
    for (auto [key, value, change] : cases) {
        EXPECT_EQ(RowOf(rows, key).statValue->Shown(), value);
        EXPECT_EQ(RowOf(rows, key).differeceValue->Shown(), change);
    }
}

TEST_F(StatRows, ShowWhatTheNextGradeGainsAndWhatItKeeps) {
    auto& rows = Prefabs::Get().Make<UIStatSet>("PieceGradeStats", nullptr);
    rows.BindedData = {.defense = 10};
    rows.CompareSource = {.critical_power = 15};
    rows.UpdateGradeView();

    UIStat& gained = RowOf(rows, "critical_power");
    EXPECT_EQ(rows.ValidCount(), 2);
    EXPECT_EQ(gained.statValue->Shown(), "-");
    EXPECT_EQ(gained._next->nextGradeStat->Shown(), "15%");
    EXPECT_TRUE(gained._next->newStatIcon->IsSwitchedOn());

    UIStat& kept = RowOf(rows, "defense");
    EXPECT_FALSE(kept._next->newStatIcon->IsSwitchedOn());
    EXPECT_TRUE(kept._next->nextGradeStat->GetNode().IsSwitchedOn());
    EXPECT_EQ(kept._next->nextGradeStat->Shown(), "10");
    EXPECT_EQ(kept._next->nextGradeStat->Style().color, White);
}
}
}
