// Third-party analytics: events with their properties, and the properties of each player.
//
//   ThinkingAnalyticeCustom::Store_Buy("gem", id, name, 1);
#pragma once
#include "core/mono_singleton.h"
#include "engine/base/enum_names.h"
#include "outside_services.h"
#include "report.h"

namespace Orvane {

// Declared here only because the methods below take pointers to them; the source file includes the
// full types.
struct Ability;
struct EquipmentItem;
enum class EqChangeType;

// The enumerators are sent by name as player properties, so renaming one starts a new property on
// the service.
enum class DrawType { free_draw_times, draw_times_1, draw_times_5, draw_times_20 };
// Sent by name as the value of "tutorial_name". A renamed step would no longer join with the data
// gathered under its old name.
enum class TATutorialType {
    tutorial_story,
    tutorial_skill,
    tutorial_hammer_2,
    tutorial_task_open,
    tutorial_blessing_attack,
    tutorial_level_up,
    tutorial_talent,
    tutorial_weapon2,
    tutorial_weapon_switch,
    tutorial_task_completed12,
    tutorial_weapon3,
    tutorial_return,
    tutorial_relic_fragment,
    tutorial_relic_get,
    tutorial_elit_monster,
    tutorial_new_map,
    tutorial_store,
    tutorial_draw,
    tutorial_auto_wear,
    tutorial_clothes_buy,
    tutorial_pet,
    tutorial_pet_wear,
    tutorial_weapon_upgrade
};

// Events come in two forms. Where the caller has all the values, a constexpr Report pairs them
// with fixed keys and is called like a function. Where something must be looked up, counted or set
// on the player as well, a static method does it and ends in Track or UserSet.
class ThinkingAnalyticeCustom : public MonoSingleton<ThinkingAnalyticeCustom> {
    using Text = std::string;

public:
    static void Track(const char* eventName, const EventParameters& properties);
    static void UserSet(const EventParameters& properties, UserSetType type = UserSetType::Normal);

private:
    static void TrackTask(const char* eventName, const EventParameters& properties);  // and count it
    // Binds Track as the sender, so a declaration needs just the types, the name and the keys.
    // Values and keys are paired by position. More keys than types won't compile, but fewer leave
    // null keys at the end.
    template <class... Args> using Tracked = Report<Track, Args...>;

public:
    // The session
    static void Login();     // after the save was loaded; from then on this day has seen the player
    static void Register();  // a new account
    static void Enter_Game();
    static void Logout();  // what the player has now, each time the game comes back from the background

    // The way through the game
    static void Level_Up();
    static void Map_Progress(int id, DateTime startTime);
    static void Stage_Progress();
    // The first name serves as event, milestone and key in the settings store, the second as the
    // property that carries the stage.
    static void Stage_Progress13() { StageMilestone("stage_progress13", "stage_id13"); }
    static void Stage_Progress41() { StageMilestone("stage_progress41", "stage_id41"); }
    static void Stage_Progress60() { StageMilestone("stage_progress60", "stage_id60"); }
    static void Tutorial_Complete_Trigger(TATutorialType name);
    // The three texts come before the two levels, and swapped texts would compile and be sent
    // under the wrong keys.
    static constexpr Tracked<Text, Text, Text, int, int> Open_Dungeon{
        "open_dungeon", {"dungeon_id", "dungeon_name", "dungeon_type", "dungeon_level_before", "dungeon_level_after"}};

    // Missions and tasks
    static constexpr Tracked<int, Text> Task_Trigger{"task_trigger", {"task_ID", "task_name"}};
    static constexpr Tracked<int, Text> Task_Completed{"task_completed", {"task_ID", "task_name"}};
    // The daily and weekly completions go through TrackTask and so raise the player's task total;
    // Task_Completed sends only its event.
    static constexpr Report<TrackTask, int, Text> Daily_Task_Completed{"daily_task_completed",
                                                                       {"task_ID", "task_name"}};
    static constexpr Report<TrackTask, int, Text> Week_Task_Completed{"week_task_completed", {"task_ID", "task_name"}};
    static constexpr Tracked<Text> Daily_Task_Trigger{"daily_task_trigger", {"daily_task_group"}};
    static constexpr Tracked<Text> Week_Task_Trigger{"week_task_trigger", {"week_task_group"}};

