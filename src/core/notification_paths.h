// Paths of all red dots. Whoever lights a dot and whoever shows it take its path from here; prefabs spell it out.
//
//   MainController::Instance()->SetNotification(NotificationPath::Inbox, true);
//
// A path without a leaf of its own, such as Posts, is lit while anything below it is.
// After a start each owner lights his dots anew; those of what is new are kept in the save (PlayerData::KeepDots).
#pragma once
#include <fmt/core.h>

#include <string>
#include <string_view>

namespace Orvane::NotificationPath {

// The battle screen
inline constexpr std::string_view AutoButton = "AutoBtn";
inline constexpr std::string_view Rush = "Rush";
inline constexpr std::string_view WorldMap = "main/world_map";
inline constexpr std::string_view BossReward = "main/boss_reward";

// The menu
inline constexpr std::string_view MainMenu = "MainMenu";
inline constexpr std::string_view DailyReward = "MainMenu/DailyReward";
inline constexpr std::string_view Posts = "MainMenu/Posts";
inline constexpr std::string_view Inbox = "MainMenu/Posts/inbox";
inline constexpr std::string_view Notices = "MainMenu/Posts/Note";
inline constexpr std::string_view Tasks = "MainMenu/task";
inline std::string TaskReward(int group, int taskId) { return fmt::format("{}/{}/{}", Tasks, group, taskId); }

// The hero. A kind of equipment is what EquipmentItem::KindPath gives: "helmet", "weapon/bow".
inline constexpr std::string_view Role = "role";
inline constexpr std::string_view Mastery = "role/elite";
inline constexpr std::string_view NewRelic = "role/relic";
inline constexpr std::string_view Relics = "role/relics";
inline constexpr std::string_view RelicDraw = "role/relics/draw";
inline constexpr std::string_view RelicUpgrade = "role/relics/upgrade";
inline constexpr std::string_view Equipment = "role/equipment";
inline constexpr std::string_view Smithy = "role/smithy";
inline std::string AbilitySlot(int abilityId) { return fmt::format("role/ability/{}", abilityId); }
inline std::string BetterEquipment(std::string_view kind, int series, int grade) {
    return fmt::format("{}/{}/{}/{}", Equipment, kind, series, grade);
}
inline std::string SmithyRelease(std::string_view kind) { return fmt::format("{}/{}", Smithy, kind); }

// Mates: what can be started, and what has finished. Slots count from 1.
inline constexpr std::string_view Mates = "mate";
inline constexpr std::string_view MateTaskReady = "mate/task";
inline constexpr std::string_view MateTaskFinished = "mate_check/task";
inline std::string MateBoxReady(int slot) { return fmt::format("mate/box/{}", slot); }
inline std::string MateBoxFinished(int slot) { return fmt::format("mate_check/box/{}", slot); }

// Shop, season pass and VIP. Packs, steps and tabs count from 1.
inline constexpr std::string_view Shop = "shop";
inline constexpr std::string_view FreeGems = "shop/gemfree";
inline constexpr std::string_view FreeEquipment = "shop/eqfree";
inline constexpr std::string_view MatePack = "shop/matePackOpen";
inline constexpr std::string_view SeasonPass = "SeasonPass";
inline constexpr std::string_view Vip = "Vip";
inline constexpr int TimePackCount = 4;
inline std::string TimePack(int pack) { return fmt::format("shop/timepack{}", pack); }
inline std::string LevelPackStep(int step) { return fmt::format("shop/level{}", step); }
inline std::string VipTab(int tab) { return fmt::format("Vip/VipButton{}", tab); }

// The biweekly event
inline constexpr std::string_view BiweeklyEvent = "BIWEEKLY_EVENT";
inline constexpr std::string_view BiweeklyBoard = "BIWEEKLY_EVENT/BOARD";
inline constexpr std::string_view BiweeklyDaily = "BIWEEKLY_EVENT/DAILY";
inline constexpr std::string_view BiweeklyPass = "BIWEEKLY_EVENT/PASS";
inline constexpr std::string_view BiweeklyShop = "BIWEEKLY_EVENT/SHOP";

// The season event
inline constexpr std::string_view SeasonEvent = "SPRING_EVENT";
inline constexpr std::string_view SeasonEventGame = "SPRING_EVENT/EVENT_GAME";
inline constexpr std::string_view SeasonEventPackage = "SPRING_EVENT/EVENT_PACKAGE";
inline constexpr std::string_view SeasonEventQuests = "SPRING_EVENT/EVENT_QUEST";
inline std::string SeasonEventQuest(int questId) { return fmt::format("{}/{}", SeasonEventQuests, questId); }
}
