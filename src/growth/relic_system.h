// Relics: drawing them, their levels, and the grade that is being collected. What is refused says why, and costs
// nothing.
#pragma once
#include <cstdint>
#include <memory>

namespace Orvane {

struct RelicData;

class RelicSystem {
public:
    static constexpr int MAX_GRADE = 5;
    static constexpr uint64_t ResetGems = 500;

    static bool IsOpen();  // from the first rebirth on

    enum class State { Draw, Upgrade, Complete };  // a grade is drawn until it is whole; then the next is opened
    static State GetState();
    static void RefreshNotifications();

    static uint64_t DrawCost();
    static std::shared_ptr<RelicData> Draw();

    static uint64_t LevelUpCost(const RelicData& relic);
    static bool IsMaxLevel(const RelicData& relic);
    static bool CanLevelUp(const RelicData& relic);
    static bool LevelUp(RelicData& relic);

    static uint64_t GradeUpCost();
    static int NeedStage();      // for the last grade
    static bool IsStageShort();  // the next grade is the last, and the player has not come far enough
    static bool GradeUp();

    static bool IsResetCheck();  // some relic has levels to take off
    static uint64_t Refund();    // stones
    static bool ResetLevel();
};
}