    // Money and the shop
    static constexpr Tracked<int, Text, Text, uint64_t, uint64_t, uint64_t, Text> Item_Change{
        "item_change",
        {"item_id", "item_name", "obtainorconsume", "change_num", "change_before", "change_after", "change_reason"}};
    static constexpr Tracked<Text, Text, Text, int> Store_Buy{"store_buy",
                                                              {"goods_type", "goods_id", "goods_name", "num"}};
    static constexpr Tracked<int64_t, Text, Text, Text> Pack{
        "pack", {"pack_level", "pack_level_title", "pack_id", "pack_price"}};
    // Methods rather than Reports, because the source file adds facts about the player that the
    // caller doesn't pass.
    static void Recharge(const Text& orderId, float payAmount, const Text& payReason);
    static void Recharge_Success(const Text& orderId, float payAmount, const Text& payReason);
    static void Draw_Reward(DrawType name, int num);
    static constexpr Tracked<Text> Advertisement{"advertisement", {"ad_position"}};
    static void Vip_Num_Up();
    static void Vip_Up();

    // Equipment and abilities
    static constexpr Tracked<Text, Text, Text> Get_Weapon{"get_weapon", {"weapon_id", "weapon_name", "weapon_type"}};
    // Has the same shape as Get_Weapon but other keys; ReportAcquisition picks between the two by
    // the item's type.
    static constexpr Tracked<Text, Text, Text> Get_Equipment{"get_equipment",
                                                             {"equipment_id", "equipment_name", "equipment_type"}};
    static void Equipment_Strengthen(const EquipmentItem* eq, EqChangeType type);
    static constexpr Tracked<Text, Text> Get_Skill{"get_skill", {"skill_id", "skill_name"}};
    static void Upgrade_Skill(const Ability* ability);

    // Rewards, and the ways to the community
    static constexpr Tracked<int, int> Seven_Day{"seven_day", {"day", "cumulative_day"}};
    static constexpr Tracked<int, Text> Get_General_Event_Reward{"get_general_event_reward",
                                                                 {"general_event_level", "reward_for_general_event"}};
    static constexpr Tracked<int, Text> Get_Extra_Event_Reward{"get_extra_event_reward",
                                                               {"extra_event_level", "reward_for_extra_event"}};
    static constexpr Tracked<int, Text> Get_General_Season_Pass_Reward{
        "get_general_pass_reward", {"general_season_pass_level", "reward_for_general_season_pass"}};
    static constexpr Tracked<int, Text> Get_Extra_Season_Pass_Reward{
        "get_extra_pass_reward", {"extra_season_pass_level", "reward_for_extra_season_pass"}};
    // With no types there are no keys, and the call Go_Fb() sends the name with empty parameters.
    static constexpr Tracked<> Go_Fb{"go_fb"};
    static constexpr Tracked<> Go_Discord{"go_discord"};

protected:
    void OnCreated() override;
    void OnStarted() override;
    // Acts on the return from the background and not on leaving, so the time since the last call
    // is counted when the player is back.
    void OnPause(bool paused) override {
        if (!paused) Logout();
    }

private:
    static void StageMilestone(const char* eventName, const char* property);
    void UserSetDeviceRam();

    // Kept between calls, so a value stays until Track overwrites it, and the whole set is handed
    // to the service each time.
    EventParameters _common;  // ride on every event
    Subscription _abilityLevelUps;
    // Negative means that Logout has not run yet, and then the whole time since the start is
    // counted.
    int _lastLogoutTime = -1;  // seconds since the start
    // Set once the memory class was sent, so that later returns to the game don't send it again.
    bool _memoryTold = false;
    FIELDS()
};

// The size class of a device's memory, such as "1.5G"; empty beyond the largest.
std::string MemoryClass(int megabytes);
}
