// Analytics events of play for our own event service, and milestones for the attribution service.
//
//   GameEventManager::StageFailed(stage, "time_out");
//
// In front of an event's own words stand facts about the player. Nothing here ever fails for its caller.
#pragma once
#include "battle/stage_type.h"
#include "button_log.h"
#include "core/mono_singleton.h"
#include "report.h"

namespace Orvane {

class GameEventManager : public MonoSingleton<GameEventManager> {
    using Text = std::string;
    static void Bare(const char* name, const EventParameters& parameters);
    static void OfDevice(const char* name, const EventParameters& parameters);  // when, and on which device
    static void Common(const char* name, const EventParameters& parameters);
    static void WithStats(const char* name, const EventParameters& parameters);
    template <class... Args> using Tracked = Report<Common, Args...>;

public:
    // Starts and stages
    static void FirstLogin();
    static constexpr Report<Bare> SessionStart{"SESSION_START"};
    static constexpr Tracked<> LoseFocus{"LOSE_FOCUS"};
    static constexpr Tracked<> FirstEnterStage{"FIRST_ENTER_STAGE"};
    static constexpr Report<WithStats> UpdateBestStage{"UPDATE_BEST_STAGE"};
    static constexpr Tracked<uint64_t> ReturningStage{"RETURNING_STAGE", {"RETURN_STAGE"}};
    static constexpr Report<WithStats, uint64_t, Text> StageFailed{"STAGE_FAILED", {"FAIL_STAGE", "FAIL_STAGE_REASON"}};
    static constexpr Tracked<> MissionComplete{"MISSION_COMPLETE"};
    static constexpr Tracked<Text, Text, Text, Text> QUSET_CLEAR{"QUEST_CLEAR",
                                                                 {"KEY", "CATEGORY", "REWARD", "AMOUNT"}};

    // Dungeons. `ad` is "YES" for a free entry, else "NO".
    static void EnterDungeon(eStageType type, int number);
    static void ExitDungeon(eStageType type, int number, const Text& dungeonResult);
    static void DUNGEON_START(eStageType dungeonType, int level, const Text& ad);
    static void DUNGEON_END(eStageType dungeonType, int level, const Text& type, const Text& ad);

    // Money
    static constexpr Tracked<Text, Text, uint64_t, Text> UseJewel{"USE_JEWEL",
                                                                  {"ITEM_ID", "ITEM_DETAIL", "AMOUNT", "CATEGORY"}};
    static void GetJewel(const Text& acquisitionFrom, uint64_t amount, const Text& category);
    static constexpr Tracked<Text> ShowRewardAd{"SHOW_REWARD_AD", {"AD_TYPE"}};
    static void InAppPurchase(const Text& purchaseId);
    static constexpr Report<Bare, Text> SHOW_SPECIAL_PACKAGE{"SHOW_SPECIAL_PACKAGE", {"PACKAGE_ID"}};
    static constexpr Report<Bare, Text> PURCHASE_SPECIAL_PACKAGE{"PURCHASE_SPECIAL_PACKAGE", {"PACKAGE_ID"}};
    static constexpr Tracked<Text, Text, Text, Text> COSTUME_EARNED{"COSTUME_EARNED",
                                                                    {"KEY", "NAME", "CURRENCY", "AMOUNT"}};

    // Events of the season and of these two weeks
    static constexpr Tracked<Text, Text, Text, Text> EVENT_GAME{
        "EVENT_GAME", {"COUNT", "REWARD", "AMOUNT", "RESTART"}, "yellow"};
    static constexpr Tracked<Text, Text, Text> EVENT_CURRENCY_EARNED{
        "EVENT_CURRENCY_EARNED", {"CATEGORY", "CATEGORY_DETAIL", "AMOUNT"}, "green"};
    static constexpr Tracked<Text, Text, Text> EVENT_CURRENCY_SPENT{
        "EVENT_CURRENCY_SPENT", {"CATEGORY", "CATEGORY_DETAIL", "AMOUNT"}, "red"};
    static constexpr Tracked<Text, Text, Text, Text, Text, Text> EVENT_PASS_GET_GIFT{
        "EVENT_PASS_GET_GIFT", {"NUMBER", "CATEGORY", "AMOUNT", "DAYS", "EVENT_KEY", "TYPE"}, "yellow"};
    static constexpr Tracked<Text, Text, Text, Text, Text> PURCHASED_EVENT_SHOP{
        "PURCHASED_EVENT_SHOP", {"CATEGORY", "NUMBER", "DAYS", "EVENT_KEY", "TYPE"}, "yellow"};
    static constexpr Tracked<Text, Text, Text, Text, Text, Text> EVENT_RANDOM_BOARD_GET_GIFT{
        "EVENT_RANDOM_BOARD_GET_GIFT", {"CATEGORY", "AMOUNT", "RESET_COUNT", "DAYS", "EVENT_KEY", "TYPE"}, "yellow"};

    // The rest
    static constexpr Tracked<Text, Text, Text> TRAINING_INFO{"TRAINING_INFO", {"ATK", "HP", "HP_RECOVER"}};
    static constexpr Tracked<> WeaponInfo{"WEAPON_INFO"};  // once a day that is played
    static constexpr Tracked<> LinkedPlatformPaste{"LINKED_PLATFORM_PASTE"};
    static constexpr Report<OfDevice, Text> SPEC_OPTION_NULL{"SPEC_OPTION_NULL", {"res_value"}};
    static constexpr Report<OfDevice, Text> Crash{"CRASH", {"res_value"}};
    static void BUTTON_CLICKED_MIN();  // the presses since the last time
    void UpdateAppEventSystem();       // starts the summaries: the training now, the presses every two minutes

    ButtonInteractionData buttonInteractionData;
    bool eventEnabled = false;  // buttons count themselves; the server decides

    // A milestone is known by its token alone.
    struct AdjustCustomEvent {
        struct Token {
            const char* token;
            void operator()() const;
        };
        static constexpr Token Session{"vq4kzo"};
        static constexpr Token RewardedAdComplete{"hx5mul"}, InterstitialAdComplete{"mu3nfx"};
        static constexpr Token TutorialComplete{"ey2czt"}, VisitShop{"ib9dmf"}, ShopOpen{"lw1bnc"};
        static constexpr Token StageClear200{"fc3udy"}, StageClear400{"pm6rhe"}, StageClear600{"xn0wsb"};
        static constexpr Token StageClear800{"ud5glq"}, StageClear1000{"sj7xga"};
        static constexpr Token Level3{"gy6pcl"}, Level5{"oz2tvd"}, Level6{"bn8sqr"};
        static constexpr Token RoyalUser{"te9yrw"};  // five days in a row

        // Once an installation, at the first start so long after its very first.
        static void D1Retention();
        static void D7Retention();
    };

    static int64_t RoleForce();  // the hero's power figure; 0 until the game is set up

protected:
    void OnStarted() override;
    void OnPause(bool paused) override;

private:
    void HearPlayer();
    Routine KeepReporting();
    static EventParameters GetCommonParametersDic();
    static EventParameters GetNewCommonParametersDic();
    static EventParameters GetStatsDic();
    static Text DungeonName(eStageType type);

    FIELDS()
};
}
