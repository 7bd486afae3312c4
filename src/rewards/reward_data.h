// Reward records and item types: the funnel that pays it, the dialog and the cell that show it share one record.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Orvane {

struct EquipmentItem;
struct Mate;
struct MonsterCard;

enum class eItemType {
    Gold,
    Stone,  // relic stones
    Jewel,  // gems
    Eq,     // itemIdx: series, from 1000 on a series drawn at random
    Rune,
    ElitePoint,
    Skin,
    Relics,
    Ability,
    EnhanceScroll,
    AbilityPoint,
    Mate,  // etcIdx: its element
    Cage,  // mate boxes with the id itemIdx
    None,
    VipPoint,
    SeasonPass,
    Package,      // itemIdx: row of the shop
    MonsterCard,  // itemIdx: monster type
    CardPoint1,
    CardPoint2,
    CardPoint3,
    SeasonEventDice,
    EventCoin,
    EventMileage,
    TranscendenceDice,
    RandomMate,  // of the region itemIdx, 0 for any
    BiweeklyEventCurrency,
    BiweeklyEventPoint,
    biweeklyEventPass,
    RandomEquipmentB,
    RandomEquipmentA,
    RandomEquipmentS,
    RandomEquipmentSS,
    RandomMateC,
    RandomMateB,
    RandomMateA,
    RandomMateS,
    RandomMateSS,
    Title
};

// The layouts of the reward dialog.
enum class eRewardDialogType {
    Dungeon,
    LevelUp,
    Shop,
    Relics,
    Master,
    Mate,
    MateCage,
    Task,
    MonsterCard,
    SeasonEvent,
    BiweeklyEvent,
    UserTitle,
    DefeatBoss
};

struct RewardData {
    int star = 0, etcIdx = 0;
    eItemType itemType = eItemType::Gold;
    int itemIdx = 0;
    int cnt = 0;           // -1: a single thing whose count is not shown
    int grade = 0;         // 1 to 6: C, B, A, S, SS, SSS
    int showSkinType = 0;  // 0: the whole skin with its stats, else its icon
    float etcData = 0;     // seconds until the cell plays its effect
    std::string tag;       // label on the cell

    // The record that shows something that was received.
    static RewardData From(const EquipmentItem& item);
    static RewardData From(const Mate& mate);
    static RewardData From(const MonsterCard& card);

    bool IsRandomSeries() const;            // equipment whose series is drawn when it is paid
    void CopyData(const RewardData& data);  // all but the tag
};
using RewardDatas = std::vector<RewardData>;

namespace Utils {
// The item type of a table's word: "gem", "mateCage1201". What is no such word is eItemType::None.
eItemType GetStringToItemType(std::string_view word);

// The types that draw from all there is, in the grade that they are named after.
bool IsRandomEquipment(eItemType type);
bool IsRandomMate(eItemType type);

// The grade that a random type draws; 1 for any other type.
int GetRandomEquipmentGrade(eItemType type);
int GetRandomMateGrade(eItemType type);
}
}
