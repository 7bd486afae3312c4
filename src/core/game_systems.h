// The systems that the root owns, in the order in which they are made.
#pragma once
#include "game_system.h"

namespace Orvane {

struct MissionSystem : GameSystem {};         // the guide's list, one step after the other
struct DungeonSystem : GameSystem {};         // side dungeons and their entries
struct RoleStatSystem : GameSystem {};        // the hero's stats, summed up from everything that gives some
struct TriggerSystem : GameSystem {};         // what starts a dialogue
struct RewardSystem : GameSystem {};          // pays into the save
struct OfflineRewardSystem : GameSystem {};   // what was earned while nobody played
struct CountDownSystem : GameSystem {};       // mate boxes that are being purified
struct TaskSystem : GameSystem {};            // daily, weekly and lasting tasks
struct MateTaskSystem : GameSystem {};        // expeditions
struct SeasonEventSystem : GameSystem {};     // the blossom fair
struct SpecialPackageSystem : GameSystem {};  // offers that come with what the player does
}
