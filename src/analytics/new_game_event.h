// Events about money, passes and advertisements, and how far a launch has come.
#pragma once
#include "report.h"

namespace Orvane {

class NewGameEvent {
    using Text = std::string;
    static void Log(const char* name, const EventParameters& parameters);
    template <size_t count> using Keys = std::array<const char*, count>;
    static constexpr Keys<4> hardCurrency = {"amount", "at", "type", "at_detail"};
    static constexpr Keys<5> softCurrency = {"amount", "at", "type", "at_detail", "type_detail"};
    static constexpr Keys<4> ticket = {"amount", "at", "at_detail", "type"};
    static constexpr Keys<3> points = {"amount", "at", "at_detail"};

public:
    enum class eFunnel {
        APP_LAUNCHED,
        TITLE_SCREEN_IS_DISPLAYED,
        RESOURCE_LOADED,
        FIRST_CUTSCENE_STARTED,
        FIRST_CUTSCENE_ENDED,
        FIRST_DIALOGUE_STARTED,
        FIRST_DIALOGUE_ENDED,
        TRAINING_TUTORIAL_FINISHED,
        ELITE_TUTORIAL_FINISHED,
        STAGE_13_STARTED,
        BOW_EQUIPPED,
        WEAPON_SWAPPED,
        STAGE_22_STARTED,
        DAGGER_EQUIPPED,
        STAGE_32_STARTED,
        STAFF_EQUIPPED,
        STAGE_41_STARTED,
        RUSH_MISSION_FINISHED,
        RELICS_MISSION_FINISHED,
        MISSION_COMPLETED,
        ALL_MISSION_COMPLETED
    };
    // Only for MISSION_COMPLETED the number counts.
    static void InitialLaunchFunnel(eFunnel funnel, int stepNumber);

    template <class... Args> using Tracked = Report<Log, Args...>;
    static constexpr Tracked<int> InAppDialogPurchase{"IN_APP_DIALOG_PURCHASE", {"product_id"}};
    static constexpr Tracked<Text, Text, int> PayReceipt{"PAY_RECEIPT", {"type", "at", "product_id"}};
    static constexpr Tracked<float, Text, int> InAppPurchase{"IN_APP_PURCHASE", {"price", "at", "product_id"}};

    static constexpr Tracked<int, Text, Text, Text> HardCurrencyEarned{"HARD_CURRENCY_EARNED", hardCurrency};
    static constexpr Tracked<int, Text, Text, Text> HardCurrencySpent{"HARD_CURRENCY_SPENT", hardCurrency};
    static constexpr Tracked<int, Text, Text, Text, Text> SoftCurrencyEarned{"SOFT_CURRENCY_EARNED", softCurrency};
    static constexpr Tracked<int, Text, Text, Text, Text> SoftCurrencySpent{"SOFT_CURRENCY_SPENT", softCurrency};
    static constexpr Tracked<int, Text, Text, Text, Text, int> CurrencyLack{
        "CURRENCY_LACK", {"amount", "at", "type", "at_detail", "type_detail", "original_amount"}};

    static constexpr Tracked<int, Text, Text, Text> PlayingTicketEarned{"PLAYING_TICKET_EARNED", ticket};
    static constexpr Tracked<int, Text, Text, Text> PlayingTicketSpent{"PLAYING_TICKET_SPENT", ticket};
    static constexpr Tracked<int, Text, int, Text, Text> BuffEarned{"BUFF_EARNED",
                                                                    {"time", "at", "clover_id", "type", "at_detail"}};

    static constexpr Tracked<int, Text, Text> VipPointEarned{"VIP_POINT_EARNED", points};
    static constexpr Tracked<int, Text, Text> SeasonPassPointEarned{"SEASON_PASS_POINT_EARNED", points};
    static constexpr Tracked<int, Text, Text> BiweeklyPassPointEarned{"BIWEEKLY_PASS_POINT_EARNED", points};
    static constexpr Tracked<int> SeasonPassPurchased{"SEASON_PASS_PURCHASED", {"completed_pass_level"}};
    static constexpr Tracked<int> BiweeklyPassPurchased{"BIWEEKLY_PASS_PURCHASED", {"completed_pass_level"}};
    static constexpr Tracked<Text, Text, int, int> BiweeklyPassRewardEarned{
        "BIWEEKLY_PASS_REWARD_EARNED", {"type", "key", "event_theme", "reward_id"}};

    static constexpr Tracked<Text> AdStart{"AD_START", {"at"}};
    static constexpr Tracked<Text> AdRewarded{"AD_REWARD", {"at"}};
    static constexpr Tracked<> EquipmentEarned{"EQUIPMENT_EARNED"};
};
}
